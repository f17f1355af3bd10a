using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// The first view of the game: the player's soldier above the desert, beside the question for the name or the daily bonus.
public sealed partial class logicScript
{
    /// <summary>The camera sways this far, by so many radians a second.</summary>
    private const float WelcomeSway = 0.0045f, WelcomeSwaySpeed = 2.5f;

    /// <summary>The field of view at first, in degrees, and how fast it narrows to the lobby's.</summary>
    private const float WideWelcome = 62, WelcomeSpeed = 0.5f;

    /// <summary>Where the soldier stands, as a share of the window's width: his rifle ends before the dialog begins.</summary>
    private const float WelcomeShare = 0.21f;

    private static readonly Vector3 WelcomePlace = new(0.71f, 1, 1.89f);
    private static readonly Vector3 WelcomeTurn = new(0, 363, 0);
    private static readonly Vector3 WelcomeStance = new(0, 137, 0);

    private float _welcomeSeconds;

    /// <summary>The lobby hasn't opened yet in this run.</summary>
    internal bool IsWelcome => menuState < MENU_STATE_PLAYMENU;

    private void BeginWelcome()
    {
        if (!IsWelcome || _welcomeSeconds > 0)
            return;
        Face(WelcomeStance, atOnce: true);
        Pose("dressed", 0, 1);
        standShadow.SetActive(true);
        crouchShadow.SetActive(false);
        // Half of it would stick out from under the dialog.
        bulletObj.Object.Parent!.SetActive(false);
        eye.Get<Camera>()!.FieldOfView = FitField(WideWelcome);
        StepWelcome();
    }

    private void StepWelcome()
    {
        if (!nameEntryCanvas.IsActive && !showDailyBonus.IsActive)
            return;
        _welcomeSeconds += Time.Delta;
        var phase = _welcomeSeconds * WelcomeSwaySpeed;
        PlaceCamera(WelcomePlace + WelcomeSway * new Vector3(MathF.Cos(phase), MathF.Sin(phase), 0));
        eye.LocalEuler = camRotUpg = WelcomeTurn;

        var camera = eye.Get<Camera>()!;
        if (loadingCanvas.Alpha < 1)
            camera.FieldOfView = Glide(camera.FieldOfView, FitField(LobbyViews.Field), WelcomeSpeed, Time.Delta);
        var soldier = eye.ToLocal(soldierObj.Position);
        var slope = MathF.Tan(camera.FieldOfView * Angles.ToRadians / 2) * World.Screen.Aspect;
        var share = WelcomeShare * MathF.Min(World.Screen.Aspect / LobbyViews.Wide, 1);
        camera.LensShift = 2 * share - 1 - soldier.X / (soldier.Z * slope);
    }
}
