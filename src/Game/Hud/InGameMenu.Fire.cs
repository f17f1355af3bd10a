using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// The fire button: each press requests one shot through the scope's marks. The gun's fire rate sets how long the button is locked then.
public sealed partial class InGameMenu
{
    private const float HoldOff = 0.1f;

    /// <summary>Degrees a second.</summary>
    private const float SpinnerSpeed = -150;

    /// <summary>A press of the fire button that is still to be handled.</summary>
    public bool _fireButtonClicked;

    public SceneObject panelFireButtonObj = null!;

    /// <summary>Spinner in place of the fire button while that is locked.</summary>
    public Image fireRateImage = null!;

    public void handleFireButton()
    {
        if (!Main.fireRateIsOn)
            _fireButtonClicked = true;
        if (tutorialId == TUT_SCOPE_VIEW)
            Hide(inGameScopeCanvas.Object);
    }

    /// <summary>Turns a waiting press into a shot. Runs only while the scope is up.</summary>
    public void FireButtonUpdateAndDraw()
    {
        var match = multiplayerScriptRef;
        if (match.showFireFeedback)
        {
            match.showFireFeedbackTimer += Time.Delta;
            if (match.showFireFeedbackTimer > HoldOff)
            {
                match.showFireFeedback = false;
                match.showFireFeedbackTimer = 0;
            }
            return;
        }
        if (fromBinoToScope || Main.fireRateIsOn || !_fireButtonClicked)
            return;

        _fireButtonClicked = false;
        // The opponent would never hear of the shot.
        if (IsReconnecting)
            return;
        // One shot at most can wait for the last bullet to arrive; another would replace it.
        if (match.gunCapacity <= 0 || match.doubleTapStatus)
            return;

        Main.steadyPillTimeCounter = -1;
        Main.fireRateIsOn = true;
        Main.fireRateCounter = mainScriptRef.GetFireRate(Main.currentEquippedGunId);

        var sound = Guns.All[Main.currentEquippedGunId].Shot(match);
        sound.Object.Position = Eye.Object.Position - Vector3.UnitY;
        sound.Play();
        firefeedbackTimer = 0;
        match.showFireFeedback = true;
        match.storedBulletRay = Eye.RayThrough(AimPoint());
        match.fireButtonClicked = true;
        MultiPlayerCamera.instance.StartRecoil();
    }

    /// <summary>Where the marks for wind and distance meet, except where the scope corrects for them itself.</summary>
    private Vector2 AimPoint()
    {
        var aim = new Vector2(
            Eye.ToScreen(multiplayerScriptRef.windOffsetScopePos).X,
            Eye.ToScreen(multiplayerScriptRef.distanceOffsetScopePos).Y);
        var (gun, center) = (Main.currentEquippedGunId, World.Screen.Center);
        var scope = ScopeCorrection.ScopeOf(gun);
        return new Vector2(ScopeCorrection.OfWind(gun, scope) ? center.X : aim.X, ScopeCorrection.OfDistance(gun, scope) ? center.Y : aim.Y);
    }

    private void StepFireRate()
    {
        if (Main.opponentHealth <= 0 || !Main.fireRateIsOn)
            return;

        _fireButtonClicked = false;
        if (Main.tutorialOn)
            _zoomOutViewClicked = false;
        Main.fireRateCounter -= Time.Delta;
        var isOver = Main.fireRateCounter <= 0;
        if (isOver)
        {
            Main.fireRateIsOn = false;
            Main.fireRateCounter = 0;
        }
        if (Main.tutorialOn || multiplayerScriptRef.currentViewId != multiplayerScriptRef.SCOPE_VIEW)
            return;

        panelFireButtonObj.SetActive(isOver);
        fireRateImage.IsEnabled = !isOver;
        if (!isOver)
            Spin(fireRateImage, panelFireButtonObj);
    }

    private void Spin(Image spinner, SceneObject button)
    {
        spinner.Object.LocalPosition = button.LocalPosition;
        spinner.Object.LocalRotation *= Angles.FromEuler(new Vector3(0, 0, SpinnerSpeed * Time.Delta));
    }

    /// <summary>The player owns at least one of these upgrades of a gun's scope.</summary>
    private static bool OwnsScope(int gun, int from, int to)
    {
        for (var level = from; level <= to; level++)
        {
            if (Main.GunsOwnedData[gun, Main.SCOPE, level] == 1)
                return true;
        }
        return false;
    }
}
