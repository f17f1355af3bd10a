using System.Numerics;
using static Vostrel.Game.UpgradeTimers.UpgradeTimerEnums;

namespace Vostrel.Game;

internal enum ItemKind
{
    Part,
    Skin,
    Armour,
    Accessory,
    Stance,
}

/// <summary>What a slot of the lobby holds.</summary>
/// <param name="Slot">Its <c>MENU_</c> number.</param>
/// <param name="Column">The part of a gun or the piece of armour in the tables of <see cref="Main"/>.</param>
/// <param name="FirstTimer">The timer of its first level; for parts and skins, the first gun's.</param>
/// <param name="Word">Its name in the analytics of the first purchases.</param>
/// <param name="Place">Where the purchase of a gun's part sparkles, in the stage's space.</param>
internal sealed record LobbyItem(
    int Slot, ItemKind Kind, int Column, UpgradeTimers.UpgradeTimerEnums FirstTimer, string Word, Vector3 Place = default)
{
    public static readonly LobbyItem[] All =
    [
        new(logicScript.MENU_BARREL, ItemKind.Part, Main.BARREL, GUN1_BARREL1, "Barrel", new(0.93f, 0.97f, 2.99f)),
        new(logicScript.MENU_SCOPE, ItemKind.Part, Main.SCOPE, GUN1_SCOPE1, "Scope", new(0.659f, 1.015f, 2.96f)),
        new(logicScript.MENU_CLIP, ItemKind.Part, Main.CLIP, GUN1_CLIP1, "Magazine", new(0.685f, 0.89f, 2.95f)),
        new(logicScript.MENU_BULLET, ItemKind.Part, Main.BULLET, GUN1_BULLET1, "Bullet", new(1.096f, 0.576f, 2.945f)),
        new(logicScript.MENU_SKIN, ItemKind.Skin, Main.SKIN, GUN1_SKIN1, "Skin"),
        new(logicScript.MENU_HEAD, ItemKind.Armour, Main.Armor_HEAD, HELMET1_TIMER, "HeadArmor"),
        new(logicScript.MENU_BODY, ItemKind.Armour, Main.Armor_BODY, PACK1_TIMER, "BodyArmor"),
        new(logicScript.MENU_KNEE, ItemKind.Armour, Main.Armor_LIMBS, KNEE1_TIMER, "KneeArmor"),
        new(logicScript.MENU_ACCESSORIES, ItemKind.Accessory, 0, ACCESSORY1_TIMER, "Accessories"),
        new(logicScript.MENU_STANCE, ItemKind.Stance, 0, STANCE1_TIMER, "Stance"),
    ];

    /// <summary>The timer number of a slot that has no next level. It is also that of a scope.</summary>
    public const int NoTimer = (int)GUN1_SCOPE2;

    private const int FewLevels = 3;

    /// <summary>Its levels, timers and prices depend on the gun.</summary>
    public bool IsOfGun => Kind is ItemKind.Part or ItemKind.Skin;

    /// <returns>Null for a number that is no slot's.</returns>
    public static LobbyItem? At(int slot)
    {
        foreach (var item in All)
        {
            if (item.Slot == slot)
                return item;
        }
        return null;
    }

    public int Levels(int gun) => Kind switch
    {
        ItemKind.Part => Main.GunUpgradeLevelCount(gun),
        ItemKind.Armour => Main.NUM_HEALTH_UPGRADES,
        _ => FewLevels,
    };

    /// <summary>Caps a count of owned levels, so that it stays a valid index into the tables of guns.</summary>
    public int MaxIndex => Kind switch
    {
        ItemKind.Part => 11,
        ItemKind.Skin => 2,
        _ => int.MaxValue,
    };

    public int Timer(int gun, int level)
    {
        if (level >= Levels(gun))
            return NoTimer;
        if (Kind == ItemKind.Accessory)
            return (int)FirstTimer;

        var first = (int)FirstTimer;
        for (var before = 0; IsOfGun && before < gun; before++)
            first += Levels(before);
        return first + level;
    }
}
