using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>What is heard when, in the running game.</summary>
public sealed class SoundTimingTests
{
    private readonly List<(float At, string Name)> _heard = [];
    private readonly HashSet<AudioSource> _sounding = [];

    [Fact]
    public void TheEnemysShotIsHeardBeforeTheNarratorAndAPillLetsTheHeartBeat()
    {
        using var run = new GameRun();
        run.World.UsesBackgroundWork = false;
        GameProgram.Start(run.World, "Duel");
        var player = new ScriptedPlayer(run.World) { Target = null };

        Assert.True(player.Until(() => Listen(player) && StartOf("IncomingShots") > 0));
        player.Until(() => !Listen(player), 1);
        Assert.InRange(StartOf("PLAYER_SPOT_ENEMY") - StartOf("IncomingShots"), 0.65f, 0.8f);

        MultiplayerScript.instance.SetCurrentViewId(MultiplayerScript.instance.SCOPE_VIEW);
        Main.steadyPillOn = true;
        Main.steadyPillTimeCounter = 30;
        player.Until(() => !Listen(player), 8);
        Assert.InRange(_heard.Count(sound => sound.Name == "Heartbeat"), 2, 3);
    }

    /// <param name="above">Metres between the opponent's middle and the shot.</param>
    [Theory]
    [InlineData(1.5f, true)]
    [InlineData(5, false)]
    [InlineData(1.5f, false, true)]
    public void TheNarratorCallsAMissCloseOnlyIfItWasAndNotToTheDead(float above, bool isTold, bool isKilled = false)
    {
        using var run = new QuietMatch();
        run.Play(3);
        var eye = Camera.Main!.Object.Position;
        var target = run.Match.GetOpponentPosition() + new Vector3(0, 1 + above, 0);
        run.Match.storedBulletRay = new Ray(eye, Vector3.Normalize(target - eye));
        run.Match.doubleTapStatus = true;
        run.Play(0.1f);
        if (isKilled)
        {
            Main.playerHealth = 1;
            run.Match.AILimbsShot();
        }

        run.Play(0.4f);

        Assert.Equal(isTold, run.Match.narrator.Clip!.Name.Contains("NEAR_MISS"));
    }

    [Theory]
    [InlineData(100, true)]
    [InlineData(1, false)]
    public void TheNarratorTellsOnlyTheLivingThatTheyHaveBeenSeen(int health, bool isTold)
    {
        using var run = new QuietMatch();
        Main.playerHealth = health;
        run.Match.AILimbsShot();
        run.Play(0.1f);
        Assert.Equal((!isTold, isTold), (Main.opponentKilledYou, run.Match.narrator.Clip?.Name.Contains("PLAYER_SPOT_ENEMY") == true));
    }

    [Fact]
    public void AMissionsClockTicksAtLast()
    {
        using var run = new GameRun(prepare: settings => settings.SetInt("MissionLevelUnlocked", 2));
        var player = MissionTests.Start(run, 2, new ScriptedPlayer(run.World) { Target = null });
        var mission = CMissionGameManager.instance;
        player.Until(() => Listen(player) && mission.hasGameEnded, 100);
        Assert.Equal(("Mission_TimeUp", 10), (mission.Defeat, _heard.Count(sound => sound.Name == "Tick")));
    }

    [Fact]
    public void TheHitThatWinsAMissionIsHeardOnceAsTheBulletArrives()
    {
        using var run = new GameRun();
        var player = MissionTests.Start(run, 0, new ScriptedPlayer(run.World) { Opponent = MissionTests.FindEnemy, Target = "Torso" });
        Assert.True(player.Until(() => Listen(player) && MultiPlayerCamera.instance.gobackafterkill, 300));
        player.Until(() => !Listen(player), 0.5f);
        Assert.Single(_heard, sound => sound.Name == "BodyHit");
    }

    [Fact]
    public void TheScopesCoversSnapOnceAsTheRifleComesUp()
    {
        using var played = new QuietMatch();
        played.Hud.handleScopeButton();
        var (snaps, isPlaying) = (0, false);
        played.Until(() =>
        {
            if (!isPlaying && played.Match.sound_scope.IsPlaying)
                snaps++;
            isPlaying = played.Match.sound_scope.IsPlaying;
            return played.Match.scopeStatus && !played.Hud.fromBinoToScope;
        });
        Assert.Equal(1, snaps);
    }

    [Fact]
    public void InTheFirstLessonTheReloadIsHeardToo()
    {
        using var run = new GameRun();
        run.World.UsesBackgroundWork = false;
        GameProgram.Start(run.World, "Duel");
        run.World.Scenes.Loaded += (_, _) => Main.tutorialOn = Main.tutorialFirstPlayOn = true;
        var player = new ScriptedPlayer(run.World);
        Assert.True(player.Until(() => MultiplayerScript.instance.Alive() is { scopeStatus: true }, 60));
        player.Target = null;
        // As after a shot that misses.
        MultiplayerScript.instance.UpdateCapacity();
        player.Until(() => Listen(player) && !MultiplayerScript.instance.reload, 10);
        string[] reload = ["BoltOpen", "MagazineOut", "MagazineIn", "BoltHome"];
        Assert.Equal(reload, _heard.Select(sound => sound.Name).Intersect(reload));
    }

    private float StartOf(string name) => _heard.Find(sound => sound.Name.Contains(name, StringComparison.Ordinal)).At;

    /// <summary>Notes each sound as it begins; a delayed one only when it is heard.</summary>
    private bool Listen(ScriptedPlayer player)
    {
        var voices = World.Current.Sound.Voices;
        _sounding.RemoveWhere(source => !source.IsPlaying);
        foreach (var voice in voices)
        {
            if (voice is { IsPlaying: true, Time: > 0 } && _sounding.Add(voice))
                _heard.Add((player.Played, voice.Clip!.Name));
        }
        return true;
    }
}
