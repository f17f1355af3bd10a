using System.Numerics;

namespace Vostrel.Engine;

/// <summary>A text field with a single line.</summary>
public sealed class InputField : Widget
{
    private const double RepeatDelay = 0.42, RepeatEvery = 0.04, DoubleClick = 0.35;
    private static readonly Key[] EditKeys = [Key.Left, Key.Right, Key.Backspace, Key.Delete];
    private static readonly Key[] AllKeys = Enum.GetValues<Key>();

    private string _value = "";
    private string _before = "";

    /// <summary>The player has changed nothing since the field got the focus.</summary>
    private bool _isUntouched;

    private int _caret;
    private int _mark;
    private double _repeatAt;
    private double _blinkFrom;
    private double _clickedAt = double.MinValue;
    private float _scroll;

    /// <summary>The text changed, by the player or in code.</summary>
    public event Action<string>? Changed;

    /// <summary>
    /// Editing ended: by Enter, Escape, Tab or a press elsewhere. Comes before the click of the button
    /// that the press may be on.
    /// </summary>
    public event Action<string>? Ended;

    /// <summary>Enter was pressed; comes after <see cref="Ended"/>.</summary>
    public event Action<string>? Submitted;

    public Text? Label { get; set; }

    /// <summary>Shown while the field is empty.</summary>
    public Text? Placeholder { get; set; }

    public Image? Caret { get; set; }
    public Image? Selection { get; set; }

    /// <summary>0 for no limit.</summary>
    public int MaxLength { get; set; }

    public bool TakesDigitsOnly { get; set; }

    public bool IsEditing => IsFocused;

    public string Value
    {
        get => _value;
        set
        {
            Set(value ?? "");
            _caret = _mark = _value.Length;
        }
    }

    private protected override bool StaysLit => IsFocused;

    private (int From, int To) Selected => (Math.Min(_caret, _mark), Math.Max(_caret, _mark));

    /// <summary>Puts the caret into the field.</summary>
    public void Edit() => World.Interface.Focus(this);

    internal override void FocusChanged(bool focused)
    {
        if (focused)
        {
            _before = _value;
            _isUntouched = true;
            (_mark, _caret) = (0, _value.Length);
            _blinkFrom = World.Time.RealNow;
            return;
        }
        _mark = _caret;
        Raise(Ended, _value);
    }

    internal override void PointerDown(Vector2 point)
    {
        World.Interface.Focus(this);
        var now = World.Time.RealNow;
        if (now - _clickedAt < DoubleClick)
            (_mark, _caret) = (0, _value.Length);
        else
            _mark = _caret = IndexAt(point);
        _clickedAt = now;
        _blinkFrom = now;
    }

    internal override void PointerMoved(Vector2 point)
    {
        if (World.Time.RealNow > _clickedAt)
            _caret = IndexAt(point);
    }

    internal override bool Steer(Vector2 direction) => direction.X != 0;

    /// <summary>Takes the keyboard while editing, so that no key also means something to the game. Full screen has nothing to do with the text.</summary>
    internal void ReadKeys(Input input)
    {
        var now = World.Time.RealNow;
        var control = input.IsHeld(Key.Control);
        if (input.IsPressed(Key.Escape))
        {
            Set(_before);
            World.Interface.Focus(null);
        }
        else
        {
            var old = (_caret, _mark, _value);
            foreach (var letter in input.Typed)
                Insert(letter);
            foreach (var key in EditKeys)
            {
                if (input.IsPressed(key))
                    _repeatAt = now + RepeatDelay;
                else if (!input.IsHeld(key) || now < _repeatAt)
                    continue;
                else
                    _repeatAt = now + RepeatEvery;
                Use(key, input.IsHeld(Key.Shift), control);
            }
            if (input.IsPressed(Key.Home))
                MoveTo(0, input.IsHeld(Key.Shift));
            if (input.IsPressed(Key.End))
                MoveTo(_value.Length, input.IsHeld(Key.Shift));
            if (control)
                UseClipboard(input);
            if (old != (_caret, _mark, _value))
                _blinkFrom = now;
            // Enter comes last: in a slow frame, it arrives together with the end of the text.
            if (input.IsPressed(Key.Enter))
            {
                World.Interface.Focus(null);
                Raise(Submitted, _value);
            }
        }

        foreach (var key in AllKeys)
        {
            if (key is not (Key.Tab or Key.F11))
                input.Consume(key);
        }
    }

    internal override void Show(float seconds)
    {
        base.Show(seconds);
        if (Label is not { } label)
            return;

        label.Value = _value;
        if (Placeholder != null)
            Placeholder.IsEnabled = _value.Length == 0;

        var layout = label.Layout;
        var room = label.Object.Parent?.Rect?.Size.X ?? 0;
        var caret = layout.CaretX(_caret);
        if (layout.Size.X <= room)
            _scroll = 0;
        else
            _scroll = Math.Clamp(_scroll, MathF.Max(caret - room + 2, 0), MathF.Max(MathF.Min(caret, layout.Size.X - room + 2), 0));
        if (label.Object.Rect is { } rect)
            rect.AnchoredPosition = new Vector2(-_scroll, rect.AnchoredPosition.Y);

        if (Caret != null)
        {
            Caret.IsEnabled = IsFocused && (World.Time.RealNow - _blinkFrom) % 1.06 < 0.56;
            if (Caret.Object.Rect is { } place)
                place.AnchoredPosition = new Vector2(caret - _scroll, 0);
        }
        if (Selection != null)
        {
            var (from, to) = Selected;
            Selection.IsEnabled = IsFocused && from != to;
            if (Selection.IsEnabled && Selection.Object.Rect is { } place)
            {
                var left = layout.CaretX(from);
                place.AnchoredPosition = new Vector2(left - _scroll, 0);
                place.SizeDelta = new Vector2(layout.CaretX(to) - left, place.SizeDelta.Y);
            }
        }
    }

    private void Use(Key key, bool selects, bool byWords)
    {
        var (from, to) = Selected;
        switch (key)
        {
            case Key.Left or Key.Right when from != to && !selects:
                MoveTo(key == Key.Left ? from : to, false);
                break;
            case Key.Left:
                MoveTo(Next(-1, byWords), selects);
                break;
            case Key.Right:
                MoveTo(Next(1, byWords), selects);
                break;
            case Key.Backspace or Key.Delete:
                if (from == to)
                    _mark = Next(key == Key.Backspace ? -1 : 1, byWords);
                RemoveSelected();
                break;
        }
    }

    private void UseClipboard(Input input)
    {
        var (from, to) = Selected;
        if (input.IsPressed(Key.A))
            (_mark, _caret) = (0, _value.Length);
        if ((input.IsPressed(Key.C) || input.IsPressed(Key.X)) && from != to)
            World.Clipboard.Text = _value[from..to];
        if (input.IsPressed(Key.X))
            RemoveSelected();
        if (input.IsPressed(Key.V))
        {
            // A number is pasted as a whole: among the digits of an old one, it would be wrong.
            if (TakesDigitsOnly)
                (_mark, _caret) = (0, _value.Length);
            foreach (var letter in World.Clipboard.Text)
                Insert(letter);
        }
    }

    private void Insert(char letter)
    {
        if (char.IsControl(letter) || TakesDigitsOnly && !char.IsAsciiDigit(letter))
            return;
        // An old number that fills the field leaves no room for another, so the first digit replaces it.
        if (TakesDigitsOnly && _isUntouched && _value.Length == MaxLength && _mark == _caret)
            (_mark, _caret) = (0, _value.Length);
        RemoveSelected();
        // A surrogate pair comes in whole or not at all: half of one is no character.
        if (MaxLength > 0 && _value.Length + (char.IsHighSurrogate(letter) ? 1 : 0) >= MaxLength
            || char.IsLowSurrogate(letter) && (_caret == 0 || !char.IsHighSurrogate(_value[_caret - 1])))
        {
            return;
        }
        var at = _caret;
        Set(_value.Insert(at, letter.ToString()));
        _mark = _caret = Math.Min(at + 1, _value.Length);
    }

    private void RemoveSelected()
    {
        var (from, to) = Selected;
        _mark = _caret = from;
        if (from != to)
            Set(_value.Remove(from, to - from));
    }

    private void MoveTo(int index, bool selects)
    {
        _caret = index;
        if (!selects)
            _mark = index;
    }

    private int Next(int step, bool byWords)
    {
        var at = Math.Clamp(_caret + step, 0, _value.Length);
        // The halves of a surrogate pair belong together.
        if (at > 0 && at < _value.Length && char.IsLowSurrogate(_value[at]))
            at += step;
        while (byWords && at > 0 && at < _value.Length && !(_value[at - 1] == ' ' && _value[at] != ' '))
            at += step;
        return at;
    }

    private int IndexAt(Vector2 point)
    {
        if (Label?.Object.Rect is not { } rect)
            return _value.Length;
        var x = Label.Object.ToLocal(new Vector3(point, 0)).X - rect.Min.X;
        return Label.Layout.IndexAt(x, _value.Length);
    }

    private void Set(string value)
    {
        if (MaxLength > 0 && value.Length > MaxLength)
            value = value[..MaxLength];
        if (_value == value)
            return;
        _value = value;
        _isUntouched = false;
        _caret = Math.Min(_caret, value.Length);
        _mark = Math.Min(_mark, value.Length);
        Raise(Changed, value);
    }
}
