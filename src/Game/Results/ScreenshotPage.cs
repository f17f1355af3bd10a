using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Builds the dialogs that say whether the screenshot was saved.</summary>
internal static class ScreenshotPage
{
    private const float Width = 960, PictureHeight = 470;

    public static screenShotScript Add(SceneObject holder, int order) => holder.Add<screenShotScript>(screenshot =>
    {
        var page = screenshot.Notice = PageKit.HiddenCanvas("Picture", order);
        var panel = PageKit.Dialog(page, "Picture saved", screenshot.Close, Width);
        screenshot.toDisplayOnScreenImage = Ui.Picture(panel, null).Sized(0, PictureHeight);
        screenshot.Place = PageKit.Label(panel, "", Theme.Small, Theme.Muted, Anchor.Center);
        screenshot.PasteHint = PageKit.Label(panel, "", Theme.Small, align: Anchor.Center).Says("Picture copied").Object;
        PageKit.Answers(panel, ("Open folder", screenshot.OpenFolder, ButtonLook.Secondary), ("OK", screenshot.Close, ButtonLook.Primary));

        page = screenshot.Failure = PageKit.HiddenCanvas("No picture", order);
        panel = PageKit.Dialog(page);
        PageKit.Message(panel, "Picture not saved");
        PageKit.Answers(panel, ("OK", screenshot.Close, ButtonLook.Primary))[0].LeadsBack(page);
    });
}
