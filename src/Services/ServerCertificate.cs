using System.Security.Cryptography.X509Certificates;

namespace Vostrel.Services;

/// <summary>The TLS certificate with which the servers identify themselves to games on other machines.</summary>
/// <param name="Chain">Its certificate chain, up to an authority that those machines trust.</param>
public sealed record ServerCertificate(X509Certificate2 Own, X509Certificate2Collection Chain)
{
    /// <param name="file">PEM: the certificate first, then the intermediate ones; the key anywhere.</param>
    public static ServerCertificate Load(string file)
    {
        var chain = new X509Certificate2Collection();
        chain.ImportFromPemFile(file);
        using var read = X509Certificate2.CreateFromPemFile(file);
        // Windows does TLS only with keys from its own key store, and an import in this format puts them there.
        return new(X509CertificateLoader.LoadPkcs12(read.Export(X509ContentType.Pkcs12), password: null), chain);
    }
}
