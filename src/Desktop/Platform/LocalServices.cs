using Vostrel.Engine;
using Vostrel.Game;
using Vostrel.Services;

namespace Vostrel.Desktop;

/// <summary>The game's servers inside this process, for a player who names no others. They start beside the first frames.</summary>
internal sealed class LocalServices : IDisposable
{
    private readonly string _folder;
    private readonly Lock _lock = new();
    private Task<ServiceHost> _host;

    public LocalServices(string folder)
    {
        _folder = folder;
        _host = Task.Run(Start);
    }

    /// <summary>Where they are, once they are up. A start that failed is tried again for whoever asks next.</summary>
    public async Task<Uri> Address()
    {
        Task<ServiceHost> host;
        lock (_lock)
        {
            if (_host.IsFaulted)
                _host = Task.Run(Start);
            host = _host;
        }
        return (await host.ConfigureAwait(false)).Address;
    }

    public void Dispose()
    {
        try
        {
            _host.Result.DisposeAsync().AsTask().Wait();
        }
        catch (AggregateException)
        {
            // They never ran, and the log says why.
        }
    }

    private async Task<ServiceHost> Start()
    {
        try
        {
            return await ServiceHost.StartAsync(new ServiceOptions
            {
                DataFolder = _folder,
                GameData = GameDataDocument.Shipped,
                Fault = fault => Log.Write($"The local services failed: {fault}"),
            }).ConfigureAwait(false);
        }
        catch (Exception failure)
        {
            Log.Write($"The local services do not start: {failure.Message}");
            throw;
        }
    }
}
