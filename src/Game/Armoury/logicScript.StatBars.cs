using Vostrel.Engine;

namespace Vostrel.Game;

// The stats beside the soldier: those of his gun and armour now, at their best, and with the next level.
public sealed partial class logicScript
{
    private const int GunStats = 6;
    private const int Health = 6;
    private const float GlideSeconds = 4;
    private const float GearPace = 2;

    // The shortest bars for the next level's gain, so that it can be seen however little it is.
    private static readonly float[] MinGainLengths = [0.0414f, 0, 0.0416f, 0.125f, 0, 0];

    private bool doAPanim;
    private float doAPanimTimer;

    private float FullHealth => field > 0 ? field : field = Main.instance.GetMaxPlayerHealth();

    public void NewUIUpdate()
    {
        if (tutorialUpgradeTimerOn || scopeTutorialUpgradeTimerStateOn)
        {
            // A lesson's upgrade is owned from the start, but until its wait is over the bars show it as still to come.
            foreach (var row in StatRows)
                row.StepFill(Time.Delta);
            return;
        }
        var gun = gunSelectionIndex;
        for (var stat = 0; stat < GunStats; stat++)
        {
            var best = BestOf(gun, stat);
            // On the page of guns the bar for the best value has its full length: an end that no gun reaches would look like a hole.
            var share = armoryPageOn ? 1 : StatScale.Share(stat, best);
            StatRows[stat].Show(StatScale.Number(stat, ValueOf(gun, stat)), StatScale.Number(stat, best), share);
        }
        ServeRefills();
        if (armoryPageOn)
            CompareGuns(gun);
        ShowNotes();
        ShowHealth();
        if (upgradesPageOn)
            ShowNextPart();
        else if (gearPageOn)
        {
            ShowEquippedGun();
            ShowNextArmour();
        }
        foreach (var row in StatRows)
            row.EndFrame();

        if (armoryPageOn)
            ShowRifleBar();
        else if (upgradesPageOn || gearPageOn)
            HideRifleBar();
        if (IsComplete)
            rightPanelCostText.Value = " ";
    }

    /// <summary>What the gun does now, with its wear.</summary>
    internal static float ValueOf(int gun, int stat) =>
        ScopeWear.Left(gun, stat, ValueWhenNew(gun, stat), Main.numMatchesFovSS[gun], Main.numMatchesStabilitySS[gun]);

    /// <summary>What the gun will do with the part's next level, which also makes up for the old part's wear.</summary>
    private static float ValueWith(int gun, LobbyItem part, int level, int stat) => ScopeWear.Left(
        gun,
        stat,
        ValueWhenNew(gun, stat) + Main.instance.newGetGunParameters(gun, part.Column, level, stat),
        part.Column == Main.SCOPE ? 0 : Main.numMatchesFovSS[gun],
        part.Column is Main.SCOPE or Main.BARREL ? 0 : Main.numMatchesStabilitySS[gun]);

    private static float ValueWhenNew(int gun, int stat) => stat switch
    {
        Main.POWER => Main.instance.GetPower(gun),
        Main.STABILTY => Main.instance.GetStability(gun),
        Main.ZOOM => Main.instance.GetZoom(gun),
        Main.CAPACITY => Main.instance.GetCapacity(gun),
        Main.RELOAD_TIME => Main.instance.GetReloadTime(gun),
        _ => Main.instance.GetFireRate(gun),
    };

    private static float BestOf(int gun, int stat) => stat switch
    {
        Main.POWER => Main.GunMaxPowerVal[gun],
        Main.STABILTY => Main.GunMaxStabilityVal[gun],
        Main.ZOOM => Main.GunMaxZoomVal[gun],
        Main.CAPACITY => Main.GunMaxCapacityVal[gun],
        Main.RELOAD_TIME => Main.GunMaxReloadTimeVal[gun],
        _ => Main.GunMaxFireRateVal[gun],
    };

    private static float EquippedShare(int stat) => StatScale.Share(stat, ValueOf(Main.currentEquippedGunId, stat));

    /// <summary>The values that a part of the gun changes.</summary>
    private static ReadOnlySpan<int> StatsOf(int slot) => slot switch
    {
        MENU_BARREL => [Main.POWER, Main.STABILTY],
        MENU_BULLET => [Main.POWER],
        MENU_SCOPE => [Main.ZOOM, Main.POWER, Main.STABILTY],
        MENU_CLIP => [Main.CAPACITY, Main.RELOAD_TIME, Main.FIRE_RATE],
        _ => [],
    };

    private void ServeRefills()
    {
        Serve(ref doOnceStoreBulletVal, MENU_BULLET);
        Serve(ref doOnceStoreBarrelVal, MENU_BARREL);
        Serve(ref doOnceStoreScopeVal, MENU_SCOPE);
        Serve(ref doOnceStoreClipVal, MENU_CLIP);

        void Serve(ref bool request, int slot)
        {
            if (!request)
                return;
            request = false;
            foreach (var stat in StatsOf(slot))
                StatRows[stat].Refill(EquippedShare(stat));
        }
    }

    private void CompareGuns(int gun)
    {
        if (doOnceMPToAP || doOnceAPGunSwitch)
        {
            for (var stat = 0; stat < GunStats; stat++)
            {
                var share = StatScale.Share(stat, ValueOf(gun, stat), isAmongGuns: true);
                var reach = StatScale.Share(stat, BestOf(gun, stat), isAmongGuns: true);
                if (doOnceMPToAP)
                    StatRows[stat].OpenOn(share, reach);
                if (doOnceAPGunSwitch)
                    StatRows[stat].GlideTo(share, reach);
            }
            doOnceMPToAP = doOnceAPGunSwitch = false;
            doAPanim = true;
            doAPanimTimer = 0;
        }

        if (!doAPanim)
            return;
        doAPanimTimer += Time.Delta;
        for (var stat = 0; stat < GunStats; stat++)
        {
            var row = StatRows[stat];
            if (doAPanimTimer < GlideSeconds)
                row.Glide(Time.Delta);
            row.ShowReach();
        }
    }

    /// <summary>Shows notes on what no stat tells: wear, and what a scope corrects.</summary>
    private void ShowNotes()
    {
        var isOffered = upgradesPageOn && !IsComplete && !rightPanelItemUpgradedObj.IsActiveSelf;
        Show(reachText, armoryPageOn ? "With upgrades" : null);
        Show(wearText, armoryPageOn ? "Rifle lasts" : indexOfHit switch
        {
            MENU_BARREL when isOffered => "Barrel wears",
            MENU_SCOPE when isOffered => "Scope wears",
            _ => null,
        });

        var gun = Main.currentEquippedGunId;
        var scope = ScopeCorrection.ScopeOf(gun) + (isOffered ? 1 : 0);
        var isScope = upgradesPageOn && indexOfHit == MENU_SCOPE;
        Show(aimText, !isScope ? null
            : ScopeCorrection.OfWind(gun, scope) ? "Scope sets wind"
            : ScopeCorrection.OfDistance(gun, scope) ? "Scope sets distance"
            : null);

        static void Show(Text note, string? term)
        {
            note.Object.SetActive(term != null);
            if (term != null)
                note.Says(term);
        }
    }

    private void ShowHealth()
    {
        var row = StatRows[Health];
        row.Show(Main.instance.GetPlayerHealth(), FullHealth, 1);
        if (doOnceStoreHealthVal)
            row.Refill(Main.instance.GetPlayerHealth() / FullHealth);
        else if (armoryPageOn)
            row.Fill = Main.instance.GetPlayerHealth() / FullHealth;
        doOnceStoreHealthVal = false;
    }

    private void ShowNextPart()
    {
        StatRows[Health].Fill = Main.instance.GetPlayerHealth() / FullHealth;
        if (LobbyItem.At(indexOfHit) is not { Kind: ItemKind.Part } part)
            return;

        var changed = StatsOf(indexOfHit);
        for (var stat = 0; stat < GunStats; stat++)
        {
            if (changed.Contains(stat))
                ShowNextLevel(part, stat);
            else
                StatRows[stat].Fill = EquippedShare(stat);
        }
    }

    private void ShowNextLevel(LobbyItem part, int stat)
    {
        var row = StatRows[stat];
        row.StepFill(Time.Delta);
        if (IsComplete)
            return;
        var (value, next) = (ValueOf(Main.currentGunId, stat), ValueWith(Main.currentGunId, part, IndexOf(part.Slot), stat));
        var gain = MathF.Round(next - value, 3);
        // A bullet's power and a scope's zoom are shown even as +0, every other value only when it changes.
        if (gain == 0 && (part.Slot, stat) is not ((MENU_BULLET, Main.POWER) or (MENU_SCOPE, Main.ZOOM)))
            return;
        row.ShowGain(StatScale.Gain(stat, gain));
        row.ShowGainBar(row.Fill + MathF.Max(MinGainLengths[stat], StatScale.Share(stat, next) - StatScale.Share(stat, value)));
    }

    private void ShowEquippedGun()
    {
        for (var stat = 0; stat < GunStats; stat++)
            StatRows[stat].Fill = EquippedShare(stat);
    }

    private void ShowNextArmour()
    {
        if (LobbyItem.At(indexOfHit) is not { Kind: ItemKind.Armour } piece)
            return;

        var row = StatRows[Health];
        if (!IsComplete)
            row.ShowGain(Main.ArmorData[IndexOf(indexOfHit), piece.Column]);
        row.StepFill(Time.Delta, GearPace);
        if (Main.instance.GetPlayerHealth() < FullHealth)
            row.ShowGainBar(row.Fill + 0.03f);
        else
            row.Fill = 1;
    }

    private void ShowRifleBar()
    {
        HidePurchase();
        if (buySVDTutorialOn)
            return;
        rifleBarCostButton.Object.SetActive(true);
        rifleBarCostButton.IsInteractable = !IsShownGunLocked;
        // There it says "Equipped", and there is nothing to press.
        rifleBarCostButton.IsEnabled = gunSelectionIndex != Main.currentEquippedGunId;
    }

    private void HideRifleBar()
    {
        rightPanelBuyButton.IsInteractable = _instantCooldown <= 0;
        rightPanelBuyButton.Object.Get<CanvasGroup>()!.Alpha = IsHeldUp ? 0.5f : 1;
        rifleBarCoinsTexture.SetActive(false);
        rifleBarStateCostText.Value = " ";
        rifleBarCostButton.Object.SetActive(false);
    }
}
