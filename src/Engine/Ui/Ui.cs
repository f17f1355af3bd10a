using System.Numerics;

namespace Vostrel.Engine;

/// <summary>
/// Builds pages in the house style. Until it is placed, a part fills its parent or, if it has a usual size as a button does,
/// lies in the middle. Example: <c>Ui.Button(page, "Play", Start).At(Anchor.Bottom, 0, 80, 420, 84)</c>.
/// </summary>
public static partial class Ui
{
    /// <summary>True while the pointer belongs to the interface, and not to the game behind it.</summary>
    public static bool IsPointerOverWidget => World.Current.Interface.IsPointerOverWidget;

    /// <summary>A canvas over the whole window; its object is where pages go.</summary>
    public static Canvas Canvas(string name, int order = 0, SceneObject? parent = null)
    {
        var item = new SceneObject(name, parent);
        item.Add<UiRect>().Fill();
        return item.Add<Canvas>(canvas => canvas.Order = order);
    }

    /// <summary>An empty rectangle to hold others.</summary>
    public static UiRect Box(SceneObject parent, string name = "Box") => new SceneObject(name, parent).Add<UiRect>().Fill();

    /// <summary>A surface with a fine border and a soft shadow. Clicks do not pass through it.</summary>
    public static Image Panel(SceneObject parent, Color? color = null, string name = "Panel")
    {
        var panel = Rectangle(parent, color ?? Theme.Surface, name);
        panel.CornerSize = Theme.CornerSize;
        panel.Border = 1.5f;
        panel.BorderColor = Theme.Line;
        panel.Shadow = 28;
        panel.ShadowDrop = 8;
        panel.TakesPointer = true;
        return panel;
    }

    /// <summary>Darkens what lies behind a dialog and keeps the pointer from it.</summary>
    public static Image Backdrop(SceneObject parent, float strength = 0.72f)
    {
        var cover = Rectangle(parent, Theme.Night.WithAlpha(strength), "Backdrop");
        cover.TakesPointer = true;
        return cover;
    }

    /// <summary>A plain rectangle of colour.</summary>
    public static Image Rectangle(SceneObject parent, Color color, string name = "Rectangle")
    {
        var image = Box(parent, name).Object.Add<Image>();
        image.Color = color;
        return image;
    }

    public static Image Picture(SceneObject parent, Sprite? sprite, Color? tint = null, string name = "Picture")
    {
        var image = Rectangle(parent, tint ?? Color.White, name);
        image.Sprite = sprite;
        image.PreservesAspect = true;
        return image;
    }

    public static Text Label(
        SceneObject parent, string text, float size = Theme.Body, Color? color = null, Anchor align = Anchor.Left,
        FontFace face = FontFace.Sans, string name = "Label")
    {
        var label = Box(parent, name).Object.Add<Text>();
        label.Value = text;
        label.Size = size;
        label.MinSize = size * 0.6f;
        label.Color = color ?? Theme.Ink;
        label.Align = align;
        label.Face = face;
        return label;
    }

    /// <summary>A label in the condensed display face.</summary>
    public static Text Heading(
        SceneObject parent, string text, float size = Theme.Heading, Color? color = null, Anchor align = Anchor.Left, string name = "Heading")
    {
        var heading = Label(parent, text, size, color, align, FontFace.Display, name);
        heading.LetterSpacing = 0.02f;
        return heading;
    }

    /// <summary>Text that breaks into lines, starting at the top.</summary>
    public static Text Paragraph(SceneObject parent, string text, float size = Theme.Body, Color? color = null, Anchor align = Anchor.TopLeft)
    {
        var label = Label(parent, text, size, color ?? Theme.Muted, align, name: "Paragraph");
        label.Wraps = true;
        return label;
    }

    /// <summary>A bar that fills from the left: health, progress, statistics.</summary>
    /// <returns>The filled part; set its <see cref="Image.FillAmount"/>.</returns>
    public static Image Bar(SceneObject parent, float amount = 1, Color? color = null, string name = "Bar")
    {
        var track = Rectangle(parent, Theme.Sunken, name);
        track.CornerSize = 3;
        var fill = Rectangle(track.Object, color ?? Theme.Accent, "Fill");
        fill.CornerSize = 3;
        fill.Fill = FillDirection.Horizontal;
        fill.FillAmount = amount;
        return fill;
    }

    public static VerticalLayout Column(SceneObject parent, float spacing = Theme.Space, string name = "Column")
    {
        var column = Box(parent, name).Object.Add<VerticalLayout>();
        column.Spacing = spacing;
        column.Stretches = true;
        return column;
    }

    public static HorizontalLayout Row(SceneObject parent, float spacing = Theme.Space, string name = "Row")
    {
        var row = Box(parent, name).Object.Add<HorizontalLayout>();
        row.Spacing = spacing;
        row.Stretches = true;
        return row;
    }

    public static GridLayout Grid(SceneObject parent, float cellWidth, float cellHeight, float spacing = Theme.Space, string name = "Grid")
    {
        var grid = Box(parent, name).Object.Add<GridLayout>();
        grid.CellSize = new Vector2(cellWidth, cellHeight);
        grid.Spacing = new Vector2(spacing);
        return grid;
    }

    /// <summary>Anchors a part's corner, edge or centre to the same point of its parent, y up.</summary>
    public static T At<T>(this T part, Anchor anchor, float x, float y, float width, float height) where T : Component
    {
        Placed(part).At(anchor, x, y, width, height);
        return part;
    }

    /// <summary>Fills the parent but for these margins.</summary>
    public static T Fill<T>(this T part, float left = 0, float bottom = 0, float right = 0, float top = 0) where T : Component
    {
        Placed(part).Fill(left, bottom, right, top);
        return part;
    }

    /// <summary>Gives the size alone, for parts that a layout places.</summary>
    public static T Sized<T>(this T part, float width, float height) where T : Component =>
        part.At(Anchor.TopLeft, 0, 0, width, height);

    /// <summary>Takes up the free space in a row or column.</summary>
    public static T Grow<T>(this T part, float share = 1) where T : Component
    {
        Placed(part).Share = share;
        return part;
    }

    /// <summary>In a row, makes it as wide as its content; it shrinks where there is too little room.</summary>
    public static T Hug<T>(this T part, bool hugs = true) where T : Component
    {
        Placed(part).Hugs = hugs;
        return part;
    }

    /// <summary>Sets the padding: one value for left and right, one for top and bottom.</summary>
    public static T Pad<T>(this T layout, float across, float along) where T : Layout
    {
        layout.Padding = new Vector4(across, along, across, along);
        return layout;
    }

    private static UiRect Placed(Component part) =>
        part.Object.Rect ?? throw new InvalidOperationException($"\"{part.Object.Name}\" is not part of the interface: it has no UiRect.");
}
