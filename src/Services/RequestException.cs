using Microsoft.AspNetCore.Http;

namespace Vostrel.Services;

/// <summary>Thrown to reject a request: nothing is stored, and the response says why.</summary>
internal sealed class RequestException(int status, string reason) : Exception(reason)
{
    public int Status => status;

    public static RequestException BadRequest(string what) => new(StatusCodes.Status400BadRequest, $"Unreadable {what}.");

    public static RequestException Forbidden() => new(StatusCodes.Status403Forbidden, "This profile belongs to another device.");
}
