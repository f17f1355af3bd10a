namespace Vostrel.Game;

public sealed partial class logicScript
{
    internal LeaderboardPage LeaderBoardPanel = null!;

    public void handlePlayMenuLeaderboardButton()
    {
        if (backButtonClicked)
            return;
        Click();
        Main.showGameCenterLeaderboard();
    }

    public void loadLeaderboardPanels() => LeaderBoardPanel.Open();
}
