using Vostrel.Engine;

namespace Vostrel.Game;

// Locked upgrades: a gun's parts have to be upgraded in step, and armour depends on the player's rank.
public sealed partial class logicScript
{
    private static readonly Color Missing = Theme.Bad;

    // What the chosen part asks of the three others: name, level, level needed, and a tick where it is reached.
    public Text item1Text = null!;
    public Text item2Text = null!;
    public Text item3Text = null!;
    public Text item1MinLvlText = null!;
    public Text item2MinLvlText = null!;
    public Text item3MinLvlText = null!;
    public Text item1MaxLvlText = null!;
    public Text item2MaxLvlText = null!;
    public Text item3MaxLvlText = null!;
    public SceneObject item1TickMarkObj = null!;
    public SceneObject item2TickMarkObj = null!;
    public SceneObject item3TickMarkObj = null!;

    /// <summary>The panel's heading: the chosen item.</summary>
    public Text LockHeading1 = null!;

    /// <summary>Covers the panel while another part holds the chosen one back.</summary>
    public SceneObject rightPanelLockedObj = null!;

    public SceneObject UnLockedRightPanelObj = null!;

    /// <summary>Covers the panel while the player's rank is too low.</summary>
    public SceneObject rightPanelGearLockedObj = null!;

    public Text rightPanelGearLockTextDescription = null!;

    private (Text Name, Text Level, Text Needed, SceneObject Tick)[] Requirements => field ??=
    [
        (item1Text, item1MinLvlText, item1MaxLvlText, item1TickMarkObj),
        (item2Text, item2MinLvlText, item2MaxLvlText, item2TickMarkObj),
        (item3Text, item3MinLvlText, item3MaxLvlText, item3TickMarkObj),
    ];

    private bool IsPanelLocked => (gearPageOn ? rightPanelGearLockedObj : rightPanelLockedObj).IsActiveSelf;

    public void SetRightPanelLockedObject(bool isLocked)
    {
        rightPanelLockedObj.SetActive(isLocked);
        UnLockedRightPanelObj.SetActive(!isLocked);
    }

    public void SetRightPanelGearLockedObject(bool isLocked)
    {
        rightPanelGearLockedObj.SetActive(isLocked);
        UnLockedRightPanelObj.SetActive(!isLocked);
    }

    /// <summary>Shows whether the next level of a slot can be bought, and if not, why.</summary>
    /// <returns>False on the gear page when no lock keeps the player from buying; true everywhere else.</returns>
    public bool CheckIfUpgradeIsLocked(int _updId)
    {
        SetRightPanelLockedObject(false);
        SetRightPanelGearLockedObject(false);
        if (armoryPageOn || mainPageOn)
            return true;
        if (gearPageOn)
            return CheckRank(_updId);

        foreach (var (name, level, _, _) in Requirements)
            name.Color = level.Color = Color.White;
        if (LobbyItem.At(_updId) is { Kind: ItemKind.Part } part)
            CheckOtherParts(part);
        // Once one part of the gun has all its levels, the others are no longer locked. The T7's locks stay: its counts stop at 11 of 12.
        var levels = Main.GunUpgradeLevelCount(Main.currentEquippedGunId);
        if (upgrade_barrelIndex == levels || upgrade_bulletIndex == levels || upgrade_scopeIndex == levels || upgrade_clipIndex == levels)
            SetRightPanelLockedObject(false);
        return true;
    }

    private static string PartLevel(int number) => $"{Term("Lvl")} {Plain(number)}";

    /// <summary>The order in which a part's panel lists the others.</summary>
    private static (int Slot, string Term)[] OthersOf(int slot)
    {
        var (barrel, scope, clip, bullet) = ((MENU_BARREL, "Barrel"), (MENU_SCOPE, "Scope"), (MENU_CLIP, "Magazine"), (MENU_BULLET, "Bullet"));
        return slot switch
        {
            MENU_BARREL => [scope, clip, bullet],
            MENU_SCOPE => [barrel, clip, bullet],
            MENU_BULLET => [barrel, clip, scope],
            _ => [barrel, bullet, scope],
        };
    }

    private void CheckOtherParts(LobbyItem part)
    {
        var requirement = UpgradeLocks.Requirement(IndexOf(part.Slot));
        foreach (var (row, (slot, term)) in Requirements.Zip(OthersOf(part.Slot)))
        {
            var owned = IndexOf(slot);
            row.Name.Value = Term(term);
            row.Level.Value = PartLevel(owned + 1);
            if (requirement == 0)
                continue;

            var fallsShort = UpgradeLocks.FallsShort(owned, requirement);
            row.Needed.Value = PartLevel(requirement);
            row.Tick.SetActive(!fallsShort);
            if (!fallsShort)
                continue;
            row.Name.Color = row.Level.Color = Missing;
            SetRightPanelLockedObject(true);
        }
    }

    private bool CheckRank(int slot)
    {
        foreach (var (name, level, needed, tick) in Requirements)
        {
            name.Value = level.Value = needed.Value = " ";
            tick.SetActive(false);
        }
        var (allowed, term) = slot switch
        {
            MENU_HEAD => (Main.helmetRankLockLevel, "Helmet gear"),
            MENU_BODY => (Main.vestsRankLockLevel, "Vest gear"),
            MENU_KNEE => (Main.guardsRankLockLevel, "Guard gear"),
            _ => (null, ""),
        };
        var rank = Main.achievements.levelNumber;
        if (allowed == null || IndexOf(slot) >= Main.NUM_HEALTH_UPGRADES || !UpgradeLocks.NeedsRank(allowed, rank, IndexOf(slot)))
            return false;

        rightPanelGearLockTextDescription.Value = ScriptLocalization.Get(
            "to upgrade", $"{UpgradeLocks.UnlockingRank(allowed, rank)}", Term(term));
        SetRightPanelGearLockedObject(true);
        return true;
    }
}
