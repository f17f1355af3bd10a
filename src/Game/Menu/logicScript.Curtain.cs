using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// The menu's loading screen: a curtain that lifts when the menu is ready and comes down before a match.
public sealed partial class logicScript
{
    private const float MinCurtainSeconds = 0.8f;
    private const float MaxCurtainSeconds = 10;
    private const float CoverSeconds = 0.7f;

    /// <summary>Lies over everything while the menu comes or goes.</summary>
    public CanvasGroup loadingCanvas = null!;

    /// <summary>The loading notice on the curtain, after a match.</summary>
    public SceneObject? loadingNotice;

    public UiRect menuTitle = null!;

    /// <summary>The intro's title, which flies to the menu's when the menu first comes.</summary>
    public UiRect? introTitle;

    internal bool doonceLoadingcanvas;
    private float loadingCanvasTimer;

    internal bool IsCurtainDown => !doonceLoadingcanvas;

    /// <summary>The loading screen, a dialog or an advertisement hides the lobby. What should be seen there waits for its end.</summary>
    internal bool IsCovered
    {
        get
        {
            // Called in every frame, so it allocates nothing.
            foreach (var canvas in World.Canvases)
            {
                if (canvas.IsRunning && canvas.Order > topBarCanvas.Order && canvas.Object.Get<BackHandler>() != null)
                    return true;
            }
            return IsCurtainDown;
        }
    }

    /// <summary>Lifts the curtain once the servers' notifications are in, or after a timeout.</summary>
    private void LiftCurtain()
    {
        if (doonceLoadingcanvas)
            return;
        loadingCanvasTimer += Time.Delta;
        if (loadingCanvasTimer < MinCurtainSeconds || !Main.DoneLoadingNotifications && loadingCanvasTimer < MaxCurtainSeconds)
            return;
        // Whatever a match has earned would fly in behind the advertisement that follows it.
        if (Main.instance.adMobManager.IsShowing)
            return;

        doonceLoadingcanvas = true;
        World.Sound.IsPaused = false;
        GreetWithSound();
        // A lesson that has begun behind the curtain types its words again, now that they can be seen.
        if (tutorialBarCanvas.Object.IsActive)
            Teach(_lesson);
        World.Tweens.Value(1, 0, CoverSeconds, alpha => loadingCanvas.Alpha = alpha, Object)
            .Ease(Ease.InOutQuad)
            .Then(() =>
            {
                loadingCanvas.Object.SetActive(false);
                loadingNotice?.Destroy();
                if (nameEntryCanvas.IsActive)
                    nameEntryField.Edit();
            });
        BringTitle();
    }

    private void LowerCurtain()
    {
        World.Tweens.Cancel(Object);
        // The first menu's curtain rose with the intro's picture, and falls without it.
        loadingCanvas.Object.Find("Land")?.SetActive(false);
        loadingCanvas.Alpha = 1;
        loadingCanvas.Object.SetActive(true);
    }

    private void BringTitle()
    {
        if (introTitle is not { } title)
            return;
        // The main page may not be open yet, for instance behind the daily bonus. Then the title has no place to fly to.
        if (!menuTitle.Object.IsActive)
        {
            var page = title.Object.Parent!;
            var group = page.Add<CanvasGroup>();
            // Gone before the page behind it can be read.
            World.Tweens.Value(1, 0, CoverSeconds / 2, alpha => group.Alpha = alpha, page).Ease(Ease.InOutQuad).Then(page.Destroy);
            return;
        }
        var place = menuTitle.Object.Add<CanvasGroup>(group => group.Alpha = 0);
        var (from, to) = (title.WorldBounds, menuTitle.WorldBounds);
        World.Tweens.Scale(title.Object, new Vector3((to.Z - to.X) / (from.Z - from.X)), CoverSeconds).Ease(Ease.InOutQuad);
        World.Tweens.Move(title.Object, new Vector3(to.X + to.Z, to.Y + to.W, 0) / 2, CoverSeconds).Ease(Ease.InOutQuad).Then(() =>
        {
            place.Alpha = 1;
            title.Object.Parent!.Destroy();
        });
    }
}

/// <summary>Keeps Escape from the pages behind the curtain: whoever hurries through the intro answers nothing unseen.</summary>
internal sealed class CurtainBackHandler : Component, IBackHandler
{
    public bool GoBack() => true;
}
