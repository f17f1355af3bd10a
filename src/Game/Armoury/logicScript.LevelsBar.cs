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

    /// <summary>Shows how many of the two medals are owned, since accessories have no levels.</summary>
    public Text accessoriesLvlText = null!;

    /// <summary>Shows the level of each item. Before anything is bought, it is 1.</summary>
    public void SetLevelOnBottomBar()
    {
        Show(barrelLvlText, MENU_BARREL);
        Show(scopeLvlText, MENU_SCOPE);
        Show(clipLvlText, MENU_CLIP);
        Show(bulletLvlText, MENU_BULLET);
        Show(helmetLvlText, MENU_HEAD);
        Show(vestLvlText, MENU_BODY);
        Show(guardsLvlText, MENU_KNEE);
        accessoriesLvlText.Value = $"{Plain(Math.Max(upgrade_accessoriesIndex - 1, 0))}/2";

        void Show(Text label, int slot) => label.Value = $"{ScriptLocalization.Get("Lvl")} {Plain(LevelsOf(slot) + 1)}";
    }

    /// <summary>How many levels are owned, also of the T7's parts: they have 12, and IndexOf stops at 11.</summary>
    private int LevelsOf(int slot)
    {
        var (item, levels) = (LobbyItem.At(slot)!, IndexOf(slot));
        return levels == item.MaxIndex ? CountOwned(item, item.Levels(Main.currentGunId)) : levels;
    }
}
