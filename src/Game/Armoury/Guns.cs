using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Every rifle there is, in one table, in the order in which ranks unlock them.</summary>
internal static class Guns
{
    public static readonly Gun[] All =
    [
        new(Main.GUN_AP, "Ace point", "ZuzOzure AP 7.62", "GunAP", new ClassicRifle())
        {
            NoticeName = "Ace Point: ",
            Event = "ARMOURY_SVD",
            UpgradeRunsKey = "APItemUpgradeIsOn",
            ComputerLevel = 5,
            View = new(0.89f, 0.954f, 2.337f),
            ScopeView = new(0.84f, 1.06f, 2.896f),
            ReloadSeconds = 2.95f,
            HolderDepth = 1,
            HolderDepths = [1.12f, 1, 1],
            InHand = new(-0.076f, 0.422f, 0.0302f),
            ReticleGrades = [0, 1, 2, 3],
            Recoil = new(0.16f, 0.035f, 2, 0.07f, 0.38f),
            Sound = new(0.08f, 1.35f, 78, 0.6f, 0),
            Shot = match => match.sound_gun1_bullet,
            ZoomLimits = () => Main.scopeMaxFOVMatchesZuzozure,
            SteadinessLimits = () => Main.stabilityMaxMatchesZuzozure,
        },
        new(Main.GUN_SSX, "Scott Sx", "Scott Sx 99", "GunSX", new ChassisRifle())
        {
            NoticeName = "Scott Sx 99: ",
            Event = "ARMOURY_SS",
            UpgradeRunsKey = "SSXItemUpgradeIsOn",
            UnlockKey = "BlinkScottUnlock",
            ComputerLevel = 10,
            View = new(0.97f, 0.954f, 2.287f),
            ScopeView = new(0.84f, 1.045f, 2.896f),
            ReloadSeconds = 2.95f,
            HolderDepth = 1.02f,
            HolderDepths = [1.2f, 1.02f, 1],
            InHand = new(-0.06f, 0.32f, 0.01f),
            ReticleGrades = [0, 2, 4, 5],
            Recoil = new(0.13f, -0.02f, 1.4f, 0.05f, 0.32f),
            Sound = new(0.14f, 1.1f, 56, 1.1f, 0),
            Shot = match => match.sound_gun2_bullet,
            ZoomLimits = () => Main.scopeMaxFOVMatchesScott,
            SteadinessLimits = () => Main.stabilityMaxMatchesScott,
        },
        new(Main.GUN_MM, "MarksMann", "Marksman M II", "GunMM", new MarksmanRifle())
        {
            NoticeName = "Marksman Mk II: ",
            Event = "ARMOURY_MM",
            UpgradeRunsKey = "MMItemUpgradeIsOn",
            UnlockKey = "BlinkMMUnlock",
            IsPaidInCash = true,
            ComputerLevel = 15,
            View = new(0.88f, 0.954f, 2.3f),
            ScopeView = new(0.84f, 1.04f, 2.896f),
            ReloadAnimation = "Reload01",
            ReloadSeconds = 2.9f,
            HolderDepth = 0.92f,
            HolderDepths = [1.25f, 1, 0.84f],
            InHand = new(-0.054f, 0.411f, 0.01f),
            ReticleGrades = [0, 2, 4, 7],
            Recoil = new(0.11f, 0.03f, -1.2f, 0.04f, 0.28f),
            Sound = new(0.08f, 0.8f, 90, 0.45f, 1900),
            Shot = match => match.sound_gun3_bullet,
            ZoomLimits = () => Main.scopeMaxFOVMatchesMarksman,
            SteadinessLimits = () => Main.stabilityMaxMatchesMarksman,
        },
        new(Main.GUN_WM, "VozuVeza", "Vozuveza WM .50", "GunWM", new HeavyRifle())
        {
            NoticeName = "Weidman WM .50: ",
            Event = "ARMOURY_WM",
            UpgradeRunsKey = "WMItemUpgradeIsOn",
            UnlockKey = "BlinkWMUnlock",
            ComputerLevel = 20,
            View = new(0.85f, 0.954f, 2.4f),
            ScopeView = new(0.86f, 1.04f, 2.896f),
            ReloadSeconds = 3,
            HolderDepth = 0.98f,
            HolderDepths = [1, 1.05f, 0.95f],
            InHand = new(-0.06f, 0.32f, 0.01f),
            ReticleGrades = [0, 3, 6, 9],
            Recoil = new(0.24f, 0.05f, 3.2f, 0.12f, 0.4f),
            Sound = new(0.2f, 0.8f, 42, 2.1f, 1050),
            Shot = match => match.sound_gun4_bullet,
            ZoomLimits = () => Main.scopeMaxFOVMatchesVozuveza,
            SteadinessLimits = () => Main.stabilityMaxMatchesVozuveza,
        },
        new(Main.GUN_T7, "T7", "T7 Terminator", "GunT7", new RailRifle())
        {
            NoticeName = "T7 Terminator: ",
            Event = "ARMOURY_T7",
            UpgradeRunsKey = "T7ItemUpgradeIsOn",
            UnlockKey = "BlinkT7Unlock",
            IsPaidInCash = true,
            View = new(0.98f, 0.954f, 2.2f),
            ScopeView = new(0.917f, 1.04f, 2.896f),
            ReloadSeconds = 2.85f,
            HolderDepth = 1.15f,
            HolderDepths = [1.3f, 1.15f, 1.1f],
            InHand = new(-0.101f, 0.474f, 0.003f),
            Stretch = 0.8f,
            ReticleGrades = [0, 4, 8, 12],
            Recoil = new(0.08f, 0, 0.5f, 0.1f, 0.36f),
            Sound = new(0.06f, 1.7f, 34, 1.6f, 1300),
            Shot = match => match.sound_gun5_bullet,
            ZoomLimits = () => Main.scopeMaxFOVMatchesT7,
            SteadinessLimits = () => Main.stabilityMaxMatchesT7,
        },
    ];

    /// <returns>Null for an id that is no rifle's.</returns>
    public static Gun? Find(int id) => id >= 0 && id < All.Length ? All[id] : null;
}
