namespace Vostrel.Game;

/// <summary>Game-data document 5: the league ladder, the Glory mode, advertisements and matchmaking.</summary>
public sealed class CZozadiData5
{
    [AtLeast(1)]
    public List<CLeagueHelper> allLeagueData = [];

    [AtLeast(1)]
    public List<COrvikGloryModeScoreHelper> gloryScores = [];

    public float thermalAdCooldown;
    public float energyAdCooldown;
    public int TotalPVPADsCounter;
    public int TotalGloryAdsCounter;
    public int TotalPWFADsCounter;
    public int matchmakingWaitTime = 10;
    public int rankUpGoldMultiplier;
    public int rankUpCoinsMultiplier;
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
