using Vostrel.Engine;

namespace Vostrel.Game;

// Rounds in the gun, and the reload that follows the last one.
public sealed partial class MultiplayerScript
{
    /// <summary>Seconds to watch the shot before the reload is shown.</summary>
    private const float ReloadLead = 1.5f;

    /// <summary>Rounds left.</summary>
    public float gunCapacity = 1;

    public ref bool reload => ref Main.Round.reload;

    /// <summary>Seconds of reload left. They only time the <see cref="ReloadLead"/>: the gun's animation decides when the reload is over.</summary>
    public float reloadTimeCounter;

    /// <summary>Speed of the reload animation.</summary>
    internal float ReloadSpeed => IsGlory
        ? mainScriptRef.gloryRules.ReloadSpeed
        : mainScriptRef.GetReloadSpeed(Main.currentEquippedGunId);

    /// <summary>Takes a round from the magazine for a shot; the last round starts the reload.</summary>
    public void UpdateCapacity()
    {
        if (reload || --gunCapacity > 0)
            return;

        inGameMenuRefScript.gunReloadAnimOn = false;
        inGameMenuRefScript.gunReloadAnimOnCounter = 0;
        reload = true;
        reloadTimeCounter = Main.instance.GetReloadTime(Main.currentEquippedGunId);
    }

    public void updateReloadProcess()
    {
        if (!reload)
            return;

        reloadTimeCounter -= Time.Delta;
        if (reloadTimeCounter <= Main.instance.GetReloadTime(Main.currentEquippedGunId) - ReloadLead)
            SetCurrentViewId(BINOCULOR_VIEW);

        var hud = inGameMenuRefScript;
        if (hud.gunReloadAnimOn)
            hud.gunReloadAnimOnCounter += Time.Delta;
        if (!hud.gunReloadAnimOn || animGun?.IsPlaying(GetPlayerGunAnim(GET_RELOAD)) == true)
            return;

        Main.fireRateIsOn = false;
        hud.gunReloadAnimOn = false;
        // The reload has lowered the scope already. An earlier press would lower it again just when the next shot is possible.
        hud._zoomOutViewClicked = false;
        reload = false;
        if (playerInScope)
        {
            playerInScope = false;
            lockCameraOnPlayer = true;
        }
        gunCapacity = Main.instance.GetCapacity(Main.currentEquippedGunId);
        hud.animPlaying = true;
        RaiseGun();
    }

    private void RaiseGun()
    {
        if (animGun != null)
        {
            animGun.Stop();
            animGun.Clip = animGun[GetPlayerGunAnim(GET_IDLE_TO_AIM)]?.Clip;
            animGun.Play();
        }
        if (sound_scorezoom.IsPlaying)
            return;
        sound_scorezoom.Object.Position = Camera.Main!.Object.Position;
        sound_scorezoom.Play();
    }
}
