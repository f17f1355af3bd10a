namespace Vostrel.Game;

/// <summary>Game-data document 5: the league ladder, the Glory mode, advertisements and matchmaking.</summary>
/// <remarks>
/// The game uses the numbers in ServerData5.json; the defaults here are for a document that lacks them.
/// gloryMatchCutsceneTime, missionEnable, adsEnable and liveGads have no effect.
/// </remarks>
public sealed class CZozadiData5
{
    // The highest league has no upper end, which -1 stands for.
    [AtLeast(1)]
    [Within(-1, int.MaxValue)]
    public List<CLeagueHelper> allLeagueData = [];

    [AtLeast(1)]
    public List<COrvikGloryModeScoreHelper> gloryScores = [];

    public float thermalAdCooldown;
    public float energyAdCooldown;
    public int TotalPVPADsCounter;
    public int TotalGloryAdsCounter;
    public int TotalPWFADsCounter;
    [Within(0, 120)]
    public int matchmakingWaitTime = 10;
    public int rankUpGoldMultiplier;
    public int rankUpCoinsMultiplier;
    [Within(30, 7200)]
    public double gloryMatchDuration = 900;
    public float gloryMatchReloadTime = 1.5f;
    public float gloryMatchCutsceneTime;
    public int missionEnable;
    public int adsEnable;
    public int matchmakingBucketEnable;
    public int numMatchesBotGlory = 2;
    public int numMatchesBotPvp = 5;
    public int liveGads;
    public int energyPerMatchGlory = 3;
    public int LivesRefillAd = 3;
    public int ThermalRefillAd = 1;
}
