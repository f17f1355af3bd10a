using System.Text.Json;
using System.Threading.Channels;
using Vostrel.Engine;
using Vostrel.Game;

namespace Vostrel.Desktop;

/// <summary>
/// Analytics: VOSTREL_EVENTS names a file, which gets a line for each of the game's events, or an address, to which each
/// is posted. Without it nothing is kept and nothing is sent.
/// </summary>
internal sealed class AnalyticsLog : IDisposable
{
    private static readonly TimeSpan FlushTimeout = TimeSpan.FromSeconds(2);

    private readonly Channel<string> _lines = Channel.CreateBounded<string>(
        new BoundedChannelOptions(1000) { FullMode = BoundedChannelFullMode.DropWrite, SingleReader = true });
    private readonly Task _writer;

    private AnalyticsLog(string target)
    {
        var isAddress = Uri.TryCreate(target, UriKind.Absolute, out var address) && address.Scheme is "http" or "https";
        _writer = Task.Run(() => isAddress ? Post(address!) : Write(target));
        Main.EventLogged += Add;
    }

    public static AnalyticsLog? Open() =>
        Environment.GetEnvironmentVariable("VOSTREL_EVENTS") is { Length: > 0 } target ? new AnalyticsLog(target) : null;

    public void Dispose()
    {
        Main.EventLogged -= Add;
        _lines.Writer.Complete();
        _writer.Wait(FlushTimeout);
    }

    private void Add(string name, IReadOnlyDictionary<string, object>? parameters) => _lines.Writer.TryWrite(JsonSerializer.Serialize(new
    {
        time = DateTime.UtcNow,
        name,
        // The values may change as soon as the caller goes on, so they are written here.
        parameters = parameters?.ToDictionary(entry => entry.Key, entry => $"{entry.Value}"),
    }));

    private async Task Write(string path)
    {
        try
        {
            await using var file = new StreamWriter(path, append: true) { AutoFlush = true };
            await foreach (var line in _lines.Reader.ReadAllAsync())
                await file.WriteLineAsync(line);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.WriteError($"No events are kept: {failure.Message}");
        }
    }

    private async Task Post(Uri address)
    {
        using var client = new HttpClient { Timeout = TimeSpan.FromSeconds(10) };
        await foreach (var line in _lines.Reader.ReadAllAsync())
        {
            try
            {
                using var answer = await client.PostAsync(address, new StringContent(line, System.Text.Encoding.UTF8, "application/json"));
                answer.EnsureSuccessStatusCode();
            }
            catch (Exception failure) when (failure is HttpRequestException or TaskCanceledException)
            {
                Log.WriteError($"An event was lost: {failure.Message}");
            }
        }
    }
}
