using Vostrel.Engine;

namespace Vostrel.Game;

// Where the match stands: a row of circles for each side, and the bar with both names.
public sealed partial class InGameMenu
{
    /// <summary>Template of one round's circle.</summary>
    public SceneObject RoundPrefab = null!;
    public GridLayout PlayerRounds = null!;
    public GridLayout OpponentRounds = null!;

    public SceneObject ingameTopBarObj = null!;
    public UiRect topBarRectTransform = null!;
    public Text playerTopBarName = null!;
    public Text enemyTopBarName = null!;
    public Text topbarroundText = null!;

    public void SetUpRoundsPanel(int num)
    {
    }

    public void PlayerWinRound(int num)
    {
    }

    public void opponentwinround(int num)
    {
    }

    public void showTopBar()
    {
    }
}
