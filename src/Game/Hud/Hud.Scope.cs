using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// The scope: its reticle with the marks in the world, and its tube over the window.
public static partial class Hud
{
    private static readonly Vector3 QuadPlace = new(0, 0, 8);

    /// <summary>The marks lie in front of the reticle, so that they are drawn after it.</summary>
    private const float MarksDepth = -0.02f;

    private static readonly Texture Crosshair = CreateCrosshair(0.03f), CrosshairOutline = CreateCrosshair(0.08f);

    private static void AddScopeQuad(InGameMenu menu, MultiplayerScript match, Camera eye)
    {
        var quad = new SceneObject("ScopeQuad", eye.Object, active: false) { LocalPosition = QuadPlace };
        AddQuad(eye, quad, 1, 1, new Material("reticle") { Shading = Shading.Transparent }, Reticles.Parts);
        match.scopeQuadObj = quad;

        menu._quadPt0 = Mark("0");
        menu._quadPt5 = Mark("5");
        menu._quadPt10 = Mark("10");
        menu._quadPt15 = Mark("15");
        menu._quadPt20 = Mark("20");
        menu._quadPt_5 = Mark("-5");
        menu._quadPt_10 = Mark("-10");
        menu._quadPt_15 = Mark("-15");
        menu._quadPt_20 = Mark("-20");
        menu._quadPt200 = Mark("200");
        menu._quadPt250 = Mark("250");
        menu._quadPt300 = Mark("300", Reticles.HeightOf(300));

        var line = new Material("aim line") { Shading = Shading.Transparent, Color = Theme.Accent };
        menu.windTutorialHorizontalLine = Mark("DistanceLine");
        AddQuad(eye, menu.windTutorialHorizontalLine, 0.9f, 0.002f, line);
        menu.windTutorialVerticalLine = Mark("WindLine");
        AddQuad(eye, menu.windTutorialVerticalLine, 0.002f, 0.9f, line);
        // Invisible: a copy on the window is shown instead, which stays sharp.
        menu.windTutorialCrossHair = Mark("Cross");
        menu.windTutorialCrossHairWhite = Mark("WhiteCross");
        AddQuad(eye, menu.windTutorialCrossHairWhite, 0.06f, 0.06f, new Material("white cross") { Shading = Shading.Transparent, Texture = Crosshair });
        var rim = new SceneObject("Rim", menu.windTutorialCrossHairWhite) { LocalPosition = new Vector3(0, 0, -MarksDepth * 0.5f) };
        AddQuad(eye, rim, 0.06f, 0.06f, new Material("cross rim") { Shading = Shading.Transparent, Texture = CrosshairOutline, Color = Theme.Glass });

        SceneObject Mark(string name, float y = 0) => new(name, quad) { LocalPosition = new Vector3(0, y, MarksDepth) };
    }

    /// <param name="width">Of its lines.</param>
    private static Texture CreateCrosshair(float width) => new("cross", 256, 256, () =>
    {
        var picture = new LineTexture(256);
        picture.Ring(0, 0, 0.3f, width);
        picture.Line(-0.44f, 0, -0.14f, 0, width);
        picture.Line(0.14f, 0, 0.44f, 0, width);
        picture.Line(0, -0.44f, 0, -0.14f, width);
        picture.Line(0, 0.14f, 0, 0.44f, width);
        picture.Dot(0, 0, width + 0.02f);
        return picture.ToAlpha();
    })
    { Repeats = false, IsAlphaOnly = true };

    /// <summary>A quad that faces the camera.</summary>
    /// <param name="parts">Rectangles that make up the quad, measured from its middle: left, bottom, right and top. Without any it is whole.</param>
    private static void AddQuad(Camera eye, SceneObject item, float width, float height, Material material, params Vector4[] parts)
    {
        if (parts.Length == 0)
            parts = [new(-0.5f, -0.5f, 0.5f, 0.5f)];
        Vector2[] corners = [.. parts.SelectMany(part => new Vector2[] { new(part.X, part.W), new(part.Z, part.W), new(part.Z, part.Y), new(part.X, part.Y) })];
        item.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = new Mesh
            {
                Name = item.Name,
                Vertices = [.. corners.Select(corner => new Vector3(corner.X * width, corner.Y * height, 0))],
                Normals = [.. corners.Select(_ => -Vector3.UnitZ)],
                Uvs = [.. corners.Select(corner => new Vector2(0.5f + corner.X, 0.5f - corner.Y))],
                Indices = [.. parts.SelectMany((_, part) => new[] { 0, 1, 2, 0, 2, 3 }.Select(corner => part * 4 + corner))],
            };
            renderer.Materials = [material];
            renderer.CastsShadow = false;
            renderer.Carrier = eye;
        });
    }

    private static void AddTube(InGameMenu menu, MultiPlayerCamera eye, Canvas canvas)
    {
        canvas.TakesPointer = false;
        var page = canvas.Object;
        menu.hurtLens = Lens(Ui.Picture(page, ScopeArt.HurtLens, name: "Pain"));
        menu.hurtLens.IsEnabled = false;
        menu.inGameScope = Tube("Tube");
        var tube = menu.inGameScope.Object;
        page.Add<ScopeRim>(rim => (rim.Tube, rim.Leaving) = (tube, Tube("Leaving").Object));
        tube.Add<SceneViewport>();
        // The camera turns them with the zoom.
        eye.ScopeCircle1 = Ui.Picture(tube, ScopeArt.OuterRing, Theme.Muted.WithAlpha(0.45f), "Ring1").Object.Rect;
        eye.ScopeCircle2 = Ui.Picture(tube, ScopeArt.InnerRing, Theme.Ink.WithAlpha(0.35f), "Ring2").Object.Rect;

        menu.scopeUpgradesCanvas = Ui.Box(page, "ScopeUpgrades").Object;
        menu.scopeUpgradesCanvas.Add<CanvasGroup>();
        menu.scopeUpgradesCanvas.Add<Animator>()
            .Add(Fade("ScopeUpgradeSetOff", 0.01f, 0, 0))
            .Add(Fade("ScopeUpgradeSetActive", 0.4f, 0, 1));
        menu.scopeUpgradeImage1 = Light(0);
        menu.scopeUpgradeImage2 = Light(1);
        menu.scopeUpgradeImage3 = Light(2);
        menu.scopeUpgradeImage4 = Light(3);

        // Outside the glass, in the corner that the round scope leaves free in every window.
        var reading = Ui.Box(page, "WindDistance").Spot(Anchor.Bottom, -540, 92, 320, 104);
        menu.windDistanceAnimObj = reading.Object;
        (menu.distanceText, menu.distancePlate) = Reading("Distance", 28);
        (menu.windText, menu.windPlate) = Reading("Wind", -28);
        menu.windArrow = Ui.Picture(menu.windPlate.Object, ScopeArt.WindArrow, Theme.Accent, "Way").Spot(Anchor.Right, -30, 0, 44, 28);

        menu.newWindTutorial_CrossHair = Ui.Picture(page, ScopeArt.AimMark, Theme.Accent, "AimMark").Spot(Anchor.Center, 0, 0, 64, 64).Object;
        menu.newWindTutorial_CrossHair.SetActive(false);

        Image Tube(string name)
        {
            // Enough for three monitors side by side.
            const float Sides = 4000;
            var picture = Lens(Ui.Picture(page, ScopeArt.Tube, name: name));
            Ui.Rectangle(picture.Object, ScopeArt.Dark, "Left").Object.Rect!.Stretch(Vector2.Zero, Vector2.UnitY, new Vector2(-Sides, 0), new Vector2(1, 0));
            Ui.Rectangle(picture.Object, ScopeArt.Dark, "Right").Object.Rect!.Stretch(Vector2.UnitX, Vector2.One, new Vector2(-1, 0), new Vector2(Sides, 0));
            return picture;
        }

        // As high as the window, like the reticle; the sides beyond it are dark.
        static Image Lens(Image picture)
        {
            picture.Object.Rect!.Stretch(new Vector2(0.5f, 0), new Vector2(0.5f, 1), new Vector2(-540, 0), new Vector2(540, 0));
            picture.Object.Add<AspectFitter>(fitter => fitter.Mode = AspectMode.HeightDecides);
            return picture;
        }

        Image Light(int index)
        {
            var light = Ui.Rectangle(menu.scopeUpgradesCanvas, Theme.Accent, $"Light{index + 1}")
                .Spot(Anchor.BottomRight, FirstX - 18 + index * 12, Height + 44, 8, 3);
            light.CornerSize = 2;
            light.Object.SetActive(false);
            return light;
        }

        (Text, Image) Reading(string name, float y)
        {
            var plate = Ui.Rectangle(reading.Object, Theme.Surface.WithAlpha(0.8f), name).Spot(Anchor.Center, 0, y, 320, 48);
            plate.CornerSize = Theme.CornerSize;
            return (Ui.Heading(plate.Object, "", 32, align: Anchor.Left, name: "Text").Fill(18, 0, 60), plate);
        }
    }

    private static void AddSight(InGameMenu menu, Canvas canvas)
    {
        canvas.TakesPointer = false;
        menu.crossHairRI = Ui.Picture(canvas.Object, ScopeArt.Crosshair, name: "Crosshair").Spot(Anchor.Center, 0, 0, 400, 400);
        menu.crossHairRI.Object.SetActive(false);
        menu.AimCircle = [Ring(72, 0.95f), Ring(52, 0.55f)];
        (menu.leftLimit, menu.rightLimit) = (Limit(Anchor.Left, Corner), Limit(Anchor.Right, -Corner));

        Image Ring(float size, float strength)
        {
            var ring = Ui.Picture(canvas.Object, ScopeArt.AimRing, Theme.Accent.WithAlpha(strength), "AimCircle").Spot(Anchor.BottomLeft, 0, 0, size, size);
            ring.Fill = FillDirection.Radial;
            ring.FillAmount = 0;
            ring.Object.SetActive(false);
            return ring;
        }

        Animator Limit(Anchor side, float x)
        {
            var plate = Ui.Rectangle(canvas.Object, Theme.Glass, "Limit").Spot(side, x, 0, Large, Large);
            plate.CornerSize = Large * 0.5f;
            Ui.Picture(plate.Object, MenuIcons.Lock, Theme.Accent, "Lock").Spot(Anchor.Center, 0, 0, 30, 30);
            plate.Object.Add<CanvasGroup>(group => group.Alpha = 0);
            return plate.Object.Add<Animator>(animator => animator.Add(new AnimationClip(InGameMenu.LimitReached, 0.8f).Fade("", (0, 1), (0.4f, 1), (0.8f, 0))));
        }
    }
}
