using System.Globalization;
using System.Net;
using System.Net.Http.Headers;

namespace Vostrel.Engine;

/// <summary>Web requests over the machine's own network.</summary>
/// <param name="server">The game's server. It may still be starting; requests wait for it.</param>
/// <param name="accountKey">Goes with requests to the game's server, and to no other.</param>
public sealed class HttpTransport(Func<Task<Uri>> server, string accountKey = "") : IHttpTransport, IDisposable
{
    private const int LargestAnswer = 8 << 20;

    private readonly HttpClient _client = new(new SocketsHttpHandler
    {
        UseCookies = false,
        Proxy = new OutwardProxy(),
        ConnectTimeout = TimeSpan.FromSeconds(5),
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        AutomaticDecompression = DecompressionMethods.All,
    })
    {
        // Whoever asks decides how long to wait.
        Timeout = Timeout.InfiniteTimeSpan,
        MaxResponseContentBufferSize = LargestAnswer,
    };

    public async Task<HttpAnswer> Send(HttpCall call, CancellationToken cancel)
    {
        try
        {
            var isOwnServer = call.Address.StartsWith('/');
            var address = isOwnServer
                ? new Uri(await server().WaitAsync(cancel).ConfigureAwait(false), call.Address)
                : new Uri(call.Address);
            using var request = new HttpRequestMessage(call.Form == null ? HttpMethod.Get : HttpMethod.Post, address);
            if (isOwnServer && accountKey.Length > 0)
                request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", accountKey);
            if (call.Form != null)
                request.Content = new FormUrlEncodedContent(call.Form);

            using var response = await _client.SendAsync(request, cancel).ConfigureAwait(false);
            return response.IsSuccessStatusCode
                ? new HttpAnswer(await response.Content.ReadAsByteArrayAsync(cancel).ConfigureAwait(false))
                : HttpAnswer.Failed(string.Create(
                    CultureInfo.InvariantCulture, $"HTTP/1.1 {(int)response.StatusCode} {response.ReasonPhrase}"));
        }
        catch (HttpRequestException failure) when (failure.HttpRequestError == HttpRequestError.SecureConnectionError)
        {
            return HttpAnswer.Failed(HttpAnswer.NoSecureConnection);
        }
        catch (Exception failure)
        {
            // The address stays out of the text: it may name the player.
            return HttpAnswer.Failed($"{HttpAnswer.NoConnection} ({failure.GetType().Name})");
        }
    }

    public void Dispose() => _client.Dispose();

    /// <summary>The system's proxy, which cannot reach servers that run on this machine.</summary>
    private sealed class OutwardProxy : IWebProxy
    {
        public ICredentials? Credentials { get; set; }

        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}
