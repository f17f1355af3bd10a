using Vostrel.Engine;

namespace Vostrel.Game;

// The way to the boards.
public sealed partial class logicScript
{
    public SceneObject LeaderBoardPanel = null!;

    public void handlePlayMenuLeaderboardButton()
    {
        if (Main.backButtonClicked)
            return;
        Click();
        Main.showGameCenterLeaderboard();
    }

    public void loadLeaderboardPanels()
    {
        LeaderBoardPanel.SetActive(true);
        LeaderBoardPanel.Get<LeaderboardPage>()!.ShowLeague();
    }
}
