using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// The buttons of binoculars and scope, each with its key: a pointer that aims can't press them.
public static partial class Hud
{
    private const float Large = 52, Small = 42;

    /// <summary>From the middle of a button to the window's edge: an opponent may stand anywhere, so they keep to the corner.</summary>
    private const float Corner = 44;

    /// <summary>Middles of the buttons from the lower right corner; the first place is for what matters most in a view.</summary>
    private const float FirstX = -Corner, SecondX = FirstX - 64, ThirdX = SecondX - 58, Height = Corner + 20;

    private static void AddControls(InGameMenu menu, SceneObject page)
    {
        menu.inGamePopupCanvas = page;

        // Binoculars.
        var scope = Control(page, "Scope", HudIcons.Scope, menu.handleScopeButton, FirstX, Large);
        Hint(scope, HudIcons.RightClick);
        AddHalo(scope, "ScopeButton_ForTutorial");
        menu.panelScopeButtonObj = scope;

        var thermal = Control(page, "Thermal", HudIcons.Thermal, menu.handleThermalButton, SecondX, Small);
        Hint(thermal, "E");
        menu.thermalButton = thermal;
        menu.totalThermalCountText = Count(thermal, InGameMenu.CountSize);
        menu.thermalSlider = AddCharge(thermal);

        var back = Control(page, "Back", HudIcons.Leave, menu.handleBackButton, 0, Small);
        back.Rect!.Spot(Anchor.BottomLeft, Corner, Height, Small, Small);
        Hint(back, "Esc");
        menu.panelBackButtonObj = back;

        // Scope.
        var fire = Control(page, "Fire", HudIcons.Fire, menu.handleFireButton, FirstX, Large);
        Hint(fire, HudIcons.LeftClick);
        AddHalo(fire, "FireButton_ForTutorial");
        menu.panelFireButtonObj = fire;

        var zoomOut = Control(page, "ZoomOut", HudIcons.Binoculars, menu.handleScopeOutButton, SecondX, Small);
        Hint(zoomOut, HudIcons.RightClick);
        menu.panelZoomOutButtonObj = zoomOut;

        AddPills(menu, page);
        menu.fireRateImage = Spinner("FireRate");
        menu.reloadImage = Spinner("Reload");

        Image Spinner(string name)
        {
            var spinner = Ui.Picture(page, HudIcons.Waiting, Theme.Accent, name).Spot(Anchor.BottomRight, FirstX, Height, Large, Large);
            spinner.IsEnabled = false;
            return spinner;
        }
    }

    private static void AddPills(InGameMenu menu, SceneObject page)
    {
        var pill = Control(page, "Pill", HudIcons.Pill, menu.handleSteadyPillButton, ThirdX, Small);
        Hint(pill, "Q");
        menu.steadyPillText = Count(pill, InGameMenu.CountSize);
        menu.panelSteadyPillButtonObj = pill;
        AddFades(pill, "SteadyPillFadeInAnim", "SteadyPillFadeOutAnim");

        var acting = Ui.Rectangle(page, Theme.Glass, "PillActing").Spot(Anchor.BottomRight, ThirdX, Height, Small, Small);
        acting.CornerSize = Small * 0.5f;
        acting.Border = 2;
        acting.BorderColor = Theme.Accent;
        menu.panelSteadyPillButtonObjHB = acting.Object;
        AddFades(acting.Object, "SteadyPillHBFadeInAnim", "SteadyPillHBFadeOutAnim");
        // The spark runs from x = -53 to 30, at heights of -37 to 16; scaled and moved, that fits inside the button.
        var trace = Ui.Box(acting.Object, "Trace").Spot(Anchor.Center, 4.3f, 3.7f, 0, 0).Object;
        trace.LocalScale = new Vector3(0.38f, 0.38f, 1);
        Ui.Picture(trace, HudIcons.Heartbeat, Theme.Accent.WithAlpha(0.4f), "Line").Spot(Anchor.Center, -11, -9, 90, 60);
        var spark = Ui.Rectangle(trace, Theme.Accent, "Spark").Spot(Anchor.Center, -53, 0, 10, 10);
        spark.CornerSize = 5;
        spark.Shadow = 14;
        spark.ShadowColor = Theme.Accent.WithAlpha(0.7f);
        menu.sparkObj = spark.Object;
        menu.steadyPillTextHB = Count(acting.Object, InGameMenu.CountSize);
    }

    private static SceneObject Control(SceneObject page, string name, Sprite icon, Action press, float x, float size)
    {
        var face = Ui.Rectangle(page, Theme.Glass, name).Spot(Anchor.BottomRight, x, Height, size, size);
        face.CornerSize = size * 0.5f;
        face.Border = 1.5f;
        face.BorderColor = Theme.Ink.WithAlpha(0.35f);
        var button = face.Object.Add<Button>();
        button.Face = face;
        button.TakesFocus = false;
        // The next component does the shrinking.
        button.PressScale = 1;
        face.Object.Add<ButtonScaleDown>();
        // On the way down: a trigger that waits for the finger to lift feels late.
        button.Pressed += press;
        var inset = size * 0.26f;
        Ui.Picture(face.Object, icon, Theme.Ink, "Icon").Fill(inset, inset, inset, inset);
        return face.Object;
    }

    private static void Hint(SceneObject button, Sprite sign) => Ui.Picture(Key(button, 24), sign, Theme.Ink, "Sign").Fill(0, 3, 0, 3);

    private static void Hint(SceneObject button, string key) =>
        Ui.Heading(Key(button, 16 + 8 * key.Length), key, 18, Theme.Ink, Anchor.Center, "Sign");

    /// <summary>Shows the key that presses the button, below it.</summary>
    private static SceneObject Key(SceneObject button, float width)
    {
        var key = Ui.Rectangle(button, Theme.Glass, "Key").Spot(Anchor.Bottom, 0, -16, width, 24);
        key.CornerSize = Theme.CornerSize;
        return key.Object;
    }

    private static Text Count(SceneObject button, float size) =>
        Outlined(Ui.Heading(button, "", size, Theme.Accent, Anchor.Center, "Count")).Spot(Anchor.TopRight, 0, 0, 40, 28);

    private static void AddFades(SceneObject item, string appear, string vanish)
    {
        item.Add<CanvasGroup>();
        item.Add<Animator>().Add(Fade(appear, 0.3f, 0, 1)).Add(Fade(vanish, 0.3f, 1, 0)).DefaultState = appear;
    }

    /// <summary>A ring around the button that runs out with the charge.</summary>
    private static Slider AddCharge(SceneObject button)
    {
        var ring = Ui.Picture(button, ScopeArt.AimRing, Theme.Accent, "Charge").Fill(-5, -5, -5, -5);
        ring.Fill = FillDirection.Radial;
        ring.FillsBackwards = true;
        ring.IsEnabled = false;
        var slider = new SceneObject("Used", button).Add<Slider>();
        slider.Changed += used =>
        {
            ring.IsEnabled = used > 0;
            ring.FillAmount = 1 - used;
        };
        return slider;
    }

    /// <summary>Draws the eye to a button while its animation runs.</summary>
    private static void AddHalo(SceneObject button, string state)
    {
        Ui.Picture(button, ScopeArt.AimRing, Theme.Accent.WithAlpha(0), "Halo").Fill(-8, -8, -8, -8);
        button.Add<Animator>()
            .Add(new AnimationClip("Rest", 0.01f).Fade("Halo", (0, 0)))
            .Add(new AnimationClip(state, 1.2f, loops: true).Fade("Halo", (0, 0.9f), (1.1f, 0), (1.2f, 0)).Scale("Halo", (0, 0.9f), (1.1f, 1.5f), (1.2f, 1.5f)))
            .DefaultState = "Rest";
    }
}
