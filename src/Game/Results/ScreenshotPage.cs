using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Builds the message that a screenshot of the result is saved.</summary>
internal static class ScreenshotPage
{
    private const float Width = 960, PictureHeight = 470;

    public static screenShotScript Add(SceneObject holder, int order) => holder.Add<screenShotScript>(photo =>
    {
        var page = photo.Notice = PageKit.HiddenCanvas("Picture", order);
        var panel = PageKit.Dialog(page, "Picture saved", photo.Close, Width);
        photo.toDisplayOnScreenImage = Ui.Picture(panel, null).Sized(0, PictureHeight);
        photo.Place = PageKit.Label(panel, "", Theme.Small, Theme.Muted, Anchor.Center);
        photo.PasteHint = PageKit.Label(panel, "", Theme.Small, align: Anchor.Center).Says("Picture copied").Object;
        PageKit.Answers(panel, ("Open folder", photo.OpenFolder, ButtonLook.Secondary), ("OK", photo.Close, ButtonLook.Primary));

        page = photo.Failure = PageKit.HiddenCanvas("No picture", order);
        panel = PageKit.Dialog(page);
        PageKit.Message(panel, "Picture not saved");
        PageKit.Answers(panel, ("OK", photo.Close, ButtonLook.Primary))[0].LeadsBack(page);
    });
}
