using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// The panel of the daily bonus: four pages of days, today's reward and the button that pays it.
public sealed partial class logicScript
{
    private const float NewCycleCoverSeconds = 0.5f;

    public SceneObject showDailyBonus = null!;
    public SceneObject DailBonusWeek1 = null!;
    public SceneObject DailBonusWeek2 = null!;
    public SceneObject DailBonusWeek3 = null!;
    public SceneObject DailBonusWeek4 = null!;
    public SceneObject DailBonusWeek_Header1 = null!;
    public SceneObject DailBonusWeek_Header2 = null!;
    public SceneObject DailBonusWeek_Header3 = null!;
    public SceneObject DailBonusWeek_Header4 = null!;

    internal BonusSlot[] bonusSlots = [];
    internal Text bonusDaysLeft = null!;

    /// <summary>Lays out the calendar for the day that the cycle has reached.</summary>
    public void DailyBonusLogic()
    {
        var today = Main.BonusDayNumber;
        var chosen = BonusDay.PageOf(today);
        SceneObject[] pages = [DailBonusWeek1, DailBonusWeek2, DailBonusWeek3, DailBonusWeek4];
        SceneObject[] headings = [DailBonusWeek_Header1, DailBonusWeek_Header2, DailBonusWeek_Header3, DailBonusWeek_Header4];
        for (var page = 0; page < pages.Length; page++)
        {
            pages[page].SetActive(page == chosen);
            headings[page].SetActive(page == chosen);
        }
        for (var day = 0; day < bonusSlots.Length; day++)
            bonusSlots[day].Mark(isPast: day < today, isToday: day == today);
    }

    /// <summary>Pays the day's reward, once, and goes on with the menu's start.</summary>
    public void handleDailyBonus()
    {
        var day = Main.BonusDayNumber;
        var isPaid = !Main.IsBonusClaimed(day);
        if (isPaid)
        {
            // Marked as claimed first: a payment that breaks off halfway must not be made twice.
            Main.ClaimBonus(day);
            BonusDay.Cycle.ElementAtOrDefault(day).Pay();
            Main.instance.saveProfileForRestore();
        }
        if (showDailyBonus.IsActive)
        {
            if (day == 0)
            {
                LowerCurtain();
                World.Tweens.Call(NewCycleCoverSeconds, () => loadingCanvas.Object.SetActive(false), Object);
            }
            showDailyBonus.SetActive(false);
            if (isPaid)
                FlyBonus(BonusDay.Cycle.ElementAtOrDefault(day));
            restoreNotAvailable();
        }
        Main.logEvent($"DAILYBONUSCLAIM_ON_DAY_{day}", 0);
    }

    /// <summary>Lets a day without coins be heard, and its gold or pills fly to their counter. Coins do both when their balance changes.</summary>
    private void FlyBonus(BonusDay reward)
    {
        var start = new Vector3(World.Screen.Center, 0);
        if (reward.Coins > 0 || reward == default)
            return;
        World.Tweens.Call(FlightSeconds, purchase_other_sfx.Play, Object);
        if (reward.Cash > 0)
            textPops.triggerGold(start, topBarCurrencyText.Object.Parent!.Position, reward.Cash);
        else if (reward.Pills > 0)
            textPops.triggerPills(start, topBarPillsText.Object.Parent!.Position, reward.Pills);
    }

    /// <returns>True when the panel has opened.</returns>
    private bool OfferDailyBonus()
    {
        Main.checkDailyBonus();
        if (Main.bonusClaimed != 1)
            return false;
        Main.bonusClaimed = 2;
        bonusDaysLeft.Object.SetActive(!Main.tutorialOn);
        if (!Main.tutorialOn)
            bonusDaysLeft.Value = $"{ScriptLocalization.Get("Days Left to Complete:")} {Main.BonusDaysLeft}";
        showDailyBonus.SetActive(true);
        BeginWelcome();
        DailyBonusLogic();
        return true;
    }
}
