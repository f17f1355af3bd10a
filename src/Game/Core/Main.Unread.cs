namespace Vostrel.Game;

// Members without an effect: whatever they hold, the same game is played.
public sealed partial class Main
{
    // Taken over from the documents. What a duel pays and when advertisements come is set in ServerData5.json.
    public static int winBonusValue = 500;
    public static int headShotBonusValue = 500;
    public static int rankBonusValue = 500;
    public static float losePercentage = 0.4f;
    public static int FACEBOOK_CONNECTED_GOLD = 25;
    public static int advertOn;
    public static int sessionsBeforeAd = 2;
    public static int adTriggeredUpon = 2;
    public static int consecutiveAdTriggers = 1;
    public static int subsequentAdTriggers = 1;
    public static int secsBetweenAds = 30;
    public static int sessionsBeforeRewardedAd = 2;
    public static int adRewardValue = 3;
    public static int thermalOnVideoAd = 1;
    public static int bubblesOn;
    public static int sessionsBeforeBubbles = 2;
    public static int bubblesTriggeredUpon = 2;
    public static int consecutiveTriggers = 2;
    public static int subsequentTriggers = 1;
    public static int bubblesNoEnergy;
    public static int triggerNotificationDialogMatches = 4;
    public float gloryCutSceneAnimSpeed;
    public int missionEnable { get; private set; }
    public int adsEnable { get; private set; }
    public int liveGads { get; private set; }

    // Written, and never read.
    public bool isRifleTutorialDone;
    public static bool leaderboardUpdated;
    public static bool globalLeaderboardUpdate;
    public static int promotionFlag;
    public static bool showNoGameCenter;
    public static bool showNoGCIcon;
    public static int noOfUpgrades;
    public static float capacity;
    public static float reloadTime;
    public static bool updatePlayerHealth;
    public static bool showHealthDeductionEffect;
    public static float showHealthDeductionEffectCounter;
    public static bool intelOn;
    public static int thisGamechievedStars;
    public static int alreadyAchievedStars;
    public static int lastLevelNo = -1;
    public int purchaseDone;
    public static bool VOsoundIsOn;
    public static bool MusicsoundIsOn;
    public static bool SFXsoundIsOn;
    public static uint currMultiplayerlevel = 1;
    public static Dictionary<string, object> tempDict = [];

    // Neither written nor read.
    public static float timeForThisStep;
    public static int winCount;
    public static int defeatCount;
    public static int winAdCount;
    public static int defeatAdCount;
    public static int debugOppStanceId = -1;
    public static bool hideRematch;
    public bool doOnceSplash;
    public static bool showRestoreProfile;
    public static bool resettingBoard;
    public static int picLoaded;
    public static bool storeLoading;
    public static int inAppPurchaseItem;
    public static bool vfxStatus = true;
}
