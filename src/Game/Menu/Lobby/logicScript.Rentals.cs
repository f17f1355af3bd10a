using Vostrel.Engine;

namespace Vostrel.Game;

// Skins and stances are rented for a time on the game clock. Here they run out.
public sealed partial class logicScript
{
    private static readonly (int Stance, string Flag, string Date)[] RentedStances =
    [
        (Main.STANCE_PRONE, "proneStanceOn", "Prone_TimeDateInfo"),
        (Main.STANCE_CROUCH, "crouchStanceOn", "Crouch_TimeDateInfo"),
    ];

    private int _rentalSecondsShown;

    /// <summary>Whether a rented stance has time left.</summary>
    /// <param name="ago">Asks about a moment in the past instead of now.</param>
    internal static bool HasRentedStance(TimeSpan ago = default) => Array.Exists(
        RentedStances, rental => Main.StanceOwned[rental.Stance] == 1 && (TimeLeft(rental.Date, Main.StanceTimer[rental.Stance]) + ago).TotalSeconds >= 1);

    private static TimeSpan TimeLeft(string dateKey, int seconds)
    {
        var (start, now) = (StoredDate.Parse(Stored.GetString(dateKey)), GameClock.Now);
        if (start > now)
        {
            // After the clock was set back, a rental could last for years, and nothing else could be rented.
            start = now;
            Stored.SetString(dateKey, StoredDate.ToText(now));
        }
        return start.AddSeconds(seconds) - now;
    }

    /// <summary>Every gun's skins last as long as the first gun's.</summary>
    private static TimeSpan SkinTimeLeft(int gun, int skin) => TimeLeft(SkinDateKey(gun, skin), Main.GunSkinTimer[0, skin - 1]);

    private static void SetStanceOn(int stance, bool isOn)
    {
        if (stance == Main.STANCE_PRONE)
            Main.proneStanceOn = isOn;
        else
            Main.crouchStanceOn = isOn;
        Main.StanceOwned[stance] = isOn ? 1 : 0;
    }

    /// <summary>Reads the rented stances from the stored settings. The first one found is the one in use.</summary>
    private void CheckStances()
    {
        var inUse = Array.Find(RentedStances, rental => Stored.GetBool(rental.Flag)).Stance;
        foreach (var (stance, _, _) in RentedStances)
            SetStanceOn(stance, stance == inUse);
        WriteRentals();
        KeepEnergyCap();
        ExpireStances();
    }

    private void ExpireStances()
    {
        foreach (var (stance, flag, date) in RentedStances)
        {
            if (Main.StanceOwned[stance] != 1)
                continue;
            var left = TimeLeft(date, Main.StanceTimer[stance]);
            var label = stance == Main.STANCE_PRONE ? stanceProneRightPanelTimerText : stanceCrouchRightPanelTimerText;
            if (left.TotalSeconds >= 1)
            {
                Show(label, left);
                continue;
            }
            label.Value = " ";
            SetStanceOn(stance, false);
            Stored.SetBool(flag, false);
            Main.instance.SaveStanceOwnedData();
            WriteRentals();
            KeepEnergyCap();
            ShowRentedStance();
        }
    }

    /// <summary>Sets the energy cap, which a rented stance raises.</summary>
    private static void KeepEnergyCap()
    {
        Main.MAX_FUEL_COUNT = IsStanceRented ? Main.maxFuelCountStance : Main.maxFuelCount;
        Main.StartEnergyClock();
    }

    /// <summary>Names the stance and the skin in use, in the current language.</summary>
    private void WriteRentals()
    {
        stanceLvlText.Value = Term(Stances.Names[Stances.Of(Main.StanceOwned)]);
        skinLvlText.Value = RentedSkin() is > 0 and var skin ? $"{Term("Skin")} {Plain(skin)}" : Term("Nil");
    }

    /// <summary>Reads the equipped gun's skins from the stored settings.</summary>
    private void CheckSkins()
    {
        Main.CheckNSetSkinsData(Main.currentEquippedGunId);
        TakeSkinsOfEquippedGun();
        WriteRentals();
        ExpireSkin();
    }

    private void ExpireSkin()
    {
        var (gun, skin) = (Main.currentEquippedGunId, RentedSkin());
        if (skin == 0)
            return;
        var left = SkinTimeLeft(gun, skin);
        if (left.TotalSeconds >= 1)
        {
            Show(SkinRows[skin - 1].Timer, left);
            return;
        }
        SkinRows[skin - 1].Timer.Value = " ";
        Stored.SetBool($"skin{skin}BonusOn{gun}", false);
        Main.GunsOwnedData[gun, Main.SKIN, skin - 1] = 0;
        Main.instance.SaveGunsOwnedData();
        TakeSkinsOfEquippedGun();
        WriteRentals();
        ShowRentedSkin();
        InitSkins();
    }

    private void Show(Text label, TimeSpan left)
    {
        // Writing a text that stays the same would leave garbage in every frame.
        var seconds = (int)left.TotalSeconds;
        if (_rentalSecondsShown == seconds && label.Value.Length > 1)
            return;
        _rentalSecondsShown = seconds;
        label.Value = TimeText.Of(left);
    }
}
