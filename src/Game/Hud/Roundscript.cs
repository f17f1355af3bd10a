using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The circle of one round.</summary>
public sealed class Roundscript : Component
{
    public SceneObject FillCircle = null!;

    public void HasWonTheRound(bool win)
    {
        Log.Write($"Has won the round {win}");
        FillCircle.SetActive(win);
    }
}
