using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// The widgets in the rows and columns of a page.
internal static partial class PageKit
{
    private const float LineHeight = 56;

    /// <summary>A row for texts, images and buttons beside each other.</summary>
    public static SceneObject Line(SceneObject column, float height = LineHeight, Anchor align = Anchor.Left)
    {
        var row = Ui.Row(column, name: "Line").Sized(800, height);
        row.Align = align;
        return row.Object;
    }

    /// <summary>A row that begins with a caption and leaves its end to a control.</summary>
    public static SceneObject Line(SceneObject column, string term, float height = 72)
    {
        var row = Line(column, height);
        row.Name = term;
        var rule = Ui.Rectangle(row, Theme.Line, "Rule");
        rule.Object.Rect!.IgnoresLayout = true;
        rule.Object.Rect.Stretch(default, new(1, 0), default, new(0, 1.5f));
        row.Get<HorizontalLayout>()!.Stretches = false;
        Label(row, "").Says(term).Grow();
        return row;
    }

    /// <summary>A column inside a column, as high as its content, for what is shown and hidden together.</summary>
    public static SceneObject Group(SceneObject column, string name)
    {
        var group = Ui.Column(column, 8, name).Sized(800, 100);
        group.FitsLength = true;
        return group.Object;
    }

    /// <summary>A square in a row that keeps its space when its content is hidden.</summary>
    public static SceneObject Place(SceneObject row, float size) => Ui.Box(row, "Place").Sized(size, size).Object;

    /// <summary>A spinner in the middle of a column, shown while something loads.</summary>
    public static SceneObject Waiting(SceneObject column, float size = 84)
    {
        var line = Line(column, size, Anchor.Center);
        Place(line, size).Add<Spinner>();
        return line;
    }

    /// <summary>One line of text, in a row as wide as it needs to be. It shrinks if there isn't room.</summary>
    public static Text Label(SceneObject parent, string text, float size = Theme.Body, Color? color = null, Anchor align = Anchor.Left) =>
        Ui.Label(parent, text, size, color, align).Sized(400, size * 1.5f).Hug();

    /// <summary>A label in the condensed face: headings, names and numbers.</summary>
    public static Text Heading(SceneObject parent, string text, float size = Theme.Heading, Color? color = null, Anchor align = Anchor.Left) =>
        Ui.Heading(parent, text, size, color, align).Sized(400, size * 1.4f).Hug();

    /// <summary>Text that takes as many lines as it needs.</summary>
    public static Text Paragraph(SceneObject column, string text, float size = Theme.Body, Color? color = null, Anchor align = Anchor.TopLeft)
    {
        var paragraph = Ui.Paragraph(column, text, size, color, align).Sized(700, size * 1.5f);
        paragraph.FitsHeight = true;
        return paragraph;
    }

    public static Image Picture(SceneObject parent, Sprite? sprite, float size, Color? tint = null) =>
        Ui.Picture(parent, sprite, tint).Sized(size, size);

    /// <summary>A gap in a row or column.</summary>
    public static void Space(SceneObject parent, float length) => Ui.Box(parent, "Space").Sized(length, length);

    /// <summary>A spacer that takes the room that is left, so that what follows lies at the end.</summary>
    public static void Spring(SceneObject parent) => Ui.Box(parent, "Spring").Grow();

    /// <summary>A button with a localised text and a click sound.</summary>
    public static Button Button(SceneObject parent, string term, Action onClick, ButtonLook look = ButtonLook.Secondary, Sprite? icon = null)
    {
        var button = Ui.Button(parent, " ", logicScript.Click, look, icon, term);
        button.Clicked += onClick;
        button.Label!.Says(term);
        return button;
    }

    /// <summary>A square button with an icon alone and a click sound.</summary>
    public static Button IconButton(SceneObject parent, Sprite icon, Action onClick, ButtonLook look = ButtonLook.Secondary, string name = "IconButton")
    {
        var button = Ui.IconButton(parent, icon, logicScript.Click, look, name);
        button.Clicked += onClick;
        return button;
    }

    /// <summary>A button with a price on it.</summary>
    public static PriceTag Price(
        SceneObject parent, string term, Sprite currency, string amount, Action onClick, ButtonLook look = ButtonLook.Primary)
    {
        var button = Button(parent, term, onClick, look);
        return button.Object.Add<PriceTag>(tag => tag.Build(button, currency, amount));
    }

    /// <summary>A row of tabs, one view open at a time; the first one is marked.</summary>
    public static Tabs Tabs(SceneObject column, params (string Term, Sprite? Icon, Action Open)[] tabs) =>
        Line(column, Theme.ButtonHeight).Add<Tabs>(strip => strip.Build(tabs));

    /// <summary>Cards of the same size, at least this wide, as many to a row as fit. They scroll when there are too many.</summary>
    public static SceneObject Cards(SceneObject column, float width, float height)
    {
        var view = Ui.Scroll(column, "Cards").Grow();
        var grid = view.Content!.Object.Add<GridLayout>();
        (grid.CellSize, grid.Spacing) = (new(width, height), new(Gap));
        (grid.FillsWidth, grid.FitsHeight) = (true, true);
        return grid.Object;
    }

    /// <summary>Cells of the same size, at least this wide, as many to a row as fit. The grid is as high as its rows.</summary>
    public static SceneObject Grid(SceneObject column, float width, float height)
    {
        var grid = Ui.Grid(column, width, height).Sized(800, height);
        (grid.FillsWidth, grid.FitsHeight) = (true, true);
        return grid.Object;
    }

    /// <summary>A column on a panel of its own. With <paramref name="onClick"/>, the whole card is a button.</summary>
    public static SceneObject Card(SceneObject cards, string name, Action? onClick = null)
    {
        var face = Ui.Panel(cards, name: name);
        face.Shadow = 0;
        if (onClick != null)
        {
            var button = face.Object.Add<Button>();
            (button.Face, button.HoverBorder, button.HoverWash) = (face, Theme.Accent, new Color(1, 1, 1, 0.04f));
            button.Clicked += logicScript.Click;
            button.Clicked += onClick;
        }
        return Ui.Column(face.Object, 8, "Content").Pad(24, 22).Object;
    }

    /// <summary>A light that sweeps over a face, again and again or only on request.</summary>
    /// <param name="pauses">Seconds between two sweeps; null if it sweeps only on request.</param>
    public static Shiner Light(SceneObject face, float width, float height, float seconds, (float Min, float Max)? pauses = null)
    {
        return Ray(face, width, height).Add<Shiner>(shiner =>
        {
            (shiner.startPos, shiner.endPos, shiner.shineTime) = (new(-width, 0, 0), new(width, 0, 0), seconds);
            shiner.shouldLoop = shiner.autoTrigger = pauses != null;
            (shiner.triggerTimeMin, shiner.triggerTimeMax) = pauses ?? default;
        });
    }

    /// <summary>A light that sweeps over a face on request.</summary>
    public static Shine Shine(SceneObject face, float width, float height, float seconds) => face.Add<Shine>(shine =>
    {
        (shine.mask, shine.shineTime) = (Ray(face, width, height), seconds);
        (shine.maskStartPosition, shine.maskEndPosition) = (new(-width, 0, 0), new(width, 0, 0));
    });

    /// <summary>The light starts beside the face, and is clipped to it.</summary>
    private static SceneObject Ray(SceneObject face, float width, float height)
    {
        var window = Ui.Box(face, "Light");
        window.IgnoresLayout = true;
        window.Object.Add<Mask>();
        return Ui.Picture(window.Object, MenuIcons.Light, name: "Ray").At(Anchor.Center, -width, 0, height * 8 / 7, height).Object;
    }

    /// <summary>Rows below each other that scroll when there are too many.</summary>
    public static SceneObject List(SceneObject column) => Ui.List(column).Grow().Content!.Object;

    /// <summary>A stat, such as a rifle's power: its name, its value and a bar, and what an upgrade would add.</summary>
    public static Stat Stat(SceneObject column, string term, float max = 100) =>
        Ui.Column(column, 2, term).Sized(400, 58).Object.Add<Stat>(stat => stat.Build(term, max));

    /// <summary>A ranking of players by place, with a column for each heading.</summary>
    public static Ranking Ranking(SceneObject column, params string[] headings) =>
        Ui.Column(column, 10, "Ranking").Grow().Object.Add<Ranking>(ranking => ranking.Build(headings));

    /// <summary>A countdown as text and, where the whole time is known, as a ring.</summary>
    public static Countdown Countdown(SceneObject line, float size = Theme.Body) =>
        Ui.Row(line, 10, "Countdown").Sized(200, size * 1.5f).Hug().Object.Add<Countdown>(countdown => countdown.Build(size));
}
