namespace Vostrel.Engine;

/// <summary>The game's web client. Every request ends, at the latest with a timeout.</summary>
public sealed class WebClient
{
    /// <summary>The name of the servers that come with the game, wherever they run.</summary>
    public const string HomeServer = "home";

    /// <summary>Null on a machine without a network.</summary>
    public IHttpTransport? Transport { get; set; }

    /// <summary>Name of the server that the transport leads to. It stays the same between runs, to label what is stored for each server.</summary>
    public string Server { get; set; } = HomeServer;

    /// <summary>False when the connection is not encrypted, so that others on the way to the server could eavesdrop.</summary>
    public bool IsPrivate { get; set; } = true;

    /// <summary>What was wrong with the server's certificate, as of the last response.</summary>
    public CertificateFault CertificateFault { get; private set; }

    public TimeSpan Timeout { get; set; } = TimeSpan.FromSeconds(10);

    /// <param name="address">A path on the game's own server, or a full address.</param>
    /// <param name="query">Values are escaped here.</param>
    public WebRequest Get(string address, params ReadOnlySpan<(string Key, string Value)> query)
    {
        var separator = '?';
        foreach (var (key, value) in query)
        {
            address += $"{separator}{key}={Uri.EscapeDataString(value)}";
            separator = '&';
        }
        return Start(new HttpRequest(address));
    }

    public WebRequest Post(string address, params ReadOnlySpan<(string Key, string Value)> form)
    {
        var fields = new List<KeyValuePair<string, string>>();
        foreach (var (key, value) in form)
            fields.Add(new(key, value));
        return Start(new HttpRequest(address, fields));
    }

    private WebRequest Start(HttpRequest request) => new(Send(Transport, request, Timeout));

    private async Task<HttpResponse> Send(IHttpTransport? transport, HttpRequest request, TimeSpan limit)
    {
        if (transport == null)
            return HttpResponse.Failed(HttpResponse.NoConnection);

        using var cancel = new CancellationTokenSource();
        try
        {
            // A transport may ignore its cancellation, and its first steps may be slow: neither holds up a frame.
            var response = await Task.Run(() => transport.Send(request, cancel.Token)).WaitAsync(limit).ConfigureAwait(false);
            CertificateFault = response.Fault;
            return response;
        }
        catch (TimeoutException)
        {
            await cancel.CancelAsync().ConfigureAwait(false);
            return HttpResponse.Failed($"{HttpResponse.NoConnection} (no answer in time)");
        }
        catch (Exception failure)
        {
            return HttpResponse.Failed(failure.GetType().Name);
        }
    }
}
