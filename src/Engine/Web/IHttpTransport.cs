namespace Vostrel.Engine;

/// <summary>Carries web requests to a server and brings the answers back; any thread may do it.</summary>
public interface IHttpTransport
{
    /// <summary>Ends with an answer in every case: what goes wrong becomes its error text.</summary>
    Task<HttpAnswer> Send(HttpCall call, CancellationToken cancel);
}

/// <summary>What is asked of a server.</summary>
/// <param name="Address">A path on the game's own server, or a full address.</param>
/// <param name="Form">Null asks by GET; otherwise these fields are posted.</param>
public sealed record HttpCall(string Address, IReadOnlyList<KeyValuePair<string, string>>? Form = null);

/// <summary>What a server said, or why it said nothing.</summary>
/// <param name="Error">Null when all went well.</param>
/// <param name="Fault">Why the server was not believed, if that was the reason.</param>
public sealed record HttpAnswer(byte[] Body, string? Error = null, CertificateFault Fault = CertificateFault.None)
{
    /// <summary>No server was found, or none that answered in time.</summary>
    public const string NoConnection = "Cannot resolve destination host";

    public const string NoSecureConnection = "Unable to complete SSL connection";

    public static HttpAnswer Failed(string error) => new([], error);
}

/// <summary>What is wrong with a server's certificate.</summary>
public enum CertificateFault
{
    None,

    /// <summary>Self-signed, or signed by an authority that this machine doesn't trust.</summary>
    Untrusted,

    Expired,

    /// <summary>It belongs to another address.</summary>
    OtherName,
}
