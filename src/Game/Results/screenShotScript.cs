using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Screenshots of the result page and the rank-up page, for the player to keep and share.</summary>
public sealed class screenShotScript : Behaviour
{
    /// <summary>The captured screenshot; null until there is one.</summary>
    public Texture? toCaptureScreenImage;
    public Image toDisplayOnScreenImage = null!;

    /// <summary>Says that the screenshot is saved, and where.</summary>
    internal SceneObject Notice = null!;
    internal Text Place = null!;
    internal SceneObject PasteHint = null!;

    /// <summary>Says that the screenshot could not be saved.</summary>
    internal SceneObject Failure = null!;

    private string _file = "";
    private bool _isKeeping;

    /// <summary>Captures the page that the player is looking at, signed, and shares that.</summary>
    internal void Capture(ScreenshotSignature signature)
    {
        if (World.Album is not { } album)
            return;
        signature.Show(true);
        album.Capture(screenshot =>
        {
            if (!IsAlive)
                return;
            signature.Show(false);
            toCaptureScreenImage = screenshot;
            shareScreenShot();
        });
    }

    public void shareScreenShot()
    {
        // A second press would write the same file.
        if (toCaptureScreenImage is not { } screenshot || _isKeeping)
            return;
        _isKeeping = true;
        var time = DateTime.Now.ToString("yyyy-MM-dd-HHmmss", CultureInfo.InvariantCulture);
        World.Album?.Keep(screenshot, $"QUORIN_PL_{time}.png", (file, isOnClipboard) =>
        {
            if (!IsAlive)
                return;
            _isKeeping = false;
            if (file != null)
                Show(screenshot, file, isOnClipboard);
            else
                Failure.SetActive(true);
        });
    }

    public void clearTexture() => toDisplayOnScreenImage.Sprite = null;

    internal void OpenFolder() => World.Album?.ShowFolder(_file);

    internal void Close()
    {
        Notice.SetActive(false);
        Failure.SetActive(false);
        clearTexture();
        toCaptureScreenImage = null;
    }

    private void Show(Texture screenshot, string file, bool isOnClipboard)
    {
        _file = file;
        toDisplayOnScreenImage.Sprite = new Sprite(screenshot);
        Place.Value = file;
        PasteHint.SetActive(isOnClipboard);
        Notice.SetActive(true);
    }
}
