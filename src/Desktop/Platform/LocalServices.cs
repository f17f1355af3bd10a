using Vostrel.Engine;
using Vostrel.Game;
using Vostrel.Services;

namespace Vostrel.Desktop;

/// <summary>The servers that this user's windows share, unless the player names others. They are started, or found, in the background.</summary>
internal sealed class LocalServices : IDisposable
{
    /// <summary>Below the range of ephemeral ports.</summary>
    private const int Port = 15180;

    private readonly SharedServices _services;

    public LocalServices(string folder)
    {
        _services = new SharedServices(new ServiceOptions
        {
            DataFolder = folder,
            Port = Port,
            GameData = GameDataDocument.Shipped,
            Fault = fault => Log.WriteError($"The local services report: {fault}"),
        });
        Task.Run(Address);
    }

    /// <summary>The servers' present address. After a failed start, the next call tries again.</summary>
    public async Task<Uri> Address()
    {
        try
        {
            return await _services.Address().ConfigureAwait(false);
        }
        catch (Exception failure)
        {
            Log.Write($"The local services are out of reach: {failure.Message}");
            throw;
        }
    }

    public void Dispose() => _services.DisposeAsync().AsTask().Wait();
}
