using System.Diagnostics;
using System.Globalization;
using System.Net;
using System.Net.Http.Headers;
using System.Net.Security;
using System.Security.Authentication;
using System.Security.Cryptography.X509Certificates;

namespace Vostrel.Engine;

/// <summary>Sends web requests over the network.</summary>
/// <param name="server">The game's server, asked for with each request: it may still be starting, or have moved.</param>
/// <param name="accountKey">Sent with requests to the game's server and to no other, but not with those that only test the connection.</param>
public sealed class HttpTransport(Func<Task<Uri>> server, string accountKey = "") : IHttpTransport, IDisposable
{
    private const int MaxResponseSize = 8 << 20;

    private static readonly TimeSpan HandoverTimeout = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan HandoverPause = TimeSpan.FromMilliseconds(50);

    private readonly HttpClient _client = new(new SocketsHttpHandler
    {
        UseCookies = false,
        Proxy = new OutwardProxy(),
        ConnectTimeout = TimeSpan.FromSeconds(5),
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        AutomaticDecompression = DecompressionMethods.All,
        SslOptions = { RemoteCertificateValidationCallback = (_, _, chain, errors) => errors == SslPolicyErrors.None ? true : throw new CertificateException(errors, chain) },
    })
    {
        // The caller has its own timeout.
        Timeout = Timeout.InfiniteTimeSpan,
        MaxResponseContentBufferSize = MaxResponseSize,
    };

    public async Task<HttpResponse> Send(HttpRequest request, CancellationToken cancel)
    {
        try
        {
            if (!request.Address.StartsWith('/'))
                return await Send(new Uri(request.Address), request, key: "", cancel).ConfigureAwait(false);

            var key = request.Address == "/" ? "" : accountKey;
            var start = Stopwatch.GetTimestamp();
            while (true)
            {
                var address = new Uri(await server().WaitAsync(cancel).ConfigureAwait(false), request.Address);
                try
                {
                    return await Send(address, request, key, cancel).ConfigureAwait(false);
                }
                catch (HttpRequestException) when (address.IsLoopback && Stopwatch.GetElapsedTime(start) < HandoverTimeout)
                {
                    // Servers on this machine may run inside a game. When that ends, another game takes over, which takes a moment.
                    await Task.Delay(HandoverPause, cancel).ConfigureAwait(false);
                }
            }
        }
        catch (HttpRequestException failure) when (failure.HttpRequestError == HttpRequestError.SecureConnectionError)
        {
            return HttpResponse.Failed(HttpResponse.NoSecureConnection) with { Fault = (failure.InnerException as CertificateException)?.Fault ?? CertificateFault.None };
        }
        catch (Exception failure)
        {
            // The address stays out of the text: it may name the player.
            return HttpResponse.Failed($"{HttpResponse.NoConnection} ({failure.GetType().Name})");
        }
    }

    public void Dispose() => _client.Dispose();

    private async Task<HttpResponse> Send(Uri address, HttpRequest request, string key, CancellationToken cancel)
    {
        using var message = new HttpRequestMessage(request.Form == null ? HttpMethod.Get : HttpMethod.Post, address);
        if (key.Length > 0)
            message.Headers.Authorization = new AuthenticationHeaderValue("Bearer", key);
        if (request.Form != null)
            message.Content = new FormUrlEncodedContent(request.Form);

        using var response = await _client.SendAsync(message, cancel).ConfigureAwait(false);
        if (response.IsSuccessStatusCode)
            return new HttpResponse(await response.Content.ReadAsByteArrayAsync(cancel).ConfigureAwait(false));
        var error = string.Create(CultureInfo.InvariantCulture, $"HTTP/1.1 {(int)response.StatusCode} {response.ReasonPhrase}");
        return HttpResponse.Failed(error) with { Status = response.StatusCode };
    }

    /// <summary>Thrown when the system rejects the server's certificate. Unlike the system's own exception, it says why.</summary>
    private sealed class CertificateException(SslPolicyErrors errors, X509Chain? chain) : AuthenticationException
    {
        public CertificateFault Fault => errors switch
        {
            SslPolicyErrors.RemoteCertificateNameMismatch => CertificateFault.OtherName,
            _ when chain != null && Array.TrueForAll(_faults, fault => fault == X509ChainStatusFlags.NotTimeValid) => CertificateFault.Expired,
            _ => CertificateFault.Untrusted,
        };

        // Copied now, because the chain is disposed of before anything reads the fault.
        private readonly X509ChainStatusFlags[] _faults = [.. chain?.ChainStatus.Select(status => status.Status) ?? []];
    }

    /// <summary>The system's proxy, bypassed for servers on this machine, which it cannot reach.</summary>
    public sealed class OutwardProxy : IWebProxy
    {
        public ICredentials? Credentials { get => HttpClient.DefaultProxy.Credentials; set => throw new NotSupportedException(); }

        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}
