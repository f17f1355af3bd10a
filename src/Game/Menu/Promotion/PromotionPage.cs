using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Builds the announcement of a new league and the page that follows it.</summary>
internal static class PromotionPage
{
    private const int Order = 46;
    private const float Emblem = 340;

    public static void Add(logicScript menu)
    {
        // On an object of its own, since the fanfare is longer than the announcement.
        var sound = new SceneObject("League").Add<AudioSource>();
        menu.PromotionPagePreAnim = Announcement("PromotionText", Theme.Accent, sound, Sounds.RankUp);
        menu.DemotionPagePreAnim = Announcement("Demotion", Theme.Muted, sound, Sounds.BadgeStruck);

        var page = PageKit.HiddenCanvas("Promotion", Order);
        page.Add<PromotionPageScript>(script => script.Sound = sound);
        menu.promotionCanvas = page;
        var panel = PageKit.Dialog(page);
        menu.promotionText = PageKit.Heading(panel, "", 60, Theme.Accent, Anchor.Center);
        menu.promotionDescText = PageKit.Paragraph(panel, "", align: Anchor.Top);
        var line = PageKit.Line(panel, Emblem, Anchor.Center);
        var place = PageKit.Place(line, Emblem);
        menu.promotionIcons = [.. LeagueEmblems.All.Select(emblem => Ui.Picture(place, emblem).Object)];
        menu.promotionLeagueName = PageKit.Heading(panel, "", 52, align: Anchor.Center);
        PageKit.Answers(panel, ("OK", menu.handleOkForPromotion, ButtonLook.Primary))[0].LeadsBack(page);
    }

    private static SceneObject Announcement(string term, Color color, AudioSource sound, AudioClip clip)
    {
        var page = PageKit.HiddenCanvas(term, Order + 1);
        Ui.Backdrop(page, 0.85f);
        // Escape does nothing here: the page closes by itself.
        page.Add<BackHandler>();
        var text = Ui.Heading(page, "", 150, color, Anchor.Center).Says(term);
        text.LetterSpacing = 0.08f;
        page.Add<PromotionPageEntryAnim>(announcement => (announcement.Heading, announcement.Sound, announcement.Clip) = (text.Object, sound, clip));
        return page;
    }
}

/// <summary>Announces a new league for a moment before the page says which.</summary>
public sealed class PromotionPageEntryAnim : UIPage
{
    private const float PageAfter = 2.2f, FadeSeconds = 0.22f, GrowSeconds = 0.6f;

    public float AnimationTimer;

    public SceneObject Heading { get; set; } = null!;
    public AudioSource Sound { get; set; } = null!;
    public AudioClip Clip { get; set; } = null!;

    protected override void Enabled()
    {
        AnimationTimer = 0;
        var menu = logicScript.instance!;
        menu.topBarCanvas.Object.SetActive(false);
        menu.menuMusic.Mute = menu.startImpactMusic.Mute = true;
        UIEffects.scaleElementFromZero(Heading, new Vector3(0.3f), Vector3.One, GrowSeconds, 0);
        Sound.Clip = Clip;
        Sound.Mute = !SoundSwitch.Music.IsOn;
        Sound.Play();
    }

    protected override void Frame()
    {
        if (AnimationTimer > PageAfter)
        {
            // The page fades in below at the same pace, and nothing may lie across its emblem after that.
            logicScript.instance!.promotionCanvas.SetActive(true);
            Object.Get<CanvasGroup>()!.Alpha = Math.Max(1 - (AnimationTimer - PageAfter) / FadeSeconds, 0);
        }
        if (AnimationTimer > PageAfter + FadeSeconds)
            Object.SetActive(false);
        AnimationTimer += Time.Delta;
    }
}

/// <summary>The page with the player's new league. Once it is closed, the change counts as shown.</summary>
public sealed class PromotionPageScript : UIPage
{
    /// <summary>The announcement's sound, which plays on until the page is closed.</summary>
    public AudioSource Sound { get; set; } = null!;

    protected override void Disabled()
    {
        // When the whole scene is unloaded, there is nothing to put back.
        if (logicScript.instance.Alive() is not { } menu || !menu.Object.IsActive)
            return;
        menu.topBarCanvas.Object.SetActive(true);
        Sound.Stop();
        menu.handleLogicsMusic();
        Stored.SetString("LastShowedPromotionRank", Stored.GetString(COrvikNetworkManager.OfThisServer("MedalName")));
        Main.instance.saveProfileForRestore();
    }
}
