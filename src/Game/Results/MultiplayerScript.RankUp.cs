using System.Globalization;

namespace Vostrel.Game;

// The rank-up ceremony, after a match in which the player reached a new rank.
public sealed partial class MultiplayerScript
{
    public RankUpCanvas rankUpCanvas = null!;
    public bool rankUpPanelNextButtonClicked;
    public bool rankUpPanelRematchButtonClicked;

    public void handleRankUpPanelNext() => rankUpPanelNextButtonClicked = true;

    public void handleRankUpPanelRematch() => rankUpPanelRematchButtonClicked = true;

    /// <summary>One frame of the ceremony.</summary>
    public void updateRankUpScreen()
    {
        if (!showRankUpScreenStatus)
            return;
        if (doOnceSetUpRank)
        {
            doOnceSetUpRank = false;
            BeginRankUp();
        }

        ShareWhenAsked();
        if (rankUpPanelNextButtonClicked)
        {
            rankUpPanelNextButtonClicked = false;
            LeaveMatch();
            mainScriptRef.saveProfileForRestore();
            ADsLogic();
        }
        else if (rankUpPanelRematchButtonClicked)
        {
            rankUpPanelRematchButtonClicked = false;
            handleMultiplayerMusicSound();
            AskForRematch();
            mainScriptRef.saveProfileForRestore();
        }
    }

    private void BeginRankUp()
    {
        var rank = Main.achievements.levelNumber;
        Main.logEventWithParams("RankUp", new Dictionary<string, object> { ["levelid"] = rank.ToString(CultureInfo.InvariantCulture) });

        var (coins, cash) = RankReward.Pay(isDouble: levelAtStart < rank - 1);
        rankUpCanvas.triggerRankUp(rank, coins, cash, !isSinglePlayer && HasEnergyForRematch);
        rankupPanelCanvas.Object.SetActive(true);
        // The map is silent for the ceremony, and the music of the match's end gives way to the fanfare.
        foreach (var source in MusicSources)
            source.Mute = true;
        sound_gamewin.Stop();
        sound_gamelose.Stop();
    }
}
