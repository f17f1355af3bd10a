namespace Vostrel.Game;

// Which names the ranks go by.
public sealed partial class logicScript
{
    private const string RankNamesKey = "ToggleSelectionRank";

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
