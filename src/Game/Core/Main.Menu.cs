using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// Flags and values that the menus, the match and the online side pass to one another.
public sealed partial class Main
{
    public const int LOW_END = 0;
    public const int MEDIUM_END = 1;
    public const int HIGH_END = 2;
    public const int ULTRA_END = 3;

    /// <summary>The profile is chosen: the start scene can now call StartMain and load the menu.</summary>
    public bool startLoadingMainSceneFromStartScene;
    public bool restoreProfileFromStart;

    /// <summary>Ranks have their Indian names and badges.</summary>
    public bool useIndianNames;
    public COrvikAssetDeliveryHelper assetBundleHelper = new();

    /// <summary>The player is arranging a match with friends. The game itself never reads this, but asks isPlayingWithFriend.</summary>
    public bool IsPWFMode;
    public bool Barrel_info;
    public bool scope_info;
    public bool bullet_info;
    public bool clip_info;
    public int PVP_AdsCounter;
    public int Glory_AdsCounter;
    public int PWF_AdsCounter;

    /// <summary>The player's own picture, once it has loaded.</summary>
    public Sprite? ProfilePic;

    // Never read.
    public static Sprite? player_profile_pic;
    public static Sprite? opponent_profile_pic;

    /// <summary>The placeholder for a picture that hasn't loaded.</summary>
    public Sprite? fbempty = PlatformPlayer.NoPicture;

    /// <summary>By league number; 0 is for points outside the ladder.</summary>
    public Sprite[] LeagueMedals = [LeagueEmblems.Of(0), .. LeagueEmblems.All];

    /// <summary>The first visit to the menu in this run.</summary>
    public static bool firstTimeForMenu = true;
    public static bool isLoadingOn;
    public static bool restoreCancel;
    public static bool adAllowed;
    public static bool DoneLoadingNotifications;
    public static bool doonceImpactMusic;

    // The purchase that the store is making, and its result.
    public static int purchasingProductID;
    public static bool purchaseResultVar;
    public static bool purchaseCoinFeedback;
    public static int purchaseCoinFeedbackValue;
    public static bool purchaseGoldFeedback;
    public static int purchaseGoldFeedbackValue;

    // Rentals that are running.
    public static bool skin1BonusOn;
    public static bool skin2BonusOn;
    public static bool skin3BonusOn;
    public static bool crouchStanceOn;
    public static bool proneStanceOn;

    // Experience from the last match, and from before it, for the animated rank bars.
    public static int xpRewardThisMatch;
    public static int lastXp;
    public static bool showRankupBarAnim;

    /// <summary>1 after an advertisement: the menu or the match then applies the player's sound settings again.</summary>
    public static int muteSound;
    public static bool sFxSoundIsOn = true;
}
