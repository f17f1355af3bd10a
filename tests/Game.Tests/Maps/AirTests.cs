using System.Text.Json;
using Vostrel.Engine;

namespace Vostrel.Game.Tests;

public sealed class AirTests
{
    [Fact]
    public void TheMenuLeavesNothingInTheAirOfAMatch() => Assert.Equal(AirOfDuel(afterMenu: false), AirOfDuel(afterMenu: true));

    private static string AirOfDuel(bool afterMenu)
    {
        using var run = new GameRun(prepare: _ => Main.SkipLessons());
        run.World.UsesBackgroundWork = false;
        GameRun.GreetPlayer();
        Main.debugLevelId = Main.DESERT_LEVEL;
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
