using System.Text;

namespace Vostrel.Engine;

/// <summary>A request on its way. A coroutine waits for it with <c>Wait.Until(request)</c>.</summary>
public sealed class WebRequest
{
    private readonly Task<HttpAnswer> _answer;

    internal WebRequest(Task<HttpAnswer> answer) => _answer = answer;

    public bool IsDone => _answer.IsCompleted;

    /// <summary>Null when all went well. Ask for this and the answer once the request is done.</summary>
    public string? Error => _answer.Result.Error;

    public byte[] Bytes => _answer.Result.Body;
    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>Blocks the caller until the answer is there, for when no more frames come, as on quitting.</summary>
    /// <returns>False on a timeout.</returns>
    public bool WaitFor(TimeSpan time) => _answer.Wait(time);
}
