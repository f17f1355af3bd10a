using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Puts the game into an empty world: its order of steps, its scenes, and the first of them.</summary>
public static class GameProgram
{
    public static void Start(World world, string? firstScene = null)
    {
        // Within a frame the controllers pass flags on to one another, so this order is part of the rules, as is that of their own steps.
        world.StepOrder =
        [
            typeof(Main), typeof(MultiPlayerCamera),
            // They fire the shot that the HUD has asked for in the last frame, and decide the round or the mission.
            typeof(MultiplayerScript), typeof(CMissionGameManager),
            // The HUD shows it and asks for the next shot. Then the match may go on to its next round.
            typeof(InGameMenu), typeof(CMissionUIManager),
            typeof(BotAI),
        ];
        SceneList.Define(world.Scenes);
        if (firstScene != null && !world.Scenes.Has(firstScene))
            throw new ArgumentException($"There is no scene \"{firstScene}\".");
        SavingNotice.Build();
        world.Scenes.Load(firstScene ?? SceneList.First);
    }
}

public static class GameTitle
{
    public const string Name = "Vostrel";
}
