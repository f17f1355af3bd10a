using System.Net;
using System.Text;

namespace Vostrel.Engine;

/// <summary>A request on its way. A coroutine waits for it with <c>Wait.Until(request)</c>.</summary>
public sealed class WebRequest
{
    private readonly Task<HttpResponse> _response;

    internal WebRequest(Task<HttpResponse> response) => _response = response;

    public bool IsDone => _response.IsCompleted;

    /// <summary>Null when all went well. Ask for this and the response once the request is done.</summary>
    public string? Error => _response.Result.Error;

    /// <summary>The HTTP status, if the server answered with a failure.</summary>
    public HttpStatusCode? Status => _response.Result.Status;

    public byte[] Bytes => _response.Result.Body;
    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>Blocks the caller until the response is there, for when no more frames come, as on quitting.</summary>
    /// <returns>False on a timeout.</returns>
    public bool WaitFor(TimeSpan time) => _response.Wait(time);
}
