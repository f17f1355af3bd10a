namespace Vostrel.Game;

// What a round is fought with: power, health, wind and distance.
public sealed partial class MultiplayerScript
{
    /// <summary>From 200 to 300.</summary>
    public float distanceOffset = 300;

    /// <summary>Whole; the sign is the side that it blows to.</summary>
    public float windOffset = -15;

    public string distanceOffsetString = "-1";

    /// <summary>Without a sign.</summary>
    public string windOffsetString = "-1";

    public void CalculateTotalHealth()
    {
    }

    public void SetWindDistance_v02()
    {
    }
}
