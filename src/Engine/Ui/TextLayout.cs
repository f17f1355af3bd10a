using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Vostrel.Engine;

/// <summary>A letter and where it starts on its baseline, from the rectangle's lower left corner.</summary>
/// <param name="Index">Its index in the string.</param>
public readonly record struct PlacedLetter(Rune Letter, Vector2 Position, float Advance, int Index);

/// <summary>Breaks a text into lines and places its letters.</summary>
public sealed class TextLayout
{
    private const float LineHeight = 1.32f;
    private const float ShrinkStep = 0.94f;

    /// <summary>Room that a line needs above its capitals and below its baseline.</summary>
    private const float Above = 0.2f, Below = 0.26f;

    private const string NeverFirst = "、。，．・：；！？」』）］｝〉》】〕ー々ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ…‥％,.!?:;)]}%";
    private const string NeverLast = "「『（［｛〈《【〔([{¥￥＄$";

    /// <summary>Characters after which hiragana begin a word. After any other, they continue one.</summary>
    private const string BeforeHiraganaWord = " 　、。！？：";

    private readonly List<(Rune Letter, int Index, float Advance)> _source = [];
    private readonly List<(int Start, int End, float Width)> _lines = [];
    private readonly List<PlacedLetter> _letters = [];
    private float _lineStep;

    public ReadOnlySpan<PlacedLetter> Letters => CollectionsMarshal.AsSpan(_letters);

    /// <summary>The size that was used, after shrinking.</summary>
    public float FontSize { get; private set; }

    /// <summary>The font size for which the text's own rectangle has room; its neighbours may have less.</summary>
    public float FittingSize { get; private set; }

    /// <summary>The space that the text takes up.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>Width of the text at its full size, without wrapping.</summary>
    public float FullWidth { get; private set; }

    /// <summary>Where the caret stands before the letter at this index of a one-line string.</summary>
    public float CaretX(int index)
    {
        foreach (var letter in Letters)
        {
            if (letter.Index >= index)
                return letter.Position.X;
        }
        return _letters.Count == 0 ? 0 : _letters[^1].Position.X + _letters[^1].Advance;
    }

    /// <summary>The index in a one-line string that is nearest to x.</summary>
    public int IndexAt(float x, int length)
    {
        foreach (var letter in Letters)
        {
            if (x < letter.Position.X + letter.Advance * 0.5f)
                return letter.Index;
        }
        return length;
    }

    internal void Build(Text text, Vector2 room, ITextMeasurer measurer)
    {
        Read(text, measurer);
        var capitals = measurer.CapitalHeight(text.Face);
        FontSize = text.Size;
        BreakLines(float.MaxValue);
        FullWidth = WidestLine();

        while (!TryFit(text, room, capitals) && FontSize > text.MinSize && text.MinSize > 0)
            FontSize = MathF.Max(FontSize * ShrinkStep, text.MinSize);
        FittingSize = FontSize;
        if (FontSize > text.MaxSize)
        {
            FontSize = text.MaxSize;
            TryFit(text, room, capitals);
        }
        Place(text.Align.ToVector(), room, capitals * FontSize);
    }

    /// <summary>Breaks the text into lines at the present font size.</summary>
    /// <returns>Whether they fit into the room without splitting a word.</returns>
    private bool TryFit(Text text, Vector2 room, float capitals)
    {
        var keepsWords = BreakLines(text.Wraps ? room.X : float.MaxValue);
        _lineStep = FontSize * LineHeight;
        Size = new Vector2(WidestLine(), (_lines.Count - 1) * _lineStep + (Above + capitals + Below) * FontSize);

        // Vertically centred text may touch the upper and lower edges.
        var height = Size.Y - (text.Align.ToVector().Y == 0.5f ? Above + Below : Below) * FontSize;
        return keepsWords && Size.X <= room.X && (text.FitsHeight || height <= room.Y);
    }

    private float WidestLine()
    {
        var widest = 0f;
        foreach (var line in _lines)
            widest = MathF.Max(widest, line.Width);
        return widest;
    }

    private void Read(Text text, ITextMeasurer measurer)
    {
        _source.Clear();
        var index = 0;
        foreach (var letter in text.Value.EnumerateRunes())
        {
            var advance = letter.Value < ' ' ? 0 : measurer.Advance(text.Face, letter) + text.LetterSpacing;
            if (letter.Value != '\r')
                _source.Add((letter, index, advance));
            index += letter.Utf16SequenceLength;
        }
    }

    /// <returns>False when a word had to be split.</returns>
    private bool BreakLines(float room)
    {
        _lines.Clear();
        var fits = true;
        var start = 0;
        var (lastBreak, lastWord) = (0, 0);
        var width = 0f;
        for (var i = 0; i < _source.Count; i++)
        {
            var (letter, _, advance) = _source[i];
            if (letter.Value == '\n')
            {
                EndLine(start, i);
                start = lastBreak = lastWord = i + 1;
                width = 0;
                continue;
            }

            if (i > start && CanBreakBefore(i))
            {
                lastBreak = i;
                if (BeginsWord(i))
                    lastWord = i;
            }
            width += advance * FontSize;
            if (width <= room || i == start || letter.Value == ' ')
                continue;

            var at = lastWord > start ? lastWord : lastBreak > start ? lastBreak : i;
            fits &= lastBreak > start;
            EndLine(start, at);
            start = lastBreak = lastWord = at;
            width = 0;
            i = at - 1;
        }
        EndLine(start, _source.Count);
        return fits;
    }

    private void EndLine(int start, int end)
    {
        var last = end;
        while (last > start && last < _source.Count && _source[last - 1].Letter.Value == ' ')
            last--;
        var width = 0f;
        for (var i = start; i < last; i++)
            width += _source[i].Advance * FontSize;
        _lines.Add((start, end, width));
    }

    private bool CanBreakBefore(int index)
    {
        var (before, after) = (_source[index - 1].Letter, _source[index].Letter);
        if (after.Value == ' ')
            return false;
        if (before.Value is ' ' or '-' or '–' or '—')
            return true;
        return (IsIdeographic(before) || IsIdeographic(after))
            && !(after.IsBmp && NeverFirst.Contains((char)after.Value))
            && !(before.IsBmp && NeverLast.Contains((char)before.Value));
    }

    /// <summary>Japanese has no spaces, but most of its words begin with a kanji or katakana and end in hiragana.</summary>
    private bool BeginsWord(int index)
    {
        var (before, after) = (_source[index - 1].Letter, _source[index].Letter);
        return IsHiragana(after)
            ? before.IsBmp && BeforeHiraganaWord.Contains((char)before.Value)
            : IsHiragana(before) || !Rune.IsLetterOrDigit(before);
    }

    /// <summary>The polite prefix お doesn't count, because it begins a word.</summary>
    private static bool IsHiragana(Rune letter) => letter.Value is >= 'ぁ' and <= 'ゖ' and not 'お';

    /// <summary>Kana, kanji and full-width characters, which need no space to break a line.</summary>
    private static bool IsIdeographic(Rune letter) =>
        letter.Value is >= 0x2e80 and < 0xac00 or >= 0xf900 and < 0xfb00 or >= 0xff00 and < 0xffa0 or >= 0x20000 and < 0x40000;

    private void Place(Vector2 align, Vector2 room, float capitals)
    {
        _letters.Clear();
        var block = (_lines.Count - 1) * _lineStep + capitals;
        // Centred text is centred by the height of its capitals, which looks right; at an edge, the line keeps its margin.
        var bottom = align.Y switch
        {
            0 => Below * FontSize,
            1 => room.Y - Above * FontSize - block,
            _ => (room.Y - block) * 0.5f,
        };
        var baseline = bottom + block - capitals;
        foreach (var (start, end, width) in _lines)
        {
            var x = (room.X - width) * align.X;
            for (var i = start; i < end; i++)
            {
                var (letter, index, advance) = _source[i];
                _letters.Add(new PlacedLetter(letter, new Vector2(x, baseline), advance * FontSize, index));
                x += advance * FontSize;
            }
            baseline -= _lineStep;
        }
    }
}
