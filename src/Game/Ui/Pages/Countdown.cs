using System.Globalization;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>A countdown without a clock of its own: its owner tells it the time that is left.</summary>
internal sealed class Countdown : Component
{
    private Image _ring = null!;
    private Text _text = null!;

    /// <param name="whole">Seconds of the full ring; 0 hides it.</param>
    public void Show(float seconds, float whole = 0)
    {
        _text.Value = Write(TimeSpan.FromSeconds(MathF.Ceiling(MathF.Max(seconds, 0))));
        _ring.Object.Parent!.SetActive(whole > 0);
        if (whole > 0)
            _ring.FillAmount = seconds / whole;
    }

    /// <summary>"2d 5h" for days, else "3:07:09" or "7:09".</summary>
    public static string Write(TimeSpan left)
    {
        if (left.TotalDays >= 1)
            return $"{left.Days}{ScriptLocalization.Get("daysAbb")} {left.Hours}{ScriptLocalization.Get("hAbb")}";
        return left.ToString(left.TotalHours >= 1 ? @"h\:mm\:ss" : @"m\:ss", CultureInfo.InvariantCulture);
    }

    internal void Build(float size)
    {
        var track = PageKit.Picture(Object, MenuIcons.Ring, size * 1.4f, Theme.Line);
        _ring = Ui.Picture(track.Object, MenuIcons.Ring, Theme.Accent, "Left");
        _ring.Fill = FillDirection.Radial;
        _text = PageKit.Heading(Object, "", size);
        Show(0);
    }
}
