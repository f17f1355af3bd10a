using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// Health, rounds won and the direction of danger; the player on the left, the opponent on the right.
public static partial class Hud
{
    private const float BarWidth = 340, BarHeight = 16, BarFrame = 3;

    /// <summary>The rounds' circles are laid out large and shown small.</summary>
    private const float RoundsScale = 0.36f, RoundFrame = 6;

    private static void AddHealth(InGameMenu menu, Canvas canvas)
    {
        canvas.TakesPointer = false;
        menu.healthCanvas = canvas;
        menu.Health = canvas.Object.Add<CanvasGroup>();
        (menu.playerHealthBarObj, menu.playerHealthBarSlider, menu.playerHealthLoss, menu.playerWonRoundText, menu.PlayerRounds) =
            Side(canvas.Object, "Player", Anchor.TopLeft, Theme.Ink);
        (menu.enemyHealthBarObj, menu.opponentHealthBarSlider, menu.opponentHealthLoss, menu.opponentWonRoundText, menu.OpponentRounds) =
            Side(canvas.Object, "Opponent", Anchor.TopRight, Theme.Accent);

        // A dark rim around the white, like that of the bars.
        var circle = Ui.Rectangle(canvas.Object, Theme.Night.WithAlpha(0.85f), "Round");
        circle.CornerSize = 30;
        var ring = Ui.Rectangle(circle.Object, Theme.Night.WithAlpha(0.5f), "Ring").Fill(RoundFrame, RoundFrame, RoundFrame, RoundFrame);
        (ring.CornerSize, ring.Border, ring.BorderColor) = (30 - RoundFrame, 5, Theme.Ink.WithAlpha(0.8f));
        var won = Ui.Rectangle(circle.Object, Theme.Ink, "Won").Fill(RoundFrame, RoundFrame, RoundFrame, RoundFrame);
        won.CornerSize = 30 - RoundFrame;
        circle.Object.Add<Roundscript>(round => round.FillCircle = won.Object);
        circle.Object.SetActive(false);
        menu.RoundPrefab = circle.Object;
    }

    private static (SceneObject Bar, Slider Health, Image Loss, Text Won, GridLayout Rounds) Side(SceneObject page, string name, Anchor corner, Color color)
    {
        var isLeft = corner == Anchor.TopLeft;
        var away = isLeft ? 1 : -1;
        const float Width = BarWidth + 60;
        var place = Ui.Box(page, name).At(corner, away * Edge, -Edge + 8, Width, 60);
        if (Main.instance.isGloryModeOn)
            place.At(Anchor.Top, away * (Width - COrvikGloryModeUIManager.RankingWidth) * 0.5f, -COrvikGloryModeUIManager.Top, Width, 60);
        var side = place.Object;

        var track = Ui.Rectangle(side, Theme.Night.WithAlpha(0.85f), "Track").At(corner, 0, 0, BarWidth, BarHeight);
        track.CornerSize = BarHeight * 0.5f;
        track.Shadow = 10;
        track.ShadowColor = Color.Black.WithAlpha(0.35f);
        var loss = Filled(Theme.Bad, "Loss");
        var health = Filled(color, "Health");
        var slider = track.Object.Add<Slider>();
        slider.TakesFocus = false;
        slider.Max = 100;
        slider.Changed += value => health.FillAmount = value / 100;

        var won = Outlined(Ui.Heading(side, "0", 40, color, isLeft ? Anchor.Left : Anchor.Right, "RoundsWon"))
            .At(corner, away * (BarWidth + 16), 17, 44, 44);
        (won.Outline, won.OutlineColor) = (3, Theme.Night.WithAlpha(0.85f));
        var rounds = Ui.Grid(side, 60, 60, 0, "Rounds").At(corner, 0, -24, 0, 60);
        rounds.Object.LocalScale = new Vector3(RoundsScale, RoundsScale, 1);
        return (side, slider, loss, won, rounds);

        // Both bars run out towards the nearer edge of the window.
        Image Filled(Color tint, string part)
        {
            // The dark frame keeps a white bar visible against snow.
            var image = Ui.Rectangle(track.Object, tint, part).Fill(BarFrame, BarFrame, BarFrame, BarFrame);
            image.CornerSize = BarHeight * 0.5f - BarFrame;
            image.Fill = FillDirection.Horizontal;
            image.FillsBackwards = !isLeft;
            return image;
        }
    }

    private static void AddHurt(InGameMenu menu, Canvas canvas)
    {
        canvas.TakesPointer = false;
        menu.hurtCanvas = canvas;
        menu.hurtImage = Ui.Rectangle(canvas.Object, Color.White, "Pain");
        menu.hurtImage.Sprite = ScopeArt.Hurt;
    }

    private static void AddIntel(InGameMenu menu, Canvas canvas)
    {
        canvas.TakesPointer = false;
        menu.intelCanvas = canvas;
        var strip = Ui.Box(canvas.Object, "Strip").At(Anchor.Bottom, 0, 40, 460, 40).Object;
        strip.Add<CanvasGroup>();
        strip.Add<Animator>().Add(Fade("IntelSlider", 0.5f, 0, 1));
        menu.intelSlider = strip;
        var line = Ui.Rectangle(strip, Theme.Ink.WithAlpha(0.55f), "Line").At(Anchor.Center, 0, 0, 460, 3);
        line.CornerSize = 1.5f;
        line.Shadow = 8;

        menu.cloudSlider = Track("Opponent");
        var cloud = Ui.Rectangle(menu.cloudSlider.Object, Theme.Bad.WithAlpha(0.4f), "Cloud").Spot(Anchor.Left, 0, 0, 74, 18);
        cloud.CornerSize = 9;
        cloud.Shadow = 16;
        cloud.ShadowColor = Theme.Bad.WithAlpha(0.5f);
        cloud.Object.Add<CanvasGroup>();
        cloud.Object.Add<Animator>().Add(new AnimationClip("RadarCloudAnim", 1.6f, loops: true).Fade("", (0, 0.55f), (0.8f, 1), (1.6f, 0.55f)));
        menu.cloudSlider.Handle = cloud.Object.Rect;
        menu.radarCloudObj = cloud.Object;
        // Without the white border, colour-blind players lose it on brown ground.
        var dot = Ui.Rectangle(cloud.Object, Theme.Bad, "Dot").Spot(Anchor.Center, 0, 0, 16, 16);
        (dot.CornerSize, dot.Border, dot.BorderColor) = (8, 3, Theme.Ink);
        dot.Object.Add<Animator>().Add(new AnimationClip("RadarRedDotAnim", 0.8f, loops: true).Scale("", (0, 1), (0.4f, 1.35f), (0.8f, 1)));
        menu.radarRedDotObj = dot.Object;

        menu.pointerSlider = Track("Player");
        // The dark rim keeps it visible against snow.
        var pointer = Ui.Picture(menu.pointerSlider.Object, HudIcons.Pointer, Theme.Night.WithAlpha(0.85f), "Pointer").Spot(Anchor.Left, 0, -19, 28, 20);
        Ui.Picture(pointer.Object, HudIcons.Pointer, Theme.Ink, "Face").Spot(Anchor.Center, 0, 0, 20, 14);
        menu.pointerSlider.Handle = pointer.Object.Rect;
        canvas.IsEnabled = false;

        Slider Track(string name) => Ui.Box(strip, name).Object.Add<Slider>(slider => slider.TakesFocus = false);
    }
}
