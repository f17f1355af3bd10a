using Vostrel.Engine;

namespace Vostrel.Game;

// The badges on the soldier and on the lobby's buttons: an upgrade is ready there.
public sealed partial class logicScript
{
    /// <summary>Lights what is announced. Choosing a slot puts its badge out.</summary>
    public void updateExclamations()
    {
        foreach (var item in LobbyItem.All)
        {
            if (item.Kind != ItemKind.Accessory && IsAnnounced(item))
                LightBadge(item.Slot);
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
        switch (slot)
        {
            case MENU_SCOPE:
                LightPart(scopeNotification, ref scopeExclamationOn, ref scopeUpgradeIsOn, clockScope);
                break;
            case MENU_BARREL:
                LightPart(barrelNotification, ref barrelExclamationOn, ref barrelUpgradeIsOn, clockBarrel);
                break;
            case MENU_CLIP:
                LightPart(clipNotification, ref clipExclamationOn, ref clipUpgradeIsOn, clockClip);
                break;
            case MENU_BULLET:
                LightPart(bulletNotification, ref bulletExclamationOn, ref bulletUpgradeIsOn, clockBullet);
                break;
            case MENU_SKIN:
                Light(skinNotification, ref skinExclamationOn, mainPageUpgradeNotification);
                break;
            case MENU_STANCE:
                Light(stanceNotification, ref stanceExclamationOn, mainPageGearNotification);
                break;
            case MENU_HEAD:
                LightArmour(helmetNotification, ref helmetExclamationOn);
                break;
            case MENU_BODY:
                LightArmour(packNotification, ref packExclamationOn);
                break;
            case MENU_KNEE:
                LightArmour(kneeNotification, ref kneeExclamationOn);
                break;
        }
    }

    private void LightPart(SceneObject badge, ref bool isLit, ref bool isRunning, SceneObject clock)
    {
        Light(badge, ref isLit, mainPageUpgradeNotification);
        isRunning = false;
        clock.Parent!.SetActive(false);
    }

    private void LightArmour(SceneObject badge, ref bool isLit)
    {
        Light(badge, ref isLit, mainPageGearNotification);
        gearClockObj.Parent!.SetActive(false);
    }

    private static void Light(SceneObject badge, ref bool isLit, SceneObject pageBadge)
    {
        badge.SetActive(true);
        pageBadge.SetActive(true);
        isLit = true;
    }
}
