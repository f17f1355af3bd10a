using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Alternates between the desert's two looks, from one match to the next.</summary>
public sealed class desertToggleBetween : Behaviour
{
    private const string TurnKey = "OldDesertToLoad";

    public SceneObject oldDesertObj = null!;
    public SceneObject newDesertObj = null!;

    public static bool IsOldNext(World world) => world.Settings.GetInt(TurnKey) == 1;

    protected override void Created()
    {
        var isOld = IsOldNext(World);
        oldDesertObj.SetActive(isOld);
        newDesertObj.SetActive(!isOld);
        Stored.SetBool(TurnKey, !isOld);
    }
}
