using Vostrel.Engine;

namespace Vostrel.Game;

// Interstitial advertisements, which follow a match now and then.
public sealed partial class MultiplayerScript
{
    /// <summary>Decides on the way out of the results whether an advertisement follows this match. New players are spared.</summary>
    private void ADsLogic()
    {
        if (!Lessons.IsBarrelLessonDone)
        {
            COrvikNetworkManager.instance.Alive()?.UpdateProfile();
            return;
        }
        if (mainScriptRef.isPlayingWithFriend())
            Count(ref mainScriptRef.PWF_AdsCounter, mainScriptRef.TotalPWFADsCounter);
        else if (IsGlory)
            Count(ref mainScriptRef.Glory_AdsCounter, mainScriptRef.TotalGloryAdsCounter);
        else
            Count(ref mainScriptRef.PVP_AdsCounter, mainScriptRef.TotalPVPADsCounter);

        void Count(ref int matches, int pause)
        {
            if (matches >= pause)
                ShouldShowads = true;
            else
                matches++;
        }
    }

    private void ShowAdvertisement()
    {
        if (mainScriptRef.adMobManager.IsLoaded(false))
            mainScriptRef.adMobManager.ShowAds(false);
    }
}
