using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// Which names and badges the ranks go by.
public sealed partial class logicScript
{
    private const string RankNamesKey = "ToggleSelectionRank";

    /// <summary>The badges in use, by rank number.</summary>
    public Sprite[] rankTextures = RankBadges.Metal;

    /// <summary>Badges of the Indian ranks, whose names are the same in every language.</summary>
    public Sprite[] IndianrankTextures = RankBadges.Metal;

    /// <summary>Badges of the international ranks, whose names follow the language.</summary>
    public Sprite[] OriginalRankTex = RankBadges.Cloth;

    /// <param name="isFixedSet">True for the Indian ranks.</param>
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
