using System.Numerics;

namespace Vostrel.Engine;

// The widgets, put together from their parts.
public static partial class Ui
{
    public static Button Button(
        SceneObject parent, string text, Action? onClick = null, ButtonLook look = ButtonLook.Secondary, Sprite? icon = null, string? name = null)
    {
        var face = Rectangle(parent, Color.White, name ?? (text.Length > 0 ? text : "Button"));
        face.CornerSize = Theme.CornerSize;
        face.TakesPointer = true;
        var button = face.Object.Add<Button>();
        button.Face = face;
        Paint(button, face, look);
        if (onClick != null)
            button.Clicked += onClick;

        var ink = InkOn(look);
        if (text.Length == 0 && icon != null)
        {
            Picture(face.Object, icon, ink, "Icon").Fill(14, 14, 14, 14);
        }
        else if (text.Length > 0)
        {
            // The label's height follows the button's, and the letters shrink with it.
            var content = Row(face.Object, 14, "Content");
            content.Align = Anchor.Center;
            content.Object.Rect!.Stretch(new Vector2(0, 0.25f), new Vector2(1, 0.75f), new Vector2(20, 0), new Vector2(-20, 0));
            if (icon != null)
                Picture(content.Object, icon, ink, "Icon").Sized(36, 36);
            button.Label = Label(content.Object, text, 30, ink, Anchor.Center, FontFace.Display).Hug();
            button.Label.LetterSpacing = 0.035f;
            button.Label.MinSize = 16;
        }
        return button.At(Anchor.Center, 0, 0, text.Length > 0 ? 320 : Theme.ButtonHeight, Theme.ButtonHeight);
    }

    /// <summary>A square button with only an icon.</summary>
    public static Button IconButton(SceneObject parent, Sprite icon, Action? onClick = null, ButtonLook look = ButtonLook.Secondary, string name = "IconButton") =>
        Button(parent, "", onClick, look, icon, name);

    /// <summary>A transparent button over its parent; it lights up under the pointer.</summary>
    public static Button Hotspot(SceneObject parent, Action? onClick = null, string name = "Hotspot")
    {
        var face = Rectangle(parent, Color.Clear, name);
        face.CornerSize = Theme.CornerSize;
        var button = face.Object.Add<Button>();
        button.Face = face;
        if (onClick != null)
            button.Clicked += onClick;
        return button;
    }

    public static Slider Slider(SceneObject parent, float value = 0, Action<float>? onChange = null, float min = 0, float max = 1, string name = "Slider")
    {
        var area = Box(parent, name);
        var slider = area.Object.Add<Slider>();
        slider.PressScale = 1;
        slider.Min = min;
        slider.Max = max;
        slider.Value = value;
        var track = Rectangle(area.Object, Theme.Sunken, "Track");
        track.CornerSize = 5;
        track.Border = 1.5f;
        track.BorderColor = Theme.Line;
        track.Object.Rect!.Stretch(new Vector2(0, 0.5f), new Vector2(1, 0.5f), new Vector2(0, -5), new Vector2(0, 5));
        var bar = Rectangle(track.Object, Theme.Accent, "Bar");
        bar.CornerSize = 5;
        slider.Bar = bar.Object.Rect;
        var handle = Rectangle(area.Object, Theme.Ink, "Handle").At(Anchor.Left, 0, 0, 18, 36);
        handle.Object.Rect!.Pivot = new Vector2(0.5f);
        handle.CornerSize = 4;
        handle.Shadow = 8;
        slider.Handle = handle.Object.Rect;
        slider.Face = handle;
        slider.HoverWash = Theme.Accent;
        slider.PressWash = Theme.Accent;
        if (onChange != null)
            slider.Changed += onChange;
        return slider.At(Anchor.Center, 0, 0, 360, 48);
    }

    /// <summary>An on/off switch: a slider whose value only its listeners change.</summary>
    public static Slider Switch(SceneObject parent, bool isOn, Action? onClick = null, string name = "Switch")
    {
        var face = Rectangle(parent, Theme.Sunken, name);
        face.CornerSize = 24;
        face.Border = 1.5f;
        face.BorderColor = Theme.Line;
        var slider = face.Object.Add<Slider>();
        slider.Face = face;
        slider.MovesOnClick = false;
        slider.IsWhole = true;
        slider.OnColor = Theme.Accent;
        slider.Value = isOn ? 1 : 0;
        var way = Box(face.Object, "Way").Fill(24, 0, 24, 0);
        var knob = Rectangle(way.Object, Theme.Ink, "Knob").At(Anchor.Left, 0, 0, 36, 36);
        knob.CornerSize = 18;
        knob.Shadow = 6;
        slider.Handle = knob.Object.Rect!;
        slider.Handle.Pivot = new Vector2(0.5f);
        if (onClick != null)
            slider.Clicked += onClick;
        return slider.At(Anchor.Center, 0, 0, 92, 48);
    }

    public static Toggle Toggle(SceneObject parent, string text, bool isOn = false, Action<bool>? onChange = null, string name = "Toggle")
    {
        var area = Box(parent, name);
        var toggle = area.Object.Add<Toggle>();
        var box = Rectangle(area.Object, Theme.Sunken, "Box").At(Anchor.Left, 0, 0, 40, 40);
        box.CornerSize = Theme.CornerSize;
        box.Border = 2;
        box.BorderColor = Theme.Muted;
        var mark = Rectangle(box.Object, Theme.Accent, "Mark");
        mark.CornerSize = Theme.CornerSize;
        Picture(mark.Object, Theme.Check, Theme.OnAccent, "Check").Fill(4, 4, 4, 4);
        Label(area.Object, text).Fill(56);
        toggle.Face = box;
        toggle.HoverBorder = Theme.Accent;
        toggle.Mark = mark.Object;
        toggle.IsOn = isOn;
        mark.Object.SetActive(isOn);
        if (onChange != null)
            toggle.Changed += onChange;
        return toggle.At(Anchor.Center, 0, 0, 360, 48);
    }

    /// <param name="onEnd">Called with the text when the player has finished typing.</param>
    public static InputField Field(SceneObject parent, string placeholder = "", Action<string>? onEnd = null, string name = "Field")
    {
        var face = Rectangle(parent, Theme.Sunken, name);
        face.CornerSize = Theme.CornerSize;
        face.Border = 2;
        face.BorderColor = Theme.Line;
        var field = face.Object.Add<InputField>();
        field.Face = face;
        field.HoverBorder = Theme.Accent;
        field.HoverWash = Color.Clear;
        field.PressWash = Color.Clear;
        field.PressScale = 1;
        var view = Box(face.Object, "View").Fill(20, 4, 20, 4);
        view.Object.Add<Mask>();
        field.Selection = Rectangle(view.Object, Theme.Accent.WithAlpha(0.4f), "Selection").At(Anchor.Left, 0, 0, 0, 42);
        field.Placeholder = Label(view.Object, placeholder, Theme.Body, Theme.Muted.WithAlpha(0.7f), name: "Placeholder");
        field.Label = Label(view.Object, "", Theme.Body);
        field.Label.MinSize = 0;
        field.Caret = Rectangle(view.Object, Theme.Accent, "Caret").At(Anchor.Left, 0, 0, 3, 40);
        field.Caret.IsEnabled = field.Selection.IsEnabled = false;
        if (onEnd != null)
            field.Ended += onEnd;
        return field.At(Anchor.Center, 0, 0, 420, 64);
    }

    /// <summary>A list that scrolls; put its rows into <see cref="ScrollView.Content"/>.</summary>
    public static ScrollView List(SceneObject parent, float spacing = 8, string name = "List")
    {
        var view = Scroll(parent, name);
        var column = view.Content!.Object.Add<VerticalLayout>();
        column.Spacing = spacing;
        column.Stretches = true;
        column.FitsLength = true;
        return view;
    }

    /// <summary>A scrolling view; give its content a size, or a layout that sets one.</summary>
    public static ScrollView Scroll(SceneObject parent, string name = "Scroll")
    {
        var area = Box(parent, name);
        var view = area.Object.Add<ScrollView>();
        var window = Box(area.Object, "Viewport").Fill(0, 0, 16);
        window.Object.Add<Mask>();
        var content = Box(window.Object, "Content");
        content.Pivot = new Vector2(0.5f, 1);
        view.Content = content.Stretch(new Vector2(0, 1), Vector2.One, new Vector2(0, -100), Vector2.Zero);
        var track = Box(area.Object, "Track");
        track.Stretch(new Vector2(1, 0), Vector2.One, new Vector2(-6, 0), Vector2.Zero);
        var bar = Rectangle(track.Object, Theme.Ink.WithAlpha(0.28f), "Bar");
        bar.CornerSize = 3;
        view.Bar = bar.Object.Rect;
        return view;
    }

    private static Color InkOn(ButtonLook look) => look == ButtonLook.Primary ? Theme.OnAccent : Theme.Ink;

    private static void Paint(Button button, Image face, ButtonLook look)
    {
        switch (look)
        {
            case ButtonLook.Primary:
                (face.Color, face.ColorBelow) = (Theme.Accent, Theme.AccentBelow);
                face.Shadow = 18;
                face.ShadowDrop = 4;
                face.ShadowColor = Theme.AccentBelow.WithAlpha(0.35f);
                button.HoverWash = new Color(1, 1, 1, 0.22f);
                break;
            case ButtonLook.Secondary:
                (face.Color, face.ColorBelow) = (Theme.Raised * 1.12f, Theme.Raised);
                face.Border = 1.5f;
                face.BorderColor = Theme.Line;
                button.HoverBorder = Theme.Accent;
                break;
            case ButtonLook.Quiet:
                face.Color = Color.Clear;
                break;
            case ButtonLook.Danger:
                face.Color = Theme.Bad.WithAlpha(0.16f);
                face.Border = 2;
                face.BorderColor = Theme.Bad;
                button.HoverWash = Theme.Bad.WithAlpha(0.5f);
                break;
        }
    }
}
