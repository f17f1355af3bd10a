using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// The silhouettes of both soldiers with their hit areas, and the bar above them that announces a round.
public static partial class Hud
{
    private const float BodyWidth = 92, BodyTop = -Edge - 62;

    private static void AddHits(InGameMenu menu, Canvas canvas)
    {
        canvas.TakesPointer = false;
        AddTopBar(menu, canvas.Object);

        var bodies = Ui.Box(canvas.Object, "Silhouettes").Object;
        menu.silhouttesObj = bodies;
        (menu.playerSlihouetteObj, menu.playerSilFill) = AddBody(bodies, "PlayerBody", Anchor.TopLeft);
        (menu.enemySlihouetteObj, menu.enemySilFill) = AddBody(bodies, "OpponentBody", Anchor.TopRight);
        AddAreas(menu, bodies);
        (menu.playerSilTooltipObj, menu.playerSilTooltipVal, menu.playerSilHitAreaText) = AddNotes(bodies, menu.playerSlihouetteObj, Anchor.TopLeft);
        (menu.enemySilTooltipObj, menu.enemySilTooltipVal, menu.enemySilHitAreaText) = AddNotes(bodies, menu.enemySlihouetteObj, Anchor.TopRight);
    }

    private static (SceneObject, Image Damage) AddBody(SceneObject bodies, string name, Anchor corner)
    {
        var body = Ui.Picture(bodies, BodyShape.Whole, Theme.Night.WithAlpha(0.8f), name);
        PlaceBody(body.Object.Rect!, corner);
        Ui.Picture(body.Object, BodyShape.Whole, Theme.Ink.WithAlpha(0.5f), "Body");
        // Grey, since colour would be taken for the places that were hit.
        var damage = Ui.Picture(body.Object, BodyShape.Whole, Theme.Night.WithAlpha(0.65f), "Damage");
        damage.Fill = FillDirection.Vertical;
        return (body.Object, damage);
    }

    /// <summary>What was hit and what health is left, beside the body towards the middle of the window.</summary>
    private static (SceneObject, Text Health, Text Area) AddNotes(SceneObject bodies, SceneObject body, Anchor corner)
    {
        var isLeft = corner == Anchor.TopLeft;
        var away = isLeft ? 1 : -1;
        var align = isLeft ? Anchor.Left : Anchor.Right;
        var area = Outlined(Ui.Heading(body, "", 56, Theme.Accent, align, "Area")).At(corner, away * (BodyWidth + 14), 0, 290, 60);
        area.MinSize = Theme.Body;
        var note = Ui.Box(bodies, body.Name + "Health").Spot(corner, away * (Edge + BodyWidth + 74), BodyTop - 84, 120, 40);
        var health = Outlined(Ui.Heading(note.Object, "", Theme.Large, Theme.Ink, align, "Left"));
        return (note.Object, health, area);
    }

    private static void PlaceBody(UiRect rect, Anchor corner) => rect.At(
        corner, corner == Anchor.TopLeft ? Edge : -Edge, BodyTop, BodyWidth, BodyWidth * BodyShape.Size.Y / BodyShape.Size.X);

    private static void AddAreas(InGameMenu menu, SceneObject bodies)
    {
        menu.hitareaObj = Ui.Box(bodies, "HitAreas").Object;
        var player = Ui.Box(menu.hitareaObj, "Player");
        PlaceBody(player, Anchor.TopLeft);
        var opponent = Ui.Box(menu.hitareaObj, "Opponent");
        PlaceBody(opponent, Anchor.TopRight);

        (menu.phitarea_head, menu.ehitarea_head) = Area("Head");
        (menu.phitarea_torso, menu.ehitarea_torso) = Area("Torso");
        (menu.phitarea_Pelvis, menu.ehitarea_Pelvis) = Area("Pelvis");
        (menu.phitarea_Lf_Chest, menu.ehitarea_Lf_Chest) = Area("Lf_Chest");
        (menu.phitarea_Rt_Chest, menu.ehitarea_Rt_Chest) = Area("Rt_Chest");
        (menu.phitarea_Lf_Thighs, menu.ehitarea_Lf_Thighs) = Area("Lf_Thighs");
        (menu.phitarea_Rt_Thighs, menu.ehitarea_Rt_Thighs) = Area("Rt_Thighs");
        (menu.phitarea_Lf_Shin, menu.ehitarea_Lf_Shin) = Area("Lf_Shin");
        (menu.phitarea_Rt_Shin, menu.ehitarea_Rt_Shin) = Area("Rt_Shin");
        (menu.phitarea_Lf_Shoe, menu.ehitarea_Lf_Shoe) = Area("Lf_Shoe");
        (menu.phitarea_Rt_Shoe, menu.ehitarea_Rt_Shoe) = Area("Rt_Shoe");
        (menu.phitarea_Lf_Shoulder, menu.ehitarea_Lf_Shoulder) = Area("Lf_Shoulder");
        (menu.phitarea_Rt_Shoulder, menu.ehitarea_Rt_Shoulder) = Area("Rt_Shoulder");
        (menu.phitarea_Lf_Forarm, menu.ehitarea_Lf_Forarm) = Area("Lf_Forarm");
        (menu.phitarea_Rt_Forarm, menu.ehitarea_Rt_Forarm) = Area("Rt_Forarm");
        (menu.phitarea_Lf_Wrist, menu.ehitarea_Lf_Wrist) = Area("Lf_Wrist");
        (menu.phitarea_Rt_Wrist, menu.ehitarea_Rt_Wrist) = Area("Rt_Wrist");

        (SceneObject, SceneObject) Area(string name) => (Lit(player.Object, name), Lit(opponent.Object, name));

        static SceneObject Lit(SceneObject body, string name)
        {
            var area = Ui.Picture(body, BodyShape.HitAreas[name], name: name).Object;
            // Grows around itself, not around the body's middle.
            area.Rect!.Pivot = BodyShape.Pieces[name].Middle;
            area.Rect.Fill();
            area.SetActive(false);
            return area;
        }
    }

    private static void AddTopBar(InGameMenu menu, SceneObject page)
    {
        var bar = Ui.Box(page, "TopBar").At(Anchor.Top, 0, 0, 900, 150);
        menu.ingameTopBarObj = bar.Object;
        menu.topBarSlide = Ui.Box(bar.Object, "Slide");
        var slide = menu.topBarSlide.Object;
        menu.topbarroundText = Ui.Heading(slide, "", 56, Theme.Ink, Anchor.Center, "Round").At(Anchor.Top, 0, -26, 320, 64);
        (menu.playerTopBarName, menu.enemyTopBarName) = (Name("Player", -1, Theme.Ink), Name("Opponent", 1, Theme.Accent));
        // A stronger outline than elsewhere: there may be snow behind the white letters.
        foreach (var text in (ReadOnlySpan<Text>)[menu.topbarroundText, menu.playerTopBarName, menu.enemyTopBarName])
            (text.Outline, text.OutlineColor) = (3, Theme.Night.WithAlpha(0.85f));

        // The line below a name has the colour of that side's health bar.
        Text Name(string name, int side, Color color)
        {
            var line = Ui.Rectangle(slide, color, $"{name}Line").At(Anchor.Top, side * 207, -92, 64, 4);
            (line.CornerSize, line.Shadow, line.ShadowColor) = (2, 6, Theme.Night.WithAlpha(0.8f));
            var align = side < 0 ? Anchor.Right : Anchor.Left;
            return Ui.Heading(slide, "", Theme.Large, align: align, name: name).At(Anchor.Top, side * 310, -42, 270, 40);
        }
    }
}
