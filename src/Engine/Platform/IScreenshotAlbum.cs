namespace Vostrel.Engine;

/// <summary>Takes screenshots, and saves them among the player's own pictures.</summary>
public interface IScreenshotAlbum
{
    /// <summary>Takes a screenshot at the end of this frame, with the interface.</summary>
    void Capture(Action<Texture> taken);

    /// <summary>Saves a screenshot under this name, and copies it to the clipboard if the desktop allows that.</summary>
    /// <param name="kept">Called with the file, or null when it could not be saved, and whether the screenshot is on the clipboard.</param>
    void Keep(Texture picture, string name, Action<string?, bool> kept);

    /// <summary>Opens the folder of a saved screenshot.</summary>
    void ShowFolder(string file);
}
