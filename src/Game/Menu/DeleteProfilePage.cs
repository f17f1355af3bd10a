using Vostrel.Engine;
using static Vostrel.Game.COrvikNetworkManager;

namespace Vostrel.Game;

/// <summary>Deletes the player's profile on the server, after a question. What is stored on the device stays.</summary>
public sealed class DeleteProfilePage : UIPage
{
    /// <summary>Covers the question while the deletion runs.</summary>
    public SceneObject deletingProfileObj = null!;

    public SceneObject deletedProfileObj = null!;
    public SceneObject profileNotDeletedObj = null!;

    internal static void Add(UIManager pages)
    {
        var page = PageKit.Page<DeleteProfilePage>(pages, EUIPageId.DELETE_PROFILE, PageKit.DialogOrder);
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

    public void onYesClick()
    {
        deletingProfileObj.SetActive(true);
        COrvikNetworkManager.instance.CheckInternet(
            connected =>
            {
                if (connected)
                    COrvikNetworkManager.instance.DeleteProfileFromSettings();
                else
                    CommonNoInternetDialog.instance.EnableNoInternetObj(NETWORK_CALLID.DELETE_PROFILE_SETTINGS, goOn: OnProfileNotDelete);
            },
            showLoading: false);
    }

    public void OnProfileDeleted() => deletedProfileObj.SetActive(true);

    public void OnProfileNotDelete() => profileNotDeletedObj.SetActive(true);

    public void OnOKClickProfileDelete() => World.Quit();

    public void OnOKClickProfileNotDelete()
    {
        deletingProfileObj.SetActive(false);
        profileNotDeletedObj.SetActive(false);
    }

    public void OnBackClick()
    {
        logicScript.instance!.settingsCanvas.Object.SetActive(true);
        m_UIManager!.HidePage(EUIPageId.DELETE_PROFILE);
    }

    protected override void Enabled() =>
        CommonNoInternetDialog.instance.Alive()?.SetRetry(NETWORK_CALLID.DELETE_PROFILE_SETTINGS, onYesClick);

    /// <summary>Escape does nothing while the deletion runs. Afterwards it presses OK, the only answer.</summary>
    public override bool GoBack()
    {
        if (!deletingProfileObj.IsActive)
            return false;
        Object.GetAllBelow<Button>().Find(button => button is { IsDefault: true, IsRunning: true })?.Press();
        return true;
    }
}
