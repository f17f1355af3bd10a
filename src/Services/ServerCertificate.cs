using System.Security.Cryptography.X509Certificates;

namespace Vostrel.Services;

/// <summary>By this the services prove who they are to games on other machines.</summary>
/// <param name="Chain">What leads from it to an authority that those machines know.</param>
public sealed record ServerCertificate(X509Certificate2 Own, X509Certificate2Collection Chain)
{
    /// <param name="file">PEM: the certificate first, then those that vouch for it; the key anywhere.</param>
    public static ServerCertificate Load(string file)
    {
        var chain = new X509Certificate2Collection();
        chain.ImportFromPemFile(file);
        using var read = X509Certificate2.CreateFromPemFile(file);
        // Windows encrypts only with keys that it has taken in itself, which it does for this format.
        return new(X509CertificateLoader.LoadPkcs12(read.Export(X509ContentType.Pkcs12), password: null), chain);
    }
}
