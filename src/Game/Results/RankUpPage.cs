using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Builds the rank-up page.</summary>
internal static class RankUpPage
{
    private const float Badge = 400, FinalBadge = 190;

    public static void Add(MultiplayerScript match)
    {
        var page = match.rankupPanelCanvas.Object;
        Ui.Backdrop(page, 0.94f);
        match.rankUpCanvas = page.Add<RankUpCanvas>(rank =>
        {
            rank.rankUpSound = page.Add<AudioSource>(source => (source.Clip, source.PlaysAtStart) = (Sounds.RankUp, true));
            rank.rankUpGuns = page.Add<RankUpGun>();
            AddCeremony(rank, rank.Ceremony = Column(page, "Ceremony"));
            AddRewards(rank, rank.Rewards = Column(page, "Rewards"));
            AddWayOn(rank, match);
        });
    }

    private static SceneObject Column(SceneObject page, string name)
    {
        // Leaves room above for achievement toasts.
        var column = Ui.Column(page, 18, name).Fill(0, 70, 0, Toast.Bottom);
        column.Align = Anchor.Center;
        column.Object.Rect!.MaxWidth = 1500;
        return column.Object;
    }

    private static void AddCeremony(RankUpCanvas rank, SceneObject column)
    {
        rank.promotedText = PageKit.Heading(column, "", 76, Theme.Accent, Anchor.Center).Says("You have been promoted");
        PageKit.Space(column, 20);
        var place = PageKit.Place(PageKit.Line(column, Badge, Anchor.Center), Badge);
        Ui.Picture(place, MenuIcons.Halo, name: "Halo").Object.LocalScale = new(2.2f, 2.2f, 1);
        rank.prevRankImage = Ui.Picture(place, null);
        rank.newRankImage = Ui.Picture(place, null);
        rank.rankText = PageKit.Heading(column, "", 60, align: Anchor.Center);
        var bar = PageKit.Line(column, 14, Anchor.Center);
        var track = Ui.Box(bar, "Track").Sized(700, 14).Object;
        rank.rankUpSlider = Ui.Bar(track, 0, Theme.Good);
        rank.rankUpXpText = PageKit.Label(column, "", Theme.Body, Theme.Muted, Anchor.Center);
    }

    private static void AddRewards(RankUpCanvas rank, SceneObject column)
    {
        var head = PageKit.Line(column, FinalBadge, Anchor.Center);
        rank.FinalBadge = PageKit.Picture(head, null, FinalBadge);
        rank.newRankPromotedText = PageKit.Heading(head, "", 84);

        var rewards = PageKit.Line(column, 80, Anchor.Center);
        rewards.Get<HorizontalLayout>()!.Spacing = 28;
        rank.rankupPanelEnergyValueText = Value(HudIcons.Energy, Theme.Accent);
        rank.rankupPanelCoinValueText = Value(MenuIcons.Coins);
        rank.rankupPanelCashValueText = Value(MenuIcons.Cash);

        rank.GunPlace = Ui.Column(column, 4, "Gun").Grow().Object;
        var picture = Ui.Picture(rank.GunPlace, rank.rankUpGuns.Picture, name: "Rifle").Grow();
        picture.TakesPointer = true;
        picture.Object.Add<PointerArea>(area => area.Dragged += rank.rankUpGuns.Turn);
        rank.lockedText = PageKit.Heading(rank.GunPlace, "", 40, align: Anchor.Center);

        Text Value(Sprite icon, Color? tint = null)
        {
            PageKit.Picture(rewards, icon, 52, tint);
            return PageKit.Heading(rewards, "", 56);
        }
    }

    private static void AddWayOn(RankUpCanvas rank, MultiplayerScript match)
    {
        rank.Invitation = PageKit.Heading(rank.Rewards, "", 34, Theme.Accent, Anchor.Center);
        var foot = PageKit.Line(rank.Rewards, 84, Anchor.Center);
        rank.WayOn = foot.Add<CanvasGroup>();
        // First the one that was in this place on the page before: whoever goes on clicking there means it.
        rank.rankupPanelNextButton = PageKit.Button(foot, "Next", match.handleRankUpPanelNext, ButtonLook.Primary).Sized(360, 0);
        rank.rankupPanelReMatchButton = PageKit.Button(foot, "Play again", match.handleRankUpPanelRematch).Sized(360, 0);
        PageKit.Button(foot, "Share", match.handleRankUpPanelFBShare).Sized(300, 0);
        rank.Signature = ScreenshotSignature.Add(rank.Rewards, foot, () => Main.playerName);
    }
}
