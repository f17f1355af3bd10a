using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>A button in the lobby's bars: an icon or thumbnail, a name, a level, and marks for its state.</summary>
internal sealed class ItemButton
{
    private const float IconSize = 40;
    private const float PictureWidth = 200;

    /// <param name="picture">Stands above the name in its own colours, in place of an icon.</param>
    public ItemButton(SceneObject bar, string term, Sprite? icon, Action choose, Sprite? picture = null)
    {
        Button = Ui.Button(bar, "", logicScript.Click, name: term).Grow();
        Button.Clicked += choose;
        var face = Button.Object;
        Mark = Frame(face);
        Badge = Dot(face);

        var column = Ui.Column(face, 0, "Content").Pad(16, 14);
        column.Align = Anchor.Center;
        if (icon != null)
            Icon = Ui.Picture(column.Object, icon, Theme.Ink, "Icon").Sized(IconSize, IconSize);
        if (picture != null)
            Ui.Picture(column.Object, picture, name: "Picture").Sized(PictureWidth, PictureWidth * picture.Size.Y / picture.Size.X);
        Name = Ui.Heading(column.Object, "", 26, align: Anchor.Center).Says(term).Sized(100, 36);
        Button.Label = Name;
        // A thumbnail leaves no room for the level.
        Level = Ui.Label(column.Object, "", 20, Theme.Muted, Anchor.Center, name: "Level").Sized(100, 26);
        Level.Object.SetActive(picture == null);

        var clock = Ui.Box(face, "Running").At(Anchor.TopLeft, 12, -12, 30, 30).Object;
        clock.SetActive(false);
        Clock = Ui.Picture(clock, HudIcons.Waiting, Theme.Accent, "Clock").Object;
        Clock.Rect!.Pivot = new(0.5f);
        Clock.Add<Turning>();

        Lock = Ui.Picture(face, MenuIcons.Lock, Theme.Muted, "Lock").At(Anchor.TopRight, -12, -12, 30, 30).Object;
        Lock.SetActive(false);
    }

    public Button Button { get; }
    public Image? Icon { get; }
    public Text Name { get; }
    public Text Level { get; }

    /// <summary>The frame around the chosen item.</summary>
    public SceneObject Mark { get; }

    /// <summary>The red dot for something new.</summary>
    public SceneObject Badge { get; }

    /// <summary>Turns while an upgrade is under way; its parent is shown and hidden.</summary>
    public SceneObject Clock { get; }

    public SceneObject Lock { get; }

    /// <summary>A red dot at the corner of a button.</summary>
    public static SceneObject Dot(SceneObject face)
    {
        var dot = Ui.Rectangle(face, Theme.Bad, "New").At(Anchor.TopRight, 6, 6, 26, 26);
        (dot.CornerSize, dot.Shadow) = (13, 6);
        dot.Object.SetActive(false);
        return dot.Object;
    }

    private static SceneObject Frame(SceneObject face)
    {
        var frame = Ui.Rectangle(face, Theme.Accent.WithAlpha(0.1f), "Chosen");
        (frame.CornerSize, frame.Border, frame.BorderColor) = (Theme.CornerSize, 3, Theme.Accent);
        frame.Object.SetActive(false);
        return frame.Object;
    }

    private sealed class Turning : Behaviour
    {
        private const float DegreesPerSecond = 200;

        protected override void Frame() => Object.LocalEuler -= new Vector3(0, 0, DegreesPerSecond * Time.Delta);
    }
}

/// <summary>A button with a price in either currency.</summary>
internal sealed class PriceButton
{
    /// <param name="look">Only on the accent colour does the price need a background of its own.</param>
    public PriceButton(SceneObject parent, Action pay, ButtonLook look = ButtonLook.Primary)
    {
        Button = Ui.Button(parent, " ", pay, look, name: "Price");
        var content = Button.Label!.Object.Parent!;
        content.Rect!.Fill(16, 8, 8, 8);
        Button.Label.Grow();
        var chip = Ui.Rectangle(content, Theme.Night.WithAlpha(0.88f), "Price").Hug();
        chip.CornerSize = 4;
        chip.IsEnabled = look == ButtonLook.Primary;
        Tag = chip.Object;
        var row = Ui.Row(chip.Object, 8).Pad(14, 4).Object;
        Coins = PageKit.Picture(row, MenuIcons.Coins, 30).Object;
        Cash = PageKit.Picture(row, MenuIcons.Cash, 30).Object;
        Amount = PageKit.Heading(row, "", 28);
    }

    public Button Button { get; }

    /// <summary>The price with its icon and background.</summary>
    public SceneObject Tag { get; }

    public SceneObject Coins { get; }
    public SceneObject Cash { get; }
    public Text Amount { get; }
}
