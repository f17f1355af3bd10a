using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// What of the soldier and of the gun is chosen, and how far each of it has been bought.
public sealed partial class logicScript
{
    public const int MENU_BARREL = 0;
    public const int MENU_HEAD = 1;
    public const int MENU_SCOPE = 2;
    public const int MENU_SKIN = 3;
    public const int MENU_BODY = 4;
    public const int MENU_CLIP = 5;
    public const int MENU_KNEE = 6;
    public const int MENU_BULLET = 7;
    public const int MENU_ACCESSORIES = 10;
    public const int MENU_STANCE = 11;

    /// <summary>The chosen slot.</summary>
    public int indexOfHit;

    /// <summary>The gun whose card is chosen in the armoury.</summary>
    public int gunSelectionIndex;

    /// <summary>Another slot has been chosen; the right panel has yet to follow.</summary>
    public bool checkTheItemChangeStatus;

    /// <summary>The chosen slot was found to have everything.</summary>
    public bool fullyupgradedOnArrow;

    /// <summary>Where the lobby's camera glides to.</summary>
    public Vector3 newCamPos;

    // Levels owned, which is also the number of the next one to buy.
    public int upgrade_barrelIndex;
    public int upgrade_scopeIndex;
    public int upgrade_clipIndex;
    public int upgrade_bulletIndex;
    public int upgrade_skinIndex;
    public int upgrade_helmetIndex;
    public int upgrade_packIndex;
    public int upgrade_kneeIndex;
    public int upgrade_stanceIndex;
    public int upgrade_accessoriesIndex;

    // Upgrades under way, and their clocks. What is shown and hidden is a clock's parent.
    public bool barrelUpgradeIsOn;
    public bool scopeUpgradeIsOn;
    public bool clipUpgradeIsOn;
    public bool bulletUpgradeIsOn;
    public bool helmetUpgradeisOn;
    public bool packUpgradeIsOn;
    public bool kneeUpgradeIsOn;
    public SceneObject clockBarrel = null!;
    public SceneObject clockScope = null!;
    public SceneObject clockClip = null!;
    public SceneObject clockBullet = null!;

    /// <summary>The three kinds of armour share one.</summary>
    public SceneObject gearClockObj = null!;

    // Badges of upgrades that are ready.
    public bool scopeExclamationOn;
    public bool barrelExclamationOn;
    public bool clipExclamationOn;
    public bool bulletExclamationOn;
    public bool skinExclamationOn;
    public bool packExclamationOn;
    public bool helmetExclamationOn;
    public bool kneeExclamationOn;
    public bool stanceExclamationOn;
    public SceneObject scopeNotification = null!;
    public SceneObject barrelNotification = null!;
    public SceneObject clipNotification = null!;
    public SceneObject bulletNotification = null!;
    public SceneObject skinNotification = null!;
    public SceneObject packNotification = null!;
    public SceneObject helmetNotification = null!;
    public SceneObject kneeNotification = null!;
    public SceneObject stanceNotification = null!;
    public SceneObject mainPageUpgradeNotification = null!;
    public SceneObject mainPageGearNotification = null!;
}
