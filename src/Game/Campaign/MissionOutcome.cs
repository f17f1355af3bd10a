using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>What the player gets for winning a mission.</summary>
/// <param name="Stars">By star, whether it was earned.</param>
internal readonly record struct MissionOutcome(bool[] Stars, int Coins, bool IsLast)
{
    /// <summary>Keeps the stars. The first success also opens the next mission and pays.</summary>
    public static MissionOutcome Take(CMissionGameManager game)
    {
        var match = game.multiplayerRef;
        var id = game.mainScriptRef.CurrentMission!.MissionID;
        var stars = MissionStars.Earned(true, game.ShotsNeeded, game.RequiredKills, match.hadHeadShotInMission);
        MissionStars.Keep(id, stars);
        var coins = 0;
        if (id == Main.GetMissionLevel())
        {
            World.Current.Settings.SetInt("MissionLevelUnlocked", id + 1);
            coins = MissionPlans.Of(id)!.Mission.Reward;
            Main.EarnCoins(coins);
        }
        // Better stars alone don't count as unsaved progress, so they are saved here.
        Main.instance.saveProfileForRestore();
        return new(stars, coins, id == MissionPlans.All[^1].Mission.MissionID);
    }
}
