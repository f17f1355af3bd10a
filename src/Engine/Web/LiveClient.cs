namespace Vostrel.Engine;

/// <summary>The game's persistent connection to its server. Messages that arrive are handled at the start of a frame.</summary>
public sealed class LiveClient(World world)
{
    private readonly Dictionary<Type, Action<object>> _handlers = [];
    private ILiveConnection? _connection;
    private bool _isConnecting;

    /// <summary>Null on a machine without a network.</summary>
    public ILiveTransport? Transport { get; set; }

    public bool IsReady => _connection != null;

    /// <summary>The connection was lost, or could not be made.</summary>
    public event Action? Ended;

    /// <summary>Registers the handler for messages of this type; to be called before connecting.</summary>
    public void Subscribe<T>(Action<T> handler) => _handlers[typeof(T)] = message => handler((T)message);

    /// <summary>Connects in the background, unless there is a connection or one is on its way.</summary>
    public void Connect()
    {
        if (Transport == null || _connection != null || _isConnecting)
            return;
        _isConnecting = true;
        // Connecting may block at first, and must not hold up a frame.
        Task.Run(Open);
    }

    public void Send(object message) => _connection?.Send(message);

    /// <summary>Closes the connection properly, so that the server need not wait for a reconnect.</summary>
    public void Close()
    {
        _connection?.Close().Wait(TimeSpan.FromSeconds(1));
        _connection = null;
    }

    private async Task Open()
    {
        var isOver = false;
        try
        {
            var connection = await Transport!.Connect(
                _handlers.Keys,
                message => world.Post(() => _handlers[message.GetType()](message)),
                () => world.Post(() => { isOver = true; End(); })).ConfigureAwait(false);
            world.Post(() =>
            {
                if (!isOver)
                    (_connection, _isConnecting) = (connection, false);
            });
        }
        catch (Exception failure)
        {
            Log.Write($"Could not open a persistent connection to the server: {failure.GetType().Name}");
            world.Post(End);
        }
    }

    private void End()
    {
        (_connection, _isConnecting) = (null, false);
        Ended?.Invoke();
    }
}
