using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;

namespace Vostrel.Services;

/// <summary>
/// The servers that all games of one user share. The first game to ask runs them, and the others connect to it. When that
/// game ends, even by a crash, the next one to ask takes over with the same database.
/// </summary>
/// <param name="options">The data folder is where the games meet. Should the port be taken, the servers choose another.</param>
public sealed class SharedServices(ServiceOptions options) : IAsyncDisposable
{
    /// <summary>Raise this when games and servers of different builds no longer understand each other.</summary>
    private const string Version = "1";

    private static readonly TimeSpan SearchTimeout = TimeSpan.FromSeconds(8);
    private static readonly TimeSpan ProofTimeout = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(50);

    private readonly string _lockFile = Path.Combine(options.DataFolder, "host.lock");
    private readonly string _noteFile = Path.Combine(options.DataFolder, "host");
    private readonly SemaphoreSlim _turn = new(1);
    private readonly HttpClient _http = new(new SocketsHttpHandler { UseProxy = false }) { Timeout = ProofTimeout };

    private FileStream? _lock;
    private ServiceHost? _host;
    private Note? _proved;
    private bool _isOver;

    /// <summary>What the host leaves in the folder for the others; only this user can read it.</summary>
    private sealed record Note(string Version, string Address, string Secret);

    /// <summary>Whether the servers run in this process.</summary>
    public bool IsHost => _host != null;

    /// <summary>The servers' present address. Ask again before each call, since they move when their host ends.</summary>
    public async Task<Uri> Address()
    {
        if (_host is { } host)
            return host.Address;

        using var timeout = new CancellationTokenSource(SearchTimeout);
        await _turn.WaitAsync(timeout.Token).ConfigureAwait(false);
        try
        {
            ObjectDisposedException.ThrowIf(_isOver, this);
            while (_host == null)
            {
                if (TryLock())
                    await Run().ConfigureAwait(false);
                else if (ReadNote() is { } note && await IsOurs(note).ConfigureAwait(false))
                    return new Uri(note.Address);
                else
                    await Task.Delay(Pause, timeout.Token).ConfigureAwait(false);
            }
            return _host.Address;
        }
        finally
        {
            _turn.Release();
        }
    }

    public async ValueTask DisposeAsync()
    {
        await _turn.WaitAsync().ConfigureAwait(false);
        _isOver = true;
        _http.Dispose();
        if (_host != null)
        {
            File.Delete(_noteFile);
            await _host.DisposeAsync().ConfigureAwait(false);
            _lock!.Dispose();
        }
        _turn.Release();
    }

    internal static string Prove(string secret, string challenge) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes($"{Version} {challenge}")));

    /// <summary>Tries to become the host. The system takes the lock back from a process that ends, however it ends.</summary>
    private bool TryLock()
    {
        Directory.CreateDirectory(options.DataFolder);
        try
        {
            _lock = new FileStream(_lockFile, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }

    private async Task Run()
    {
        try
        {
            // The last host's note: by now, another program may listen at its address.
            File.Delete(_noteFile);
            var secret = RandomNumberGenerator.GetHexString(32);
            var host = await Start(options with { Secret = secret }).ConfigureAwait(false);
            try
            {
                SecretFile.Write(_noteFile, $"{Version} {host.Address.AbsoluteUri} {secret}");
            }
            catch
            {
                // The next call starts the servers again: without this, each attempt would leave more of them running.
                await host.DisposeAsync().ConfigureAwait(false);
                throw;
            }
            _host = host;
        }
        catch
        {
            _lock!.Dispose();
            throw;
        }
    }

    private static async Task<ServiceHost> Start(ServiceOptions options)
    {
        try
        {
            return await ServiceHost.StartAsync(options).ConfigureAwait(false);
        }
        catch (Exception taken) when (taken is IOException or SocketException && options.Port != 0)
        {
            return await ServiceHost.StartAsync(options with { Port = 0 }).ConfigureAwait(false);
        }
    }

    private Note? ReadNote()
    {
        try
        {
            return File.ReadAllText(_noteFile).Split(' ') is [var version, var address, var secret]
                ? new Note(version, address, secret)
                : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // The host may only just be starting.
            return null;
        }
    }

    /// <summary>Games send their players' keys there, so the program at the address has to prove that it is the host.</summary>
    private async Task<bool> IsOurs(Note note)
    {
        if (note.Version != Version)
            throw new InvalidOperationException("Another window is running the servers of a different version of the game.");
        if (note == _proved)
            return true;

        var challenge = RandomNumberGenerator.GetHexString(32);
        try
        {
            var answer = await _http.GetStringAsync(new Uri(new Uri(note.Address), $"{Routes.Proof}?uch={challenge}")).ConfigureAwait(false);
            if (answer != Prove(note.Secret, challenge))
                return false;
        }
        catch (Exception failure) when (failure is HttpRequestException or OperationCanceledException)
        {
            return false;
        }

        _proved = note;
        return true;
    }
}
