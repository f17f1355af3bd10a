using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The player's profile: rank, league and career statistics, read again each time that the page is shown.</summary>
public sealed class NewProfilePage : UIPage
{
    public Image ProfPic = null!;
    public Text playerNameText = null!;
    public Text profilePanelTotalMatchesText = null!;
    public Text profilePanelTotalWinsText = null!;
    public Text profilePanelTotalKillsText = null!;
    public Text profilePanelTotalHeadshotsText = null!;
    public Text profilePanelWinPercentageText = null!;
    public Text profilePanelFastestKillText = null!;
    public Text profilePanelRankText = null!;
    public Image profilePanelRankImage = null!;
    public Text profilePanelCoinsEarnedText = null!;
    public Text profilePanelGolDEarnedText = null!;
    public Text BadgeRankXpText = null!;
    public Image BadgeRankSlider = null!;
    public Text MedalText = null!;
    public Image MedalImage = null!;
    public Text LeagueXP = null!;
    public Image LeagueSilder = null!;

    public void HideNewProfile()
    {
        m_UIManager!.HidePage(EUIPageId.ProfilePage);
        logicScript.instance!.ShowingNewProfile = false;
    }

    public void SetupPage()
    {
        var stats = Main.playerStats;
        profilePanelTotalMatchesText.Value = Numbers.Grouped(stats.totalGamesPlayed + stats.Glory_totalGamesPlayed);
        profilePanelTotalWinsText.Value = Numbers.Grouped(stats.totalWins);
        profilePanelTotalKillsText.Value = Numbers.Grouped(stats.totalKills + stats.GetTotalKillsinGlory());
        profilePanelTotalHeadshotsText.Value = Numbers.Grouped(stats.totalHeadShots + stats.Glory_totalHeadShots);
        playerNameText.Value = Main.StoredName is { Length: > 0 } name ? name : "Player Name";
        if (stats.totalGamesPlayed != 0)
            profilePanelWinPercentageText.Value = Numbers.Percent(stats.totalWins * 100 / stats.totalGamesPlayed);
        profilePanelFastestKillText.Value = stats.fastestKillTime == PlayerStats.NoKillTime
            ? "-"
            : Numbers.KillTime(stats.fastestKillTime);
        profilePanelCoinsEarnedText.Value = Numbers.Grouped(stats.GetTotalEarningsSoft());
        profilePanelGolDEarnedText.Value = Numbers.Grouped(stats.GetTotalEarningsPremium());
        ShowRank();
        ShowLeague(Stored.GetInt("CurrentLeagueScore"));
    }

    protected override void Enabled()
    {
        if (logicScript.instance.Alive() == null)
            return;
        ProfPic.Sprite = Main.instance.ProfilePic ?? Main.instance.fbempty;
        SetupPage();
    }

    private void ShowRank()
    {
        var rank = Main.achievements.levelNumber;
        var xp = Main.GetTotalXP();
        profilePanelRankText.Value = Main.achievements.LevelNames[rank];
        profilePanelRankImage.Sprite = logicScript.instance!.rankTextures[rank];
        BadgeRankXpText.Value = RankProgress.Reading(rank, xp);
        BadgeRankSlider.FillAmount = RankProgress.Share(rank, xp);
    }

    private void ShowLeague(int points)
    {
        var ladder = CLeagueManager.instance!;
        MedalText.Value = LeagueNames.Step(ladder.GetSubLeagueName(points));
        MedalImage.Sprite = Main.instance.LeagueMedals.ElementAtOrDefault(ladder.GetCurrentLeagueNumber(points));
        LeagueSilder.FillAmount = ladder.GetCurrentSubLeagueValue(points);
        // The last step has no upper limit.
        LeagueXP.Value = ladder.GetMaximumSubLeagueValue(points) is >= 0 and var max
            ? $"{Numbers.Grouped(points)} / {Numbers.Grouped(max)}"
            : Numbers.Grouped(points);
    }
}
