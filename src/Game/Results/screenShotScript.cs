using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>A picture of how the match ended, which the player keeps and passes on.</summary>
public sealed class screenShotScript : Behaviour
{
    /// <summary>The picture that is held; null until there is one.</summary>
    public Texture? toCaptureScreenImage;
    public Image toDisplayOnScreenImage = null!;

    /// <summary>Says that the picture is saved, and where.</summary>
    internal SceneObject Notice = null!;
    internal Text Place = null!;
    internal SceneObject PasteHint = null!;

    private string _file = "";

    /// <summary>Photographs the page that the player is looking at, and shares that.</summary>
    public void Capture() => World.Album?.Photograph(picture =>
    {
        if (!IsAlive)
            return;
        toCaptureScreenImage = picture;
        shareScreenShot();
    });

    public void shareScreenShot()
    {
        if (toCaptureScreenImage is not { } picture)
            return;
        var time = DateTime.Now.ToString("yyyy-MM-dd-HHmmss", CultureInfo.InvariantCulture);
        World.Album?.Keep(picture, $"QUORIN_PL_{time}.png", (file, isOnClipboard) =>
        {
            if (IsAlive)
                Show(picture, file, isOnClipboard);
        });
    }

    public void clearTexture() => toDisplayOnScreenImage.Sprite = null;

    internal void OpenFolder() => World.Album?.ShowFolder(_file);

    internal void Close()
    {
        Notice.SetActive(false);
        clearTexture();
        toCaptureScreenImage = null;
    }

    private void Show(Texture picture, string file, bool isOnClipboard)
    {
        _file = file;
        toDisplayOnScreenImage.Sprite = new Sprite(picture);
        Place.Value = file;
        PasteHint.SetActive(isOnClipboard);
        Notice.SetActive(true);
    }
}
