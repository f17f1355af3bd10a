using System.Text.Json;
using Vostrel.Engine;

namespace Vostrel.Game.Tests;

public sealed class AtmosphereTests
{
    [Theory]
    [MemberData(nameof(MapTests.EveryMap), MemberType = typeof(MapTests))]
    public void TheMenuLeavesNothingInTheAtmosphereOfAMatch(int level) =>
        Assert.Equal(AtmosphereOfDuel(level, afterMenu: false), AtmosphereOfDuel(level, afterMenu: true));

    private static string AtmosphereOfDuel(int level, bool afterMenu)
    {
        using var run = new GameRun(prepare: _ => Main.SkipLessons());
        run.World.UsesBackgroundWork = false;
        GameRun.GreetPlayer();
        Main.debugLevelId = level;
        GameProgram.Start(run.World, afterMenu ? MenuScene.Name : "Duel");
        if (afterMenu)
        {
            run.Step(60);
            run.World.Scenes.Load("Duel");
        }
        for (var i = 0; i < 1200 && MultiplayerScript.instance.Alive() is not { doonceloadAfterABSuccess: true }; i++)
            run.Step();
        Assert.True(MultiplayerScript.instance.doonceloadAfterABSuccess);
        return JsonSerializer.Serialize(run.World.Atmosphere, new JsonSerializerOptions { IncludeFields = true, WriteIndented = true });
    }
}
