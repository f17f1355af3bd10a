using Vostrel.Engine;

namespace Vostrel.Game;

// The player minimises the game during a match.
public sealed partial class MultiplayerScript
{
    /// <summary>Seconds that the game may stay minimised before a match against the computer ends.</summary>
    private const double AwayTimeout = 15;

    public DateTime pauseTime;

    protected override void Paused(bool paused)
    {
        Log.Write($" -- AFK TIME :: ON APP PAUSE L: {paused}");
        if (paused)
            pauseTime = GameClock.Now;
        else
            StartCoroutine(ApplicationMinimizeRoutine());
    }

    public IEnumerator<Wait> ApplicationMinimizeRoutine()
    {
        // The wait that follows lasts as long as the question whether to leave is open, and is no absence.
        var seconds = (GameClock.Now - pauseTime).TotalSeconds;
        yield return Wait.For(0.5f);
        if (seconds > AwayTimeout)
            DisconnectWhenPlayerMinimize();
    }

    public void DisconnectWhenPlayerMinimize()
    {
        if (Main.GetIsResultScreenOn() || Lessons.HoldPlayer || IsGlory || !isSinglePlayer)
            return;
        Main.playerDisconnectedMsgTimerCounter = 0;
        Main.playerIsDisconnected = true;
        Main.displayPlayerDisconnectedMsg = true;
    }
}
