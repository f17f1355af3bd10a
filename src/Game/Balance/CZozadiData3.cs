namespace Vostrel.Game;

/// <summary>Game-data document 3: what every upgrade of every gun adds.</summary>
public sealed class CZozadiData3
{
    public CGunData gundata = new();
}

public sealed class CGunData
{
    [AtLeast(Main.NumGuns)]
    public List<CGun> m_lstOfGuns = [];
}

public sealed class CGun
{
    /// <summary>The parts by their place in the list, whatever their names say.</summary>
    [AtLeast(Main.NumUpgradeableParts)]
    public List<CItems> m_lstOfItems = [];
}

public sealed class CItems
{
    public enum eItems
    {
        BARREL,
        SCOPE,
        BULLET,
        CLIP,
    }

    public eItems ItemsName;

    [AtLeast(Main.MaxUpgradeLevels)]
    public List<CUpgrades> m_lstOfItems = [];
}

public sealed class CUpgrades
{
    // Upgrades shorten the last two, which are times: their gains are negative.
    [AtLeast(Main.NumParameters)]
    [Within(0, 1000)]
    [Within(-10, 10, From = Main.RELOAD_TIME)]
    public List<float> m_lstOFSubitems = [];
}
