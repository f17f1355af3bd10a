namespace Vostrel.Game;

// Many flags tell how far a match has got, each set where something happens. Code that needs to know reads the phase.
public sealed partial class MultiplayerScript
{
    internal MatchPhase Phase =>
        Main.exitToMenu ? MatchPhase.Leaving
        : Main.GetIsResultScreenOn() ? MatchPhase.Result
        : !doonceloadAfterABSuccess || inGameMenuRefScript.delayStartStatus ? MatchPhase.Loading
        : Main.readyForRematch ? MatchPhase.Rematch
        : displayWinMessage || MultiPlayerCamera.instance.ShowsKill || IsMissionOver ? MatchPhase.Kill
        : roundStarted ? MatchPhase.Banner
        : MatchPhase.Play;

    /// <summary>A mission has been won or lost, and the player sees how until the result comes.</summary>
    internal static bool IsMissionOver => Main.MissionBasedGamePlay && CMissionGameManager.instance.hasGameEnded;
}
