namespace Vostrel.Engine;

/// <summary>Screenshots, kept where the player has their own pictures.</summary>
public interface IScreenshotAlbum
{
    /// <summary>Takes a screenshot at the end of this frame, with the interface.</summary>
    void Capture(Action<Texture> taken);

    /// <summary>Saves a screenshot under this name, and puts it on the clipboard where the desktop lets it.</summary>
    /// <param name="kept">Is told the file, or null when it could not be saved, and whether it can be pasted.</param>
    void Keep(Texture picture, string name, Action<string?, bool> kept);

    /// <summary>Opens the folder of a saved screenshot.</summary>
    void ShowFolder(string file);
}
