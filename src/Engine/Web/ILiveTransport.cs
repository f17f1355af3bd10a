namespace Vostrel.Engine;

/// <summary>Opens persistent connections to the game's server.</summary>
public interface ILiveTransport
{
    /// <param name="types">The types of message that the server may send.</param>
    /// <param name="receive">Called for each message in order, on any thread.</param>
    /// <param name="ended">Called once, on any thread, when the connection is over and will not come back.</param>
    Task<ILiveConnection> Connect(IReadOnlyCollection<Type> types, Action<object> receive, Action ended);
}

/// <summary>A connection on which either side can send messages at any time.</summary>
public interface ILiveConnection
{
    /// <summary>Sends in order, and without waiting. After the connection has ended, messages are lost.</summary>
    void Send(object message);

    /// <summary>Closes the connection once everything is sent.</summary>
    Task Close();
}
