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
            if (item.Kind != ItemKind.Accessory && IsAnnounced(item))
                LightBadge(item.Slot);
            else
                ShowBadge(item.Slot, false);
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

    private void LightBadge(int slot)
    {
        ShowBadge(slot, true);
        // An upgrade that is ready no longer needs its clock.
        switch (slot)
        {
            case MENU_SCOPE:
                Stop(clockScope, ref scopeUpgradeIsOn);
                break;
            case MENU_BARREL:
                Stop(clockBarrel, ref barrelUpgradeIsOn);
                break;
            case MENU_CLIP:
                Stop(clockClip, ref clipUpgradeIsOn);
                break;
            case MENU_BULLET:
                Stop(clockBullet, ref bulletUpgradeIsOn);
                break;
            case MENU_HEAD or MENU_BODY or MENU_KNEE:
                gearClockObj.Parent!.SetActive(false);
                break;
        }

        static void Stop(SceneObject clock, ref bool isRunning)
        {
            isRunning = false;
            clock.Parent!.SetActive(false);
        }
    }

    /// <summary>Lights the badge of a slot or puts it out. A page's badge on the main page stays lit as long as one of its slots' does.</summary>
    private void ShowBadge(int slot, bool isLit)
    {
        switch (slot)
        {
            case MENU_SCOPE:
                Show(scopeNotification, ref scopeExclamationOn);
                break;
            case MENU_BARREL:
                Show(barrelNotification, ref barrelExclamationOn);
                break;
            case MENU_CLIP:
                Show(clipNotification, ref clipExclamationOn);
                break;
            case MENU_BULLET:
                Show(bulletNotification, ref bulletExclamationOn);
                break;
            case MENU_SKIN:
                Show(skinNotification, ref skinExclamationOn);
                break;
            case MENU_BODY:
                Show(packNotification, ref packExclamationOn);
                break;
            case MENU_HEAD:
                Show(helmetNotification, ref helmetExclamationOn);
                break;
            case MENU_KNEE:
                Show(kneeNotification, ref kneeExclamationOn);
                break;
            case MENU_STANCE:
                Show(stanceNotification, ref stanceExclamationOn);
                break;
        }
        mainPageUpgradeNotification.SetActive(scopeExclamationOn || barrelExclamationOn || clipExclamationOn || bulletExclamationOn || skinExclamationOn);
        mainPageGearNotification.SetActive(packExclamationOn || helmetExclamationOn || kneeExclamationOn || stanceExclamationOn);

        void Show(SceneObject badge, ref bool isOn)
        {
            badge.SetActive(isLit);
            isOn = isLit;
        }
    }
}
