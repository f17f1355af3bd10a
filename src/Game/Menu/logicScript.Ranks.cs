using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// Which names and badges the ranks go by.
public sealed partial class logicScript
{
    private const string RankNamesKey = "ToggleSelectionRank";

    /// <summary>The badges in use, by rank number.</summary>
    public Sprite[] rankTextures = RankBadges.Metal;

    /// <summary>Those of the fixed set of names.</summary>
    public Sprite[] IndianrankTextures = RankBadges.Metal;

    /// <summary>Those of the names that follow the language.</summary>
    public Sprite[] OriginalRankTex = RankBadges.Cloth;

    /// <param name="isFixedSet">False follows the language.</param>
    public void OnValueChanged(bool isFixedSet)
    {
        Main.instance.useIndianNames = isFixedSet;
        Main.achievements.setUpRanNameArrays();
    }

    private void ChooseRankNames()
    {
        if (!Stored.Has(RankNamesKey))
            Stored.SetInt(RankNamesKey, 1);
        OnValueChanged(Stored.GetInt(RankNamesKey) == 1);
    }
}
