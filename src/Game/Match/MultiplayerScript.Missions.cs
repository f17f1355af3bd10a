using System.Globalization;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// Reports rounds and matches to the daily missions and the stars.
public sealed partial class MultiplayerScript
{
    /// <summary>The notification of a completed daily mission.</summary>
    public SceneObject notificationDisplayPanel = null!;
    public Text notificationDisplayText = null!;
    public Text notificationGoldDisplayText = null!;

    /// <summary>Announces a completed daily mission, in place of the last notification.</summary>
    /// <param name="_id">Its tier, from 1, and what it paid.</param>
    public void PlayDisplayNotification(int _id, int _achvId)
    {
        var missions = Main.menuAchievements;
        notificationDisplayPanel.SetActive(false);
        notificationDisplayText.Value = _id switch
        {
            1 => missions.GetOneStarAchievement(_achvId),
            2 => missions.GetTwoStarAchievement(_achvId),
            _ => missions.GetThreeStarAchievement(_achvId),
        };
        notificationGoldDisplayText.Value = string.Create(CultureInfo.InvariantCulture, $"+{_id}");
        notificationDisplayPanel.Get<Animator>()!.Play("InGameNotificationDisplay");
        notificationDisplayPanel.SetActive(true);
        PlayOnce(Sounds.Notice);
    }

    private void RegisterWithDailyMissions() => Main.menuAchievements.multiplayerScriptRef = this;

    private static void CountMatchStart() => Main.achievements.IncrementAchievement();

    private static void CountRoundWon(float seconds)
    {
        Report(MatchStars.ForRound(seconds));
        Report(MatchMissions.ForRound(seconds));
    }

    private static void CountMatchPlayed(bool isRematch)
    {
        Report(MatchStars.ForMatch());
        Report(MatchMissions.ForMatch(isRematch));
    }

    private static void CountMatchWon()
    {
        Report(MatchStars.ForWin());
        Report(MatchMissions.ForWin());
    }

    private static void CountMatchDominated()
    {
        Report(MatchMissions.ForDominance());
        Report(MatchStars.ForDominance());
    }

    private static void CountMatchLost()
    {
        Report(MatchStars.ForLoss());
        Report(MatchMissions.ForLoss());
    }

    /// <summary>Marks the current three-star achievement as earned if the player already owns what it asks for.</summary>
    private void NoteOwnedAchievement()
    {
        if (Stored.GetBool("gotAchvInMenu"))
            return;
        var gun = Main.currentEquippedGunId;
        var last = Main.GunUpgradeLevelCount(gun) - 1;
        var star = Main.achievements.threeStarCurrentCounter;
        var isEarned = star switch
        {
            Achievements.ACHV_UPGRADE_HELMET_3 => mainScriptRef.ArmorOwnedData[2, Main.Armor_HEAD] == 1,
            Achievements.ACHV_UPGRADE_BODYARMOR_3 => mainScriptRef.ArmorOwnedData[2, Main.Armor_BODY] == 1,
            Achievements.ACHV_FULLY_UPGRADE_BARREL => Main.GunsOwnedData[gun, Main.BARREL, last] == 1,
            Achievements.ACHV_FULLY_UPGRADE_SCOPE => Main.GunsOwnedData[gun, Main.SCOPE, last] == 1,
            Achievements.ACHV_UPGRADE_TO_PRONE => Main.StanceOwned[Main.STANCE_PRONE] == 1,
            Achievements.ACHV_PURCHASE_T7_TERINATOR => Main.GunsOwned[Main.GUN_T7] == 1,
            Achievements.ACHV_UNLOCK_ALL_GUNS => Main.GunsOwned.All(owned => owned == 1),
            _ => false,
        };
        if (!isEarned)
            return;
        Stored.SetBool("gotAchvInMenu", true);
        Stored.SetInt("menuAchvMajorId", Achievements.TYPE_THREE_STAR);
        Stored.SetInt("menuAchvMinorId", star);
    }
}
