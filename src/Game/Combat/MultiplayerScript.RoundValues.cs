using System.Globalization;

namespace Vostrel.Game;

// What a round is fought with: power, health, wind and distance.
public sealed partial class MultiplayerScript
{
    /// <summary>From 200 to 300.</summary>
    public float distanceOffset = 300;

    /// <summary>A whole number; its sign is the side that the wind blows to.</summary>
    public float windOffset = -15;

    public string distanceOffsetString = "-1";

    /// <summary>Without a sign.</summary>
    public string windOffsetString = "-1";

    /// <summary>Sets the player's stats for this round and, against another player, the opponent's health.</summary>
    public void CalculateTotalHealth()
    {
        var main = Main.instance;
        var gun = Main.currentEquippedGunId;
        Main.maxFovMatches = ScopeWear.PowerLimit(gun);
        Main.playerPower = main.GetPowerLeft(gun);
        Main.playerHealth = Main.playerMaxHealth = main.GetPlayerHealth();
        Main.capacity = gunCapacity = main.GetCapacity(gun);
        Main.fireRate = main.GetFireRate(gun);
        Main.reloadTime = main.GetReloadTime(gun);
        if (!isSinglePlayer)
            Main.opponentHealth = Main.opponentMaxHealth = Main.opponentOriginalHealthOnceInRoom;
    }

    /// <summary>Picks the round's wind and distance, which move the marks of the scope and not the bullet.</summary>
    public void SetWindDistance_v02()
    {
        MultiPlayerCamera.instance.SetScopeFOV();
        var wins = playerStoredWinsCountForCurrentMultiplayerMatch;
        windOffset = 0;
        if (wins > Main.winsUntilWind && !IsGlory)
            windOffset = RoundConditions.Wind(Main.playerStats.totalWins, World.Random);
        else if (wins >= Main.winsUntilWind)
            Stored.SetInt("windDifficultyAfterTutorial", 1);
        distanceOffset = RoundConditions.Distance(Main.currentFovSS, Main.minFovSS, Main.maxFovSS, World.Random);
        if (IsGlory)
            (windOffset, distanceOffset) = (Main.instance.gloryRules.Settings.windOffset, Main.instance.gloryRules.Settings.distanceOffset);

        // The HUD shows the first three characters.
        distanceOffsetString = distanceOffset.ToString(CultureInfo.InvariantCulture);
        windOffsetString = MathF.Abs(windOffset).ToString(CultureInfo.InvariantCulture);
    }
}
