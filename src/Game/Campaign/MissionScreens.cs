using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The briefing over the mission; its button starts play.</summary>
public sealed class MissionStartScript : Behaviour
{
    /// <summary>Where the duel's opponent, who is hidden in a mission, is put: on the signal house.</summary>
    private static readonly Vector3 EnemyPlace = new(13.5f, 10.15f, 193.5f);

    public void OnStartMisiionClick()
    {
        CMissionGameManager.instance.StartMission = true;
        Object.SetActive(false);
        CMissionGameManager.instance.multiplayerRef.soldierEnemyObj.Alive()?.Position = EnemyPlace;
    }
}

/// <summary>The page after a mission.</summary>
public sealed class MissionResultScreenScript : Behaviour
{
    internal Text? Reason;

    public void onHomeClick() => GoHome();

    /// <summary>Sets the flag behind every way out of a match, on which the match controller acts.</summary>
    internal static void GoHome() => Main.exitToMenu = true;

    protected override void Enabled() => Reason?.Value = ScriptLocalization.Get(CMissionGameManager.instance.Defeat);
}
