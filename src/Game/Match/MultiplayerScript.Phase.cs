namespace Vostrel.Game;

// Many flags tell how far a match has got, each set where something happens. Code that needs to know reads the phase.
public sealed partial class MultiplayerScript
{
    internal MatchPhase Phase =>
        Main.exitToMenu ? MatchPhase.Leaving
        : Main.GetIsResultScreenOn() ? MatchPhase.Result
        : !doonceloadAfterABSuccess || inGameMenuRefScript.delayStartStatus ? MatchPhase.Loading
        : Main.readyForRematch ? MatchPhase.Rematch
        : displayWinMessage || MultiPlayerCamera.instance.ShowsKill ? MatchPhase.Kill
        : roundStarted ? MatchPhase.Banner
        : MatchPhase.Play;
}
