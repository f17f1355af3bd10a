using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Alternates between the desert's two looks, from one load to the next.</summary>
public sealed class desertToggleBetween : Behaviour
{
    private const string TurnKey = "OldDesertToLoad";

    public SceneObject oldDesertObj = null!;
    public SceneObject newDesertObj = null!;

    protected override void Created()
    {
        var isOld = World.Settings.GetInt(TurnKey) == 1;
        oldDesertObj.SetActive(isOld);
        newDesertObj.SetActive(!isOld);
        World.Settings.SetInt(TurnKey, isOld ? 0 : 1);
    }
}
