using Vostrel.Engine;

namespace Vostrel.Game;

// The badges on the lobby's buttons, which say that an upgrade is ready.
public sealed partial class logicScript
{
    /// <summary>Lights the badges of upgrades that are ready, and no others. Choosing a slot puts its badge out, too.</summary>
    public void updateExclamations()
    {
        foreach (var item in LobbyItem.All)
        {
            var isReady = item.Kind != ItemKind.Accessory && IsAnnounced(item);
            ShowBadge(item.Slot, isReady);
            if (!isReady)
                continue;
            // An upgrade that is ready no longer needs its clock.
            ClockOf(item)?.Parent!.SetActive(false);
            if (item.Kind == ItemKind.Part)
                _isUnderWay[item.Slot] = false;
        }
    }

    private static bool IsAnnounced(LobbyItem item)
    {
        // Another gun's badges wait until that gun is looked at.
        var gun = Main.currentGunId;
        if (item.IsOfGun && gun is < 0 or >= Main.NumGuns)
            return false;
        for (var level = 0; level < item.Levels(gun); level++)
        {
            if (UpgradeTimers.getUpgradeNotificationStatus(item.Timer(gun, level)) == 1)
                return true;
        }
        return false;
    }

    /// <summary>Lights the badge of a slot or puts it out. A page's badge on the main page stays lit as long as one of its slots' does.</summary>
    private void ShowBadge(int slot, bool isLit)
    {
        if (BadgeOf(slot) is { } badge)
        {
            badge.SetActive(isLit);
            _isReady[slot] = isLit;
        }
        mainPageUpgradeNotification.SetActive(scopeExclamationOn || barrelExclamationOn || clipExclamationOn || bulletExclamationOn || skinExclamationOn);
        mainPageGearNotification.SetActive(packExclamationOn || helmetExclamationOn || kneeExclamationOn || stanceExclamationOn);
    }

    private SceneObject? BadgeOf(int slot) => slot switch
    {
        MENU_SCOPE => scopeNotification,
        MENU_BARREL => barrelNotification,
        MENU_CLIP => clipNotification,
        MENU_BULLET => bulletNotification,
        MENU_SKIN => skinNotification,
        MENU_BODY => packNotification,
        MENU_HEAD => helmetNotification,
        MENU_KNEE => kneeNotification,
        MENU_STANCE => stanceNotification,
        _ => null,
    };
}
