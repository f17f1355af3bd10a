namespace Vostrel.Engine;

/// <summary>The text that copy and paste share with other programs.</summary>
public interface IClipboard
{
    string Text { get; set; }
}

/// <summary>Copy and paste within the game, where there is no desktop.</summary>
internal sealed class OwnClipboard : IClipboard
{
    public string Text { get; set; } = "";
}
