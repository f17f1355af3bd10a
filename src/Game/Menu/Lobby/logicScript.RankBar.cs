using Vostrel.Engine;

namespace Vostrel.Game;

// After a match, the rank's bar grows by the experience that the match brought, as soon as the main page shows it.
public sealed partial class logicScript
{
    private const float RankBarDelay = 1;
    private const float RankBarSpeed = 3;

    /// <summary>Experience by which the bar may be off when its animation ends.</summary>
    private const float RankBarClose = 0.5f;

    public Text rankXPText = null!;

    private float delayXpAnim;
    private float displayXp;
    private float newXp;
    private int _xpShown = -1;

    private void PrepareRankBar()
    {
        newXp = Main.GetTotalXP();
        // Experience starts over with each rank, so after a promotion it can be lower than before the match.
        displayXp = Main.showRankupBarAnim ? Math.Min(Main.lastXp, newXp) : newXp;
    }

    private void StepRankBar()
    {
        var isInView = mainPageOn && !loadingCanvas.Object.IsActive;
        if (Main.showRankupBarAnim && isInView && (delayXpAnim += Time.Delta) > RankBarDelay)
        {
            displayXp = Glide(displayXp, newXp, RankBarSpeed, Time.Delta, 1);
            if (MathF.Abs(newXp - displayXp) < RankBarClose)
            {
                displayXp = newXp;
                Main.showRankupBarAnim = false;
            }
        }
        var xp = (int)MathF.Round(displayXp);
        if (xp == _xpShown)
            return;
        _xpShown = xp;
        var rank = Main.achievements.levelNumber;
        topBarRankBar.FillAmount = RankProgress.Share(rank, displayXp);
        rankXPText.Value = RankProgress.Reading(rank, displayXp);
    }
}
