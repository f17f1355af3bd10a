using Microsoft.AspNetCore.Http;

namespace Vostrel.Services;

/// <summary>A request that is turned down: nothing has changed, and the caller is told why.</summary>
internal sealed class RequestException(int status, string reason) : Exception(reason)
{
    public int Status => status;

    public static RequestException BadRequest(string what) => new(StatusCodes.Status400BadRequest, $"Unreadable {what}.");

    public static RequestException Forbidden() => new(StatusCodes.Status403Forbidden, "This profile belongs to another device.");
}
