using Microsoft.AspNetCore.Http;

namespace Vostrel.Services;

/// <summary>A request that is turned down: nothing has changed, and the caller is told why.</summary>
internal sealed class Refusal(int status, string reason) : Exception(reason)
{
    public int Status => status;

    public static Refusal Garbled(string what) => new(StatusCodes.Status400BadRequest, $"Unreadable {what}.");

    public static Refusal NotYours() => new(StatusCodes.Status403Forbidden, "This profile belongs to another device.");
}
