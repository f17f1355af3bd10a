using Silk.NET.OpenGL;
using static Vostrel.Desktop.GraphicsCard;

namespace Vostrel.Desktop;

/// <summary>Measures how long the GPU works on something. The answer comes some frames later, and nothing waits for it.</summary>
internal sealed class DrawTimer : IDisposable
{
    private readonly uint _query = Gl.GenQuery();
    private bool _isRunning;
    private bool _isAsked;

    /// <summary>The last answer; 0 until there is one.</summary>
    public float Seconds { get; private set; }

    public void Start()
    {
        if (_isAsked && IsAnswered())
        {
            Gl.GetQueryObject(_query, QueryObjectParameterName.Result, out ulong nanoseconds);
            Seconds = nanoseconds / 1e9f;
            _isAsked = false;
        }
        if (_isAsked || !HasTimer)
            return;
        Gl.BeginQuery(QueryTarget.TimeElapsed, _query);
        _isRunning = true;
    }

    public void Stop()
    {
        if (!_isRunning)
            return;
        Gl.EndQuery(QueryTarget.TimeElapsed);
        (_isRunning, _isAsked) = (false, true);
    }

    public void Dispose() => Gl.DeleteQuery(_query);

    private bool IsAnswered()
    {
        Gl.GetQueryObject(_query, QueryObjectParameterName.ResultAvailable, out uint isAvailable);
        return isAvailable != 0;
    }
}
