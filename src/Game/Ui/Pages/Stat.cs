using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>A stat, such as a rifle's power: its name, its value and a bar, and what an upgrade would add.</summary>
internal sealed class Stat : Component
{
    private Text _value = null!;
    private Text _gain = null!;
    private Image _bar = null!;
    private Image _change = null!;
    private float _max;

    /// <param name="gain">What the upgrade would add; negative for a loss.</param>
    public void Show(float value, float gain = 0)
    {
        _value.Value = Numbers.Short(value);
        _gain.Value = gain > 0 ? $"+{Numbers.Short(gain)}" : Numbers.Short(gain);
        _gain.Object.SetActive(gain != 0);
        _gain.Color = _change.Color = gain < 0 ? Theme.Bad : Theme.Good;
        _bar.FillAmount = MathF.Min(value, value + gain) / _max;
        _change.FillAmount = gain == 0 ? 0 : MathF.Max(value, value + gain) / _max;
    }

    internal void Build(string term, float max)
    {
        _max = max;
        var line = PageKit.Line(Object, 38);
        PageKit.Label(line, "", Theme.Small, Theme.Muted).Says(term).Grow();
        _value = PageKit.Heading(line, "", Theme.Body, align: Anchor.Right);
        _gain = PageKit.Heading(line, "", Theme.Body, align: Anchor.Right);
        _change = Ui.Bar(Object);
        _change.Object.Parent!.Rect!.At(Anchor.TopLeft, 0, 0, 400, 8);
        _bar = Ui.Rectangle(_change.Object.Parent, Theme.Accent, "Value");
        (_bar.Fill, _bar.CornerSize) = (FillDirection.Horizontal, 3);
        Show(0);
    }
}
