using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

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

    protected override void Frame()
    {
        // Enter must not start a mission that the loading screen still covers.
        if (!CMissionGameManager.instance.multiplayerRef.loadingCanvas.Object.IsActiveSelf && World.Input.IsPressed(Key.Enter))
            OnStartMisiionClick();
    }
}

/// <summary>The page after a mission.</summary>
public sealed class MissionResultScreenScript : Behaviour
{
    /// <summary>From one star to the next, and from a star's start to its full size.</summary>
    private const float StarSeconds = 0.35f, StarLands = 0.15f;

    internal Text Heading = null!;
    internal Text? Reason;
    internal Text? Coins;
    internal Text? Last;
    internal (Image Star, Text Label)[] Stars = [];

    public void onHomeClick() => GoHome();

    /// <summary>Sets the flag behind every way out of a match, on which the match controller acts.</summary>
    internal static void GoHome() => Main.exitToMenu = true;

    internal void Show(MissionOutcome outcome)
    {
        var earned = 0;
        for (var i = 0; i < Stars.Length; i++)
        {
            Stars[i].Star.Color = outcome.Stars[i] ? Theme.Accent : Theme.Ink.WithAlpha(0.18f);
            Stars[i].Label.Color = outcome.Stars[i] ? Theme.Ink : Theme.Muted;
            if (!outcome.Stars[i])
                continue;
            var (delay, sound) = (StarSeconds * (i + 1), Sounds.Stars[earned++]);
            UIEffects.scaleElementFromZero(Stars[i].Star.Object, Vector3.UnitZ, Vector3.One, 0.35f, delay);
            World.Tweens.Call(delay + StarLands, () => CMissionGameManager.instance.multiplayerRef.PlayOnce(sound), Object);
        }
        Coins!.Value = $"+{Numbers.Grouped(outcome.Coins)}";
        Coins.Object.Parent!.SetActive(outcome.Coins > 0);
        Last!.Object.SetActive(outcome.IsLast);
        if (!outcome.IsLast)
            return;
        Heading.Says("Campaign won");
        var missions = MissionPlans.All;
        var kept = missions.Sum(plan => MissionStars.Kept(plan.Mission.MissionID).Count(isKept => isKept));
        Last.Value = ScriptLocalization.Get("Campaign complete", $"{kept}", $"{missions.Length * MissionStars.Terms.Length}");
    }

    protected override void Enabled() => Reason?.Value = ScriptLocalization.Get(CMissionGameManager.instance.Defeat);

    protected override void Frame()
    {
        if (World.Input.IsPressed(Key.Enter))
            onHomeClick();
    }
}
