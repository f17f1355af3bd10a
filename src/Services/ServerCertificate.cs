using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Vostrel.Services;

/// <summary>
/// The TLS certificate with which the servers identify themselves to games on other machines. Its file is read again from time
/// to time, since certificates are renewed more often than servers are restarted.
/// </summary>
public sealed class ServerCertificate
{
    private static readonly TimeSpan ReadAgainAfter = TimeSpan.FromHours(1);

    private readonly string _file;
    private readonly Lock _reading = new();
    private SslStreamCertificateContext _last;
    private DateTimeOffset _readAt;

    private ServerCertificate(string file) => (_file, _last) = (file, Read(file));

    /// <param name="file">PEM: the certificate first, then the intermediate ones, up to an authority that the other machines trust; the key anywhere.</param>
    public static ServerCertificate Load(string file) => new(file);

    /// <param name="fault">Called when the file can't be read any more, as whoever runs the servers would otherwise only learn it from players.</param>
    internal SslStreamCertificateContext At(DateTimeOffset now, Action<Exception>? fault)
    {
        lock (_reading)
        {
            if ((now - _readAt).Duration() < ReadAgainAfter)
                return _last;
            _readAt = now;
            try
            {
                _last = Read(_file);
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or CryptographicException or ArgumentException)
            {
                // It may be half written, or have another certificate's key. The last one is still good for a while.
                fault?.Invoke(failure);
            }
            return _last;
        }
    }

    private static SslStreamCertificateContext Read(string file)
    {
        var chain = new X509Certificate2Collection();
        chain.ImportFromPemFile(file);
        using var read = X509Certificate2.CreateFromPemFile(file);
        // Windows does TLS only with keys from its own key store, and an import in this format puts them there.
        return SslStreamCertificateContext.Create(X509CertificateLoader.LoadPkcs12(read.Export(X509ContentType.Pkcs12), password: null), chain);
    }
}
