using System.Globalization;
using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game;
using Vostrel.Game.Content;
using Vostrel.Game.Tests;

namespace Vostrel.Bench;

/// <summary>
/// Checks the stats on every rifle's card against a duel in which it is fired: without upgrades, with the first and with all
/// levels of each part, new and worn. The scripted player aims with the scope's reticle alone, as a human does.
/// </summary>
internal static class RifleBench
{
    private const int WornMatches = 25, Wins = 60, Shots = 4;

    // Seconds that a duel may add to the card's times: the frames of a shot, and before a reload the time to watch the shot.
    private const float Slack = 0.1f, Look = 1.5f;

    private static readonly (string Name, int[] Parts)[] Parts =
        [("barrel", [Main.BARREL]), ("scope", [Main.SCOPE]), ("bullet", [Main.BULLET]), ("magazine", [Main.CLIP]), ("all parts", [Main.BARREL, Main.SCOPE, Main.BULLET, Main.CLIP])];

    /// <returns>True when every rifle performs as its card says.</returns>
    public static bool Run()
    {
        Log.Enabled = false;
        Console.WriteLine("Each pair is what the card says and what the duel measures. Stability stands beside the half width of the sway in metres, zoom beside the scope's view in degrees, reload and pause in seconds.");
        Console.WriteLine();
        Console.WriteLine("| rifle | part | levels | won | power | stability | zoom | rounds | reload | pause | hits |");
        Console.WriteLine("|---|---|--:|--:|--:|--:|--:|--:|--:|--:|--:|");
        var isKept = true;
        foreach (var gun in Guns.All)
        {
            foreach (var worn in new[] { 0, WornMatches })
            {
                isKept &= Measure(gun, "bare", [], 0, worn);
                foreach (var (name, parts) in Parts)
                {
                    isKept &= Measure(gun, name, parts, 1, worn);
                    isKept &= Measure(gun, name, parts, gun.Levels, worn);
                }
            }
        }
        return isKept;
    }

    private static bool Measure(Gun gun, string name, int[] parts, int levels, int worn)
    {
        using var run = new GameRun();
        Career.MakeNewPlayer(run.Main);
        Main.playerStats.SetTotalWins(Wins);
        Main.SetCurrentGunId(gun.Id);
        Main.SetCurrentEquippedGunId(gun.Id);
        Main.GunsOwned[gun.Id] = 1;
        foreach (var part in parts)
        {
            for (var level = 0; level < levels; level++)
                Main.GunsOwnedData[gun.Id, part, level] = 1;
        }
        run.Main.SaveGunsOwnedData();
        Main.numMatchesFovSS[gun.Id] = Main.numMatchesStabilitySS[gun.Id] = worn;
        var card = Enumerable.Range(0, 6).Select(stat => logicScript.ValueOf(gun.Id, stat)).ToArray();

        run.World.UsesBackgroundWork = false;
        GameProgram.Start(run.World, "Duel");
        var player = new ScriptedPlayer(run.World) { Mark = MarkInSight };
        player.Until(() => MultiplayerScript.instance.Alive() is { Phase: MatchPhase.Play });
        var match = MultiplayerScript.instance;
        match.botAIScriptRef.IsEnabled = false;
        // The opponent has to survive every shot.
        Main.opponentHealth = Main.opponentMaxHealth = 1_000_000;
        var hud = match.inGameMenuRefScript;
        player.Target = null;
        hud.handleScopeButton();
        player.Until(() => hud.aquiringTargetDone && MathF.Abs(Camera.Main!.FieldOfView - Main.currentFovSS) < 0.01f, 30);
        var (sway, view) = (MultiPlayerCamera.instance.xaxis, Camera.Main!.FieldOfView);
        player.Target = "Head";

        var (power, hits, rounds, reload, pause) = (0, 0, 0, float.NaN, float.NaN);
        var last = float.NaN;
        for (var shot = 0; shot < Shots || float.IsNaN(reload); shot++)
        {
            var (fired, health) = (match.thisLevelShotsFiredCount, Main.opponentHealth);
            if (!player.Until(() => match.thisLevelShotsFiredCount > fired, 60))
                break;
            // A shot hits in the frame in which it is fired.
            var harm = health - Main.opponentHealth;
            hits += harm > 0 ? 1 : 0;
            power = Math.Max(power, harm);
            var now = player.Played;
            pause = float.IsNaN(last) ? pause : MathF.Min(now - last, float.IsNaN(pause) ? float.MaxValue : pause);
            last = now;
            if (!match.reload)
                continue;
            rounds = rounds == 0 ? shot + 1 : rounds;
            player.Until(() => !match.reload, 30);
            reload = player.Played - now;
            last = float.NaN;
        }

        var fires = match.thisLevelShotsFiredCount;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"| {gun.Title} | {name} | {levels} | {worn} | {card[Main.POWER]} / {power} | {card[Main.STABILTY]} / {sway:0.00} | {card[Main.ZOOM]:0.0} / {view:0.0} | {card[Main.CAPACITY]} / {rounds} | {card[Main.RELOAD_TIME]:0.00} / {reload:0.00} | {card[Main.FIRE_RATE]:0.00} / {(float.IsNaN(pause) ? "-" : $"{pause:0.00}")} | {hits} of {fires} |"));
        return power == (int)card[Main.POWER] && rounds == (int)card[Main.CAPACITY] && hits == fires
            && reload <= card[Main.RELOAD_TIME] + Look && !(pause > card[Main.FIRE_RATE] + Slack);
    }

    /// <summary>The crosshair, where the scope shows one; else the point on its reticle for the distance and wind that the HUD shows.</summary>
    private static Vector3 MarkInSight()
    {
        var (match, hud) = (MultiplayerScript.instance, MultiplayerScript.instance.inGameMenuRefScript);
        if (hud.windTutorialCrossHairWhite.IsActive)
            return hud.windTutorialCrossHairWhite.Position;
        if (hud.windTutorialCrossHair.IsActive)
            return hud.windTutorialCrossHair.Position;
        if (!hud.aquiringTargetDone)
            return match.scopeQuadObj.Position;
        var distance = float.Parse(hud.distanceText.Value.Split(' ')[0], CultureInfo.InvariantCulture);
        var wind = float.Parse(hud.windText.Value.Split('.')[^1], CultureInfo.InvariantCulture);
        return match.scopeQuadObj.ToWorld(new Vector3(wind * Reticles.ForWind, Reticles.HeightOf(distance), 0));
    }
}
