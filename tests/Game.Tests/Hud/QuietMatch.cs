using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>A match against a bot that does nothing, from the start of its first round.</summary>
public sealed class QuietMatch : IDisposable
{
    private readonly GameRun _run = new();

    /// <param name="wins">The player's wins so far; the sixth brings wind and distance.</param>
    public QuietMatch(int wins = 0, int gun = Main.GUN_AP, Action? prepare = null)
    {
        Main.playerStats.SetTotalWins(wins);
        Main.SetCurrentGunId(gun);
        Main.SetCurrentEquippedGunId(gun);
        prepare?.Invoke();
        _run.World.UsesBackgroundWork = false;
        GameProgram.Start(_run.World, "Duel");
        Until(() => MultiplayerScript.instance.Alive() is { Phase: MatchPhase.Play });
        Match.botAIScriptRef.IsEnabled = false;
    }

    public MultiplayerScript Match => MultiplayerScript.instance;
    public InGameMenu Hud => Match.inGameMenuRefScript;
    public World World => _run.World;

    public void Play(float seconds)
    {
        for (var frame = 0; frame < seconds * 60 - 0.5f; frame++)
            _run.Step();
    }

    /// <summary>Raises the scope and waits until it has settled.</summary>
    public void RaiseScope()
    {
        Hud.handleScopeButton();
        Until(() => Match.scopeStatus && !Hud.fromBinoToScope);
    }

    public void Until(Func<bool> happened)
    {
        for (var frame = 0; frame < 3600; frame++)
        {
            if (happened())
                return;
            _run.Step();
        }
        Assert.Fail("It did not happen within a minute.");
    }

    public void Press(Key key)
    {
        World.Input.SetKey(key, true);
        Play(0.05f);
        World.Input.SetKey(key, false);
        Play(0.05f);
    }

    public void Dispose()
    {
        Assert.Equal(0, World.ErrorCount);
        _run.Dispose();
    }
}
