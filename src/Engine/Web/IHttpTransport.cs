using System.Net;

namespace Vostrel.Engine;

/// <summary>Sends web requests to a server and returns the responses. Any thread may call it.</summary>
public interface IHttpTransport
{
    /// <summary>Always ends with a response. A failure becomes its error text.</summary>
    Task<HttpResponse> Send(HttpRequest request, CancellationToken cancel);
}

/// <summary>A web request.</summary>
/// <param name="Address">A path on the game's own server, or a full address.</param>
/// <param name="Form">Fields to POST; null sends a GET.</param>
public sealed record HttpRequest(string Address, IReadOnlyList<KeyValuePair<string, string>>? Form = null);

/// <summary>A server's response, or the reason why there is none.</summary>
/// <param name="Error">Null when all went well.</param>
/// <param name="Fault">What was wrong with the server's certificate, if that was the reason.</param>
/// <param name="Status">The HTTP status, if the server answered with a failure.</param>
public sealed record HttpResponse(byte[] Body, string? Error = null, CertificateFault Fault = CertificateFault.None, HttpStatusCode? Status = null)
{
    /// <summary>No server was found, or none that answered in time.</summary>
    public const string NoConnection = "Cannot resolve destination host";

    public const string NoSecureConnection = "Unable to complete SSL connection";

    public static HttpResponse Failed(string error) => new([], error);
}

/// <summary>What is wrong with a server's certificate.</summary>
public enum CertificateFault
{
    None,

    /// <summary>Self-signed, or signed by an authority that this machine doesn't trust.</summary>
    Untrusted,

    Expired,

    /// <summary>The certificate is for another address.</summary>
    OtherName,
}
