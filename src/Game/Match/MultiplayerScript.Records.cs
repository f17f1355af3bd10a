using Vostrel.Engine;

namespace Vostrel.Game;

// What a finished match leaves behind: records, coins and experience.
public sealed partial class MultiplayerScript
{
    public int thisLevelCoinsEarned;
    public int thisLevelWinBonusCoins;
    public int headShotsCoins;
    public int rankBonusCoins;
    public int skinBonusXP;

    /// <summary>Shots of the opponent.</summary>
    public int thisLevelHitsReceiveCount;

    public Text resultPanelWinBonusText = null!;
}
