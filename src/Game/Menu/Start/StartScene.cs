using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The first scene: the intro, and behind it all that has to happen before there can be a menu.</summary>
public static class StartScene
{
    public const string Name = "Start";

    internal const float TitleHeight = 104;
    private const float LogoAt = 1.7f;
    private const float SettleSeconds = 0.6f;
    private const float IntroSeconds = 4.2f;

    private const float LandSeconds = 1.2f;

    /// <summary>After this time on the intro's last frame, a spinner appears.</summary>
    private const float SpinnerDelay = 3.5f;

    public static void Build(Scene scene)
    {
        OnlineObjects.Build();
        FullScreen.Build();
        Prepare(scene.World);

        var manager = new SceneObject("GameManager", active: false) { Tag = "MainScript" };
        var main = manager.Add<Main>(made => made.qualitySettingObj = manager.Add<COrvikDeviceQuality>());
        new SceneObject("Start").Add<StartScript>(start =>
        {
            start.mainScriptRef = main;
            start.introTitle = AddIntro();
            start.sameAsIntroCanvasObj = AddLastFrame();
            start.orvikSplashOn = true;
            start.orvikSplash = AddSplash();
            RestoreDialogs.Add(start);
        });
    }

    /// <summary>Prepares the menu's landscape and music in the background, while the intro plays.</summary>
    private static void Prepare(World world)
    {
        if (!world.UsesBackgroundWork)
            return;
        Task.Run(() => Sounds.BoltHome.Samples);
        Task.Run(LobbyStage.Prepare);
        Task.Run(() => Sounds.OpeningMusic.Samples).ContinueWith(_ => Sounds.MenuMusic.Samples, TaskScheduler.Default);
    }

    /// <summary>The desert at dusk, where the player's soldier waits: in front of it, the intro gives way to the menu.</summary>
    internal static void AddLand(SceneObject page)
    {
        Ui.Rectangle(page, Theme.Night, "Night").TakesPointer = true;
        Ui.Picture(page, MapThumbnails.Dusk, name: "Land").PreservesAspect = false;
    }

    private static SceneObject AddIntro()
    {
        var page = Ui.Canvas("Intro").Object;
        AddLand(page);
        var title = Wordmark.Add(page, TitleHeight).Object;

        var clip = new AnimationClip("Intro", IntroSeconds);
        for (var i = 0; i < title.ChildCount; i++)
        {
            // The O, drawn as a scope, comes first. The other letters follow outwards from it.
            var start = i == 1 ? LogoAt : LogoAt + 0.55f + 0.09f * Math.Abs(i - 1);
            clip.Fade($"Title/{i}", (0, 0), (start, 0), (start + 0.45f, 1));
        }
        clip.Fade("Land", (0, 0), (LandSeconds, 1));
        clip.Scale("Title/1", (0, 3.4f), (LogoAt, 3.4f), (LogoAt + SettleSeconds, 1));
        clip.Scale("Title", (0, 0.94f), (LogoAt, 0.94f), (IntroSeconds, 1));
        // The bolt is heard to run forward before it strikes home.
        clip.At(LogoAt + SettleSeconds - (GunAnimations.BoltHome - GunAnimations.BoltLetGo), Sound);
        clip.At(IntroSeconds, item => item.Get<CIntroAnimScript>()!.OnAnimCompleted());
        page.Add<CIntroAnimScript>();
        page.Add<Animator>(animator => animator.Add(clip).DefaultState = clip.Name);
        return title;
    }

    /// <summary>Plays the sound of a closing bolt as the title's scope comes to rest, unless the player has skipped the intro.</summary>
    private static void Sound(SceneObject page)
    {
        if (!StartScript.instance.videoEnded && !SoundSwitch.Effects.IsTurnedOff)
            page.World.Sound.PlayOnce(Sounds.BoltHome, default);
    }

    private static CanvasGroup AddLastFrame()
    {
        var page = Ui.Canvas("Intro's end", 1).Object;
        page.SetActive(false);
        Wordmark.Add(page, TitleHeight);
        var ring = Ui.Box(page, "Ring").At(Anchor.Center, 0, -170, 72, 72).Object;
        ring.Add<CanvasGroup>();
        ring.Add<Spinner>();
        page.Add<Animator>(animator =>
        {
            var clip = new AnimationClip("Wait", SpinnerDelay + 0.5f).Fade("Ring", (0, 0), (SpinnerDelay, 0), (SpinnerDelay + 0.5f, 1));
            animator.Add(clip).DefaultState = clip.Name;
        });
        return page.Add<CanvasGroup>(group => group.Alpha = 0);
    }

    /// <summary>The splash screen before the title: a ridge under a low sun.</summary>
    private static SceneObject AddSplash()
    {
        var page = Ui.Canvas("Splash", 2).Object;
        var mark = Ui.Picture(page, MenuIcons.Ridge, name: "Ridge").At(Anchor.Center, 0, 0, 300, 180);
        mark.Color = Color.White.WithAlpha(0);
        page.Add<Animator>(animator =>
        {
            var clip = new AnimationClip("Splash", LogoAt)
                .Fade("Ridge", (0, 0), (0.15f, 0), (0.6f, 1), (1.2f, 1), (LogoAt, 0))
                .Scale("Ridge", (0, 0.96f), (LogoAt, 1.05f));
            animator.Add(clip).DefaultState = clip.Name;
        });
        return page;
    }
}
