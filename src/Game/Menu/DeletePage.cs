using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Builds the question whether to delete the profile, and what comes after the answer.</summary>
internal static class DeletePage
{
    public static void Add(UIManager pages)
    {
        var page = PageKit.Page<DeleteProfilePage>(pages, UIPage.EUIPageId.DELETE_PROFILE, PageKit.DialogOrder);
        var panel = PageKit.Question(page.Object, "Delete profile?", page.onYesClick, page.OnBackClick, ButtonLook.Danger);
        page.deletingProfileObj = PageKit.Next(panel, "Running");
        PageKit.Waiting(page.deletingProfileObj);
        page.deletedProfileObj = Outcome("Profile deleted", page.OnOKClickProfileDelete);
        page.profileNotDeletedObj = Outcome("Profile not deleted", page.OnOKClickProfileNotDelete);

        SceneObject Outcome(string term, Action onOk)
        {
            var cover = PageKit.Next(panel, term);
            PageKit.Message(cover, term);
            PageKit.Answers(cover, ("OK", onOk, ButtonLook.Primary));
            return cover;
        }
    }
}
