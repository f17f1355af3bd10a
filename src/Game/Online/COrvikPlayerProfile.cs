using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The player's standing on both leaderboards.</summary>
public sealed class CPlayerProfileHelper
{
    /// <summary>Points in the duel league.</summary>
    public int CurrentPoints;

    public int GloryCurrentPoints;
}

/// <summary>Keeps the player's league and Glory points at hand in every scene.</summary>
public sealed class COrvikPlayerProfile : Behaviour
{
    public static COrvikPlayerProfile instance = null!;

    public CPlayerProfileHelper profileInfo = new();

    protected override void Created()
    {
        instance = this;
        Load();
    }

    internal void Load()
    {
        profileInfo.CurrentPoints = Stored.GetInt(COrvikNetworkManager.OfThisServer("OrvikZozadiPoints"));
        profileInfo.GloryCurrentPoints = Stored.GetInt(COrvikNetworkManager.OfThisServer("OrvikZozadiGloryPoints"));
    }
}
