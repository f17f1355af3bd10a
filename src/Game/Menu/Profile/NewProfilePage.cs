using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>What the player has done and reached, read anew each time that the page is shown.</summary>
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

    private static StoredSettings Stored => World.Current.Settings;

    public void HideNewProfile()
    {
        m_UIManager!.HidePage(EUIPageId.ProfilePage);
        logicScript.instance!.ShowingNewProfile = false;
    }

    public void SetupPage()
    {
        var stats = Main.playerStats;
        profilePanelTotalMatchesText.Value = Number(stats.totalGamesPlayed + stats.Glory_totalGamesPlayed);
        profilePanelTotalWinsText.Value = Number(stats.totalWins);
        profilePanelTotalKillsText.Value = Number(stats.totalKills + stats.GetTotalKillsinGlory());
        profilePanelTotalHeadshotsText.Value = Number(stats.totalHeadShots + stats.Glory_totalHeadShots);
        playerNameText.Value = Stored.GetString("PlayerName", "Player Name");
        if (stats.totalGamesPlayed != 0)
            profilePanelWinPercentageText.Value = Number(stats.totalWins * 100 / stats.totalGamesPlayed);
        profilePanelFastestKillText.Value = stats.fastestKillTime == PlayerStats.NoKillTime
            ? "-"
            : Numbers.Exact(stats.fastestKillTime, 2);
        profilePanelCoinsEarnedText.Value = Number(Stored.GetInt("totalEarningsSoft"));
        profilePanelGolDEarnedText.Value = Number(Stored.GetInt("totalEarningsPremium"));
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
        BadgeRankXpText.Value = RankProgress.Span(rank) is > 0 and var span ? $"{Number(xp)}/ {Number(span)}" : "";
        BadgeRankSlider.FillAmount = RankProgress.Share(rank, xp);
    }

    private void ShowLeague(int points)
    {
        var ladder = CLeagueManager.instance!;
        MedalText.Value = LeagueNames.Step(ladder.GetSubLeagueName(points));
        MedalImage.Sprite = Main.instance.LeagueMedals.ElementAtOrDefault(ladder.GetCurrentLeagueNumber(points));
        LeagueSilder.FillAmount = ladder.GetCurrentSubLeagueValue(points);
        LeagueXP.Value = $"{Number(points)} / {Number(ladder.GetMaximumSubLeagueValue(points))}";
    }

    private static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);
}
