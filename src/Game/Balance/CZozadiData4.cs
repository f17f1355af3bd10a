namespace Vostrel.Game;

/// <summary>Game-data document 4: prices of upgrades and skins, armour, and the guns' base stats.</summary>
public sealed class CZozadiData4
{
    public CGunsUpgradeCostData GunsUpgradeCostData = new();
    public CArmorData ArmorData = new();
    public CArmorCost ArmorCost = new();
    public CGunValues GunDefaultValues = new();
    public CGunSkin GunSkinPercentage = new();
    public CGunSkin GunSkinTimer = new();
}

public sealed class CGunsUpgradeCostData
{
    [AtLeast(Main.NumGuns)]
    public List<CGunLevels> Gun = [];
}

public sealed class CGunLevels
{
    /// <summary>One entry for every part, the skins included.</summary>
    [AtLeast(Main.NumParts)]
    public List<CLevelUpgradeCostData> Level = [];
}

public sealed class CLevelUpgradeCostData
{
    [AtLeast(Main.MaxUpgradeLevels)]
    public List<int> m_UpgradeCost = [];
}

public sealed class CArmorData
{
    [AtLeast(Main.NUM_HEALTH_UPGRADES)]
    public List<CArmor> m_lstOfArmor = [];
}

public sealed class CArmor
{
    /// <summary>Health that each piece adds, then the percentage of a shot's power that it lets through.</summary>
    [AtLeast(2 * Main.NumArmorPieces)]
    [Within(0, 1000)]
    [Within(1, 100, From = Main.NumArmorPieces)]
    public List<int> m_data = [];
}

public sealed class CArmorCost
{
    [AtLeast(Main.NUM_HEALTH_UPGRADES)]
    public List<CCost> m_lstOfArmor = [];
}

public sealed class CCost
{
    [AtLeast(Main.NumArmorPieces)]
    public List<int> m_data = [];
}

public sealed class CGunValues
{
    [AtLeast(Main.NumGuns)]
    public List<CDefaultValues> m_lstOfGuns = [];
}

public sealed class CDefaultValues
{
    [AtLeast(Main.NumParameters)]
    [Within(20, 1000, From = Main.POWER)]
    [Within(0, 1000, From = Main.STABILTY)]
    [Within(1, 100, From = Main.CAPACITY)]
    [Within(0, 60, From = Main.RELOAD_TIME)]
    public List<float> Values = [];
}

public sealed class CGunSkin
{
    [AtLeast(Main.NumGuns)]
    public List<CGunSkinData> m_keys = [];
}

public sealed class CGunSkinData
{
    [AtLeast(Main.NumSkins)]
    public List<int> m_values = [];
}
