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

        void Show(Text label, int slot)
        {
            var (item, levels) = (LobbyItem.At(slot)!, IndexOf(slot));
            // IndexOf stops at 11, but the T7's parts have 12 levels.
            if (levels == item.MaxIndex)
                levels = CountOwned(item, item.Levels(Main.currentGunId));
            label.Value = $"{ScriptLocalization.Get("Lvl")} {Plain(levels + 1)}";
        }
    }
}
