using Vostrel.Engine;

namespace Vostrel.Game;

// The levels along the lobby's lower edge.
public sealed partial class logicScript
{
    public Text barrelLvlText = null!;
    public Text scopeLvlText = null!;
    public Text clipLvlText = null!;
    public Text bulletLvlText = null!;
    public Text helmetLvlText = null!;
    public Text vestLvlText = null!;
    public Text guardsLvlText = null!;

    /// <summary>How many there are of them, which have no levels.</summary>
    public Text accessoriesLvlText = null!;

    /// <summary>Counts from 1, so with nothing bought everything is at the first level.</summary>
    public void SetLevelOnBottomBar()
    {
        Show(barrelLvlText, upgrade_barrelIndex);
        Show(scopeLvlText, upgrade_scopeIndex);
        Show(clipLvlText, upgrade_clipIndex);
        Show(bulletLvlText, upgrade_bulletIndex);
        Show(helmetLvlText, upgrade_helmetIndex);
        Show(vestLvlText, upgrade_packIndex);
        Show(guardsLvlText, upgrade_kneeIndex);
        accessoriesLvlText.Value = $"{Plain(Math.Max(upgrade_accessoriesIndex - 1, 0))}/2";

        static void Show(Text label, int levels) => label.Value = $"{ScriptLocalization.Get("Lvl")} {Plain(levels + 1)}";
    }
}
