using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Tells the start scene that the intro has come to its end.</summary>
public sealed class CIntroAnimScript : Component
{
    public void OnAnimCompleted() => StartScript.instance.videoEnded = true;
}
