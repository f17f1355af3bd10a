using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Shows the game's own advertisements, one at a time, and hands over what a watched one pays.</summary>
public sealed class COrvikAdMobManager : Behaviour
{
    /// <summary>A rewarded advertisement has been watched to its end; the next frame pays the reward.</summary>
    public bool EarnedReward;

    private AdvertisementPage? _page;

    internal bool IsShowing => _page.Alive() != null;

    /// <param name="rewarded">Not used: both kinds are made on the spot.</param>
    public bool IsLoaded(bool rewarded) => !IsShowing;

    public void ShowAds(bool rewarded)
    {
        if (!IsLoaded(rewarded))
            return;
        if (!rewarded)
            StartPause();
        _page = AdvertisementPage.Open(rewarded ? () => EarnedReward = true : null);
    }

    protected override void Frame()
    {
        if (!EarnedReward)
            return;
        EarnedReward = false;
        logicScript.instance.Alive()?.OnVideoAdWatchedSuccess();
    }

    /// <summary>Resets the count of matches since the last advertisement, in the mode that was played.</summary>
    private static void StartPause()
    {
        var main = Main.instance;
        if (main.isPlayingWithFriend())
            main.PWF_AdsCounter = 0;
        else if (main.isGloryModeOn)
            main.Glory_AdsCounter = 0;
        else
            main.PVP_AdsCounter = 0;
    }
}
