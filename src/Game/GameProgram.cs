using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Puts the game into an empty world: its order of steps, its scenes, and the first of them.</summary>
public static class GameProgram
{
    public static void Start(World world, string? firstScene = null)
    {
        SceneList.Define(world.Scenes);
        world.Scenes.Load(firstScene ?? SceneList.First);
    }
}

public static class GameTitle
{
    public const string Name = "Vostrel";
}
