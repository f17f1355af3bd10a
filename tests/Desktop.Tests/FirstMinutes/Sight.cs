namespace Vostrel.Desktop.Tests;

/// <summary>What the player sees and hears in a frame.</summary>
/// <param name="Opponent">The opponent's chest, from the middle of the window; null while there is none.</param>
/// <param name="Head">The opponent's head, also from there.</param>
/// <param name="Buttons">The middle of each button that nothing covers, on the display.</param>
/// <param name="Lit">The button that the pointer lights up.</param>
/// <param name="Sound">The sound that began last, of those that can be heard.</param>
/// <param name="LongestSound">Seconds for which the sound device has had something to play without a gap.</param>
internal sealed record Sight(Spot? Opponent, Spot? Head, Dictionary<string, Spot> Buttons, string? Lit, string[] Texts, string? Sound, float LongestSound)
{
    /// <summary>Tells a line with a sight from the game's own output.</summary>
    public const string Mark = "Sight: ";

    public bool Shows(string text) => Texts.Any(shown => shown.Contains(text, StringComparison.Ordinal));
}

/// <summary>Pixels to the right and down.</summary>
internal readonly record struct Spot(int X, int Y)
{
    public bool IsWithin(int pixels) => Math.Abs(X) <= pixels && Math.Abs(Y) <= pixels;
}
