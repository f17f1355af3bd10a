using System.Numerics;

namespace Vostrel.Engine;

/// <summary>Plain text without markup: what is set is what is drawn and what is read back.</summary>
public sealed class Text : Graphic
{
    private TextLayout? _layout;
    private Vector2 _laidOutFor;
    private ITextMeasurer? _measurer;
    private bool _isStale = true;

    public string Value
    {
        get;
        set
        {
            value ??= "";
            if (field != value)
                _isStale = true;
            field = value;
        }
    } = "";

    public FontFace Face
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Height of the font in units.</summary>
    public float Size
    {
        get;
        set => Change(ref field, value);
    } = 26;

    /// <summary>Text that does not fit shrinks, but not below this size; 0 never shrinks.</summary>
    public float MinSize
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The size that all its neighbours have room for, since buttons beside each other share a font size.</summary>
    internal float MaxSize
    {
        get;
        set => Change(ref field, value);
    } = float.MaxValue;

    /// <summary>Where the text lies in its rectangle.</summary>
    public Anchor Align
    {
        get;
        set => Change(ref field, value);
    } = Anchor.Left;

    /// <summary>Breaks lines at the rectangle's width.</summary>
    public bool Wraps
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Extra space between letters, as a share of the font size.</summary>
    public float LetterSpacing
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The rectangle takes the height of the text.</summary>
    public bool FitsHeight { get; set; }

    /// <summary>Width of the outline around the letters; 0 for none.</summary>
    public float Outline { get; set; }

    public Color OutlineColor { get; set; } = Color.Black;

    /// <summary>How far the shadow lies from the letters, y up; zero for none.</summary>
    public Vector2 Shadow { get; set; }

    public Color ShadowColor { get; set; } = new(0, 0, 0, 0.6f);

    /// <summary>Where each letter stands.</summary>
    public TextLayout Layout
    {
        get
        {
            var size = Object.Rect?.Size ?? Vector2.Zero;
            if (_isStale || _layout == null || _laidOutFor != size || _measurer != World.TextMeasurer)
            {
                _layout ??= new TextLayout();
                _isStale = false;
                _laidOutFor = size;
                _measurer = World.TextMeasurer;
                _layout.Build(this, size, _measurer);
            }
            return _layout;
        }
    }

    /// <summary>Fits the rectangle to the text, if <see cref="FitsHeight"/> says so.</summary>
    internal void FitRect()
    {
        if (FitsHeight && Object.Rect is { } rect)
            rect.Resize(rect.Size with { Y = MathF.Ceiling(Layout.Size.Y) });
    }

    internal override void Joined(World world) => world.Texts.Add(this);

    internal override void Left(World world) => world.Texts.Remove(this);

    internal override void ResetCopy()
    {
        base.ResetCopy();
        _layout = null;
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        _isStale = true;
    }
}
