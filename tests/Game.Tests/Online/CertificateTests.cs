using System.Net;
using System.Net.Security;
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
    private ServiceHost _host = null!;

    public async Task InitializeAsync()
    {
        var intermediate = Issue("intermediate", _root);
        var own = Issue("own", intermediate);
        var file = Path.Combine(_folder, "server.pem");
        await File.WriteAllLinesAsync(file, [own.ExportCertificatePem(), intermediate.ExportCertificatePem(), own.GetECDsaPrivateKey()!.ExportPkcs8PrivateKeyPem()]);
        _host = await ServiceHost.StartAsync(new ServiceOptions { DataFolder = _folder, Certificate = ServerCertificate.Load(file) });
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
}
