using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Vostrel.Engine;
using Vostrel.Services;

namespace Vostrel.Game.Tests;

/// <summary>Services whose certificate comes from a root of our own, through an intermediate one.</summary>
public sealed class CertificateTests : IAsyncLifetime
{
    private readonly string _folder = Directory.CreateTempSubdirectory("vostrel-services-").FullName;
    private readonly X509Certificate2 _root = Issue("root", signer: null);
    private readonly Clock _clock = new();
    private ServiceHost _host = null!;

    private string File => Path.Combine(_folder, "server.pem");

    public async Task InitializeAsync()
    {
        await Renew();
        _host = await ServiceHost.StartAsync(new ServiceOptions { DataFolder = _folder, Certificate = ServerCertificate.Load(File), Clock = _clock });
    }

    public async Task DisposeAsync()
    {
        await _host.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public async Task WhoeverTrustsTheRootNeedsNothingElse()
    {
        var trust = new X509ChainPolicy { TrustMode = X509ChainTrustMode.CustomRootTrust, RevocationMode = X509RevocationMode.NoCheck };
        trust.CustomTrustStore.Add(_root);
        using var client = new HttpClient(new SocketsHttpHandler { SslOptions = new SslClientAuthenticationOptions { CertificateChainPolicy = trust } });
        Assert.Equal("Vostrel services", await client.GetStringAsync(_host.Address));
    }

    [Fact]
    public async Task OthersLearnThatTheCertificateIsUntrusted()
    {
        using var transport = new HttpTransport(() => Task.FromResult(_host.Address));
        var answer = await transport.Send(new HttpRequest("/"), default);
        Assert.Equal((HttpResponse.NoSecureConnection, CertificateFault.Untrusted), (answer.Error, answer.Fault));
    }

    [Fact]
    public async Task ARenewedCertificateNeedsNoRestart()
    {
        var first = await Shown();
        var second = await Renew();
        _clock.Now += TimeSpan.FromHours(1);
        Assert.Equal(second, await Shown());
        Assert.NotEqual(first, second);

        await System.IO.File.WriteAllTextAsync(File, "-----BEGIN CERT");
        _clock.Now += TimeSpan.FromHours(1);
        Assert.Equal(second, await Shown());
    }

    /// <summary>Over HTTP/2, a single connection could fill the server's memory with requests that never end.</summary>
    [Fact]
    public async Task OneConnectionCarriesOneRequestAtATime()
    {
        using var client = new HttpClient(new SocketsHttpHandler { SslOptions = { RemoteCertificateValidationCallback = (_, _, _, _) => true } });
        using var request = new HttpRequestMessage(HttpMethod.Get, _host.Address) { Version = HttpVersion.Version20 };
        using var answer = await client.SendAsync(request);
        Assert.Equal(HttpVersion.Version11, answer.Version);
    }

    /// <returns>The new certificate's serial number.</returns>
    private async Task<string> Renew()
    {
        var intermediate = Issue("intermediate", _root);
        var own = Issue("own", intermediate);
        await System.IO.File.WriteAllLinesAsync(
            File, [own.ExportCertificatePem(), intermediate.ExportCertificatePem(), own.GetECDsaPrivateKey()!.ExportPkcs8PrivateKeyPem()]);
        return own.SerialNumber;
    }

    /// <returns>The serial number of the certificate that a new connection is shown.</returns>
    private async Task<string> Shown()
    {
        using var client = new TcpClient();
        await client.ConnectAsync(IPAddress.Loopback, _host.Address.Port);
        await using var secure = new SslStream(client.GetStream());
        var serial = "";
        await secure.AuthenticateAsClientAsync(new SslClientAuthenticationOptions
        {
            TargetHost = "127.0.0.1",
            AllowTlsResume = false,
            RemoteCertificateValidationCallback = (_, certificate, _, _) => (serial = certificate!.GetSerialNumberString()).Length > 0,
        });
        return serial;
    }

    private static X509Certificate2 Issue(string name, X509Certificate2? signer)
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest($"CN={name}", key, HashAlgorithmName.SHA256);
        request.CertificateExtensions.Add(new X509BasicConstraintsExtension(name != "own", false, 0, true));
        var names = new SubjectAlternativeNameBuilder();
        names.AddIpAddress(IPAddress.Loopback);
        request.CertificateExtensions.Add(names.Build());
        var (start, end) = (DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1));
        return signer == null
            ? request.CreateSelfSigned(start, end)
            : request.Create(signer, signer.NotBefore, signer.NotAfter, RandomNumberGenerator.GetBytes(8)).CopyWithPrivateKey(key);
    }

    private sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = DateTimeOffset.UtcNow;

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
