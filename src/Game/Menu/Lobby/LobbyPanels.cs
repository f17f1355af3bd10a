using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Builds the panels beside the soldier: for items with levels, for stances and for skins.</summary>
internal static class LobbyPanels
{
    private const int Stats = 7;
    private const float StatHeight = 46, BuyHeight = 76;

    public static void AddItem(logicScript menu, SceneObject panel)
    {
        menu.rightPanelCanvas = panel.Parent!;
        menu.LockHeading1 = PageKit.Heading(panel, "", 38);
        var levels = PageKit.Line(panel, 40);
        menu.rightPanelItemName = PageKit.Heading(levels, "", 30);
        menu.rightPanelItemNameBottom = PageKit.Heading(levels, "", 24).Grow();
        menu.EquippedText = PageKit.Heading(levels, "", 22, Theme.Good, Anchor.Right);
        AddWait(menu, levels);
        menu.reachText = PageKit.Heading(levels, "", Theme.Small, Theme.Good, Anchor.Right);

        var stats = Ui.Column(panel, 4, "Stats").Sized(400, Stats * StatHeight + (Stats - 1) * 4).Object;
        AddStats(menu, stats);
        // The bars are sliders, but only show a value.
        stats.Add<CanvasGroup>(group => group.TakesPointer = false);
        MedalCase.Add(panel, stats);
        AddLocks(menu, panel);

        // Hidden while the item is locked; a notice about the lock takes its place.
        panel = PageKit.Group(panel, "Open");
        panel.Get<VerticalLayout>()!.Spacing = 16;
        menu.UnLockedRightPanelObj = panel;
        menu.aimText = PageKit.Paragraph(panel, "", Theme.Small, Theme.Accent, Anchor.Center);
        menu.wearText = PageKit.Paragraph(panel, "", Theme.Small, align: Anchor.Center);
        // As high as the button, whose place it takes for a moment.
        menu.rightPanelItemUpgradedObj = PageKit.Heading(panel, "", 26, Theme.Good, Anchor.Center).Says("Upgrade_Complete").Sized(0, BuyHeight).Object;
        menu.rightPanelItemUpgradedObj.SetActive(false);
        menu.rightPanelItemUpgradedObj.Add<scaleIn>().scaleTime = 0.35f;
        var price = new PriceButton(panel, menu.handleRightPanelBuyItemClick);
        price.Button.Sized(0, BuyHeight);
        price.Button.Object.Add<CanvasGroup>();
        menu.rightPanelBuyButton = price.Button;
        menu.rightPanelPurchaseObject = price.Button.Object;
        menu.rightPanelPurchaseText = price.Button.Label!;
        menu.rightPanelCostText = price.Amount;
        (menu.rightPanelPriceObject, menu.rightPanelDollar, menu.rightPanelPremiumIcon) = (price.Tag, price.Coins, price.Cash);
    }

    /// <summary>An upgrade under way: how far it is, as a number and a ring, and the time left.</summary>
    private static void AddWait(logicScript menu, SceneObject line)
    {
        var share = PageKit.Heading(line, "", Theme.Small, Theme.Muted);
        var ring = PageKit.Picture(line, MenuIcons.Ring, 34, Theme.Line);
        menu.rightPanelTimerText = PageKit.Heading(line, "", 30, Theme.Accent, Anchor.Right);
        menu.upgradeRing = ring.Object.Add<RadialProgressBar>(progress =>
        {
            (progress.LoadingText, progress.ProgressIndicator) = (share.Object, share);
            progress.LoadingBar = Ui.Picture(ring.Object, MenuIcons.Ring, Theme.Accent, "Done");
            progress.LoadingBar.Fill = FillDirection.Radial;
        });
    }

    public static void AddStances(logicScript menu, SceneObject panel)
    {
        menu.stanceRightPanel = panel.Parent!;
        PageKit.Heading(panel, "", 38).Says("Stance");
        var crouch = new RentalCard(panel, "Crouch", menu.handleStanceCrouchPreviewButton, menu.handleStanceCrouchBuyButton);
        var prone = new RentalCard(panel, "Prone", menu.handleStancePronePreviewButton, menu.handleStanceProneBuyButton);
        (menu.stanceCrouchDescriptionText, menu.stanceProneDescriptionText) = (crouch.Description, prone.Description);
        (menu.stanceCrouchDurationText, menu.stanceProneDurationText) = (crouch.Duration, prone.Duration);
        (menu.stanceCrouchRightPanelTimerText, menu.stanceProneRightPanelTimerText) = (crouch.Timer, prone.Timer);
        (menu.stanceCrouchRightPanelCostText, menu.stanceProneRightPanelCostText) = (crouch.Cost, prone.Cost);
        (menu.stanceCrouchRightPanelBuyObject, menu.stanceProneRightPanelBuyObject) = (crouch.Buy, prone.Buy);
        (menu.stanceCrouchRightPanelLockObject, menu.stanceProneRightPanelLockObject) = (crouch.Lock, prone.Lock);
    }

    public static void AddSkins(logicScript menu, SceneObject panel)
    {
        menu.skinRightPanel = panel.Parent!;
        PageKit.Heading(panel, "", 38).Says("Skin");
        var one = new RentalCard(panel, "Skin", menu.handleSkin1PreviewButton, menu.handleSkin1BuyButton, "1");
        var two = new RentalCard(panel, "Skin", menu.handleSkin2PreviewButton, menu.handleSkin2BuyButton, "2");
        var three = new RentalCard(panel, "Skin", menu.handleSkin3PreviewButton, menu.handleSkin3BuyButton, "3");
        menu.skinCards = [one.Card, two.Card, three.Card];
        (menu.skin1Image, menu.skin2Image, menu.skin3Image) = (one.Picture, two.Picture, three.Picture);
        (menu.skin1RightPanelDescriptionText, menu.skin2RightPanelDescriptionText, menu.skin3RightPanelDescriptionText) =
            (one.Description, two.Description, three.Description);
        (menu.skin1RightPanelTimerText, menu.skin2RightPanelTimerText, menu.skin3RightPanelTimerText) = (one.Timer, two.Timer, three.Timer);
        (menu.skin1RightPanelCostText, menu.skin2RightPanelCostText, menu.skin3RightPanelCostText) = (one.Cost, two.Cost, three.Cost);
        (menu.skin1RightPanelBuyObject, menu.skin2RightPanelBuyObject, menu.skin3RightPanelBuyObject) = (one.Buy, two.Buy, three.Buy);
        (menu.skin1RightPanelLockedObj, menu.skin2RightPanelLockedObj, menu.skin3RightPanelLockedObj) = (one.Lock, two.Lock, three.Lock);
    }

    private static void AddStats(logicScript menu, SceneObject panel)
    {
        (menu.powerNewUIVal, menu.powerMaxUIVal, menu.powerNewUIMaxUpgValObj, menu.powerNewUICurrentUpgValObj, menu.powerNewUIIncreUpgValObj, menu.displayPowerIncreText) = Row("Power");
        (menu.stabilityNewUIVal, menu.stabilityMaxUIVal, menu.stabilityNewUIMaxUpgValObj, menu.stabilityNewUICurrentUpgValObj, menu.stabilityNewUIIncreUpgValObj, menu.displayStabilityIncreText) = Row("Stability");
        (menu.zoomNewUIVal, menu.zoomMaxUIVal, menu.zoomNewUIMaxUpgValObj, menu.zoomNewUICurrentUpgValObj, menu.zoomNewUIIncreUpgValObj, menu.displayZoomIncreText) = Row("Zoom");
        (menu.capacityNewUIVal, menu.capacityMaxUIVal, menu.capacityNewUIMaxUpgValObj, menu.capacityNewUICurrentUpgValObj, menu.capacityNewUIIncreUpgValObj, menu.displayCapacityIncreText) = Row("Capacity");
        (menu.rtNewUIVal, menu.rtMaxUIVal, menu.rtNewUIMaxUpgValObj, menu.rtNewUICurrentUpgValObj, menu.rtNewUIIncreUpgValObj, menu.displayReloadIncreText) = Row("Reload time");
        (menu.frNewUIVal, menu.frMaxUIVal, menu.frNewUIMaxUpgValObj, menu.frNewUICurrentUpgValObj, menu.frNewUIIncreUpgValObj, menu.displayFireRateIncreText) = Row("Fire rate");
        (menu.healthNewUIVal, menu.healthMaxUIVal, menu.healthNewUIMaxUpgValObj, menu.healthNewUICurrentUpgValObj, menu.healthNewUIIncreUpgValObj, menu.displayHealthIncreText) = Row("Health");

        (Text, Text, SceneObject, Slider, SceneObject, Text) Row(string term)
        {
            var row = Ui.Column(panel, 2, term).Sized(400, StatHeight).Object;
            var line = PageKit.Line(row, 34);
            PageKit.Label(line, "", Theme.Small, Theme.Muted).Says(term).Grow();
            var value = PageKit.Heading(line, "", 26, align: Anchor.Right);
            // Equally wide in every row, so that the numbers line up.
            var gain = PageKit.Heading(line, "", Theme.Small, Theme.Good).Sized(46, 34).Hug(false);
            PageKit.Label(line, "/", 22, Theme.Muted);
            var best = PageKit.Label(line, "", 22, Theme.Muted, Anchor.Right).Sized(44, 34).Hug(false);

            // Three bars, from back to front: the best value, the one after the next level, and the current one.
            var track = Ui.Rectangle(row, Theme.Sunken, "Track").Sized(400, 8);
            track.CornerSize = 3;
            var bestBar = Bar(track.Object, Theme.Line, "Best");
            var gainBar = Bar(track.Object, Theme.Good, "Gain");
            var slider = Ui.Box(track.Object, "Value").Object.Add<Slider>(slider => (slider.MovesOnClick, slider.TakesFocus, slider.PressScale) = (false, false, 1));
            slider.Bar = Ui.Rectangle(slider.Object, Theme.Accent, "Fill").Object.Rect;
            return (value, best, bestBar, slider, gainBar, gain);
        }

        static SceneObject Bar(SceneObject track, Color color, string name)
        {
            var bar = Ui.Rectangle(track, color, name);
            // The bar's length is set by scaling it from its left end.
            bar.Object.Rect!.Pivot = new Vector2(0, 0.5f);
            return bar.Object;
        }
    }

    private static void AddLocks(logicScript menu, SceneObject panel)
    {
        var parts = Notice("Locked");
        menu.rightPanelLockedObj = parts;
        PageKit.Heading(parts, "", Theme.Small, Theme.Accent).Says("Parts first");
        (menu.item1Text, menu.item1MinLvlText, menu.item1MaxLvlText, menu.item1TickMarkObj) = Requirement();
        (menu.item2Text, menu.item2MinLvlText, menu.item2MaxLvlText, menu.item2TickMarkObj) = Requirement();
        (menu.item3Text, menu.item3MinLvlText, menu.item3MaxLvlText, menu.item3TickMarkObj) = Requirement();

        var gear = Notice("Gear locked");
        menu.rightPanelGearLockedObj = gear;
        menu.rightPanelGearLockTextDescription = PageKit.Paragraph(gear, "", Theme.Small, Theme.Ink);
        menu.rightPanelDisableBuyImage = Ui.Box(panel, "Closed").Sized(0, 0).Object;

        SceneObject Notice(string name)
        {
            var face = Ui.Rectangle(panel, Theme.Sunken, name).Sized(400, 100);
            (face.CornerSize, face.Border, face.BorderColor) = (Theme.CornerSize, 1.5f, Theme.Line);
            var column = face.Object.Add<VerticalLayout>().Pad(18, 14);
            (column.Stretches, column.FitsLength, column.Spacing) = (true, true, 6);
            face.Object.SetActive(false);
            return face.Object;
        }

        (Text, Text, Text, SceneObject) Requirement()
        {
            var line = PageKit.Line(parts, 34);
            var name = PageKit.Label(line, "", Theme.Small).Grow();
            var has = PageKit.Heading(line, "", Theme.Small, Theme.Muted);
            PageKit.Label(line, "/", Theme.Small, Theme.Muted);
            var needs = PageKit.Heading(line, "", Theme.Small);
            // The tick keeps its place while it is hidden, so that the levels line up.
            var tick = Ui.Picture(PageKit.Place(line, 24), Theme.Check, Theme.Good);
            return (name, has, needs, tick.Object);
        }
    }

    /// <summary>The card of a stance or a skin to rent.</summary>
    private sealed class RentalCard
    {
        public RentalCard(SceneObject panel, string term, Action tryOn, Action rent, string number = "")
        {
            var face = Ui.Rectangle(panel, Theme.Raised, $"{term} {number}").Sized(400, 177);
            (face.CornerSize, face.Border, face.BorderColor, face.TakesPointer) = (Theme.CornerSize, 1.5f, Theme.Line, true);
            Card = face.Object;
            var card = Card.Add<Button>();
            (card.Face, card.HoverBorder, card.PressScale) = (face, Theme.Accent, 1);
            card.Clicked += logicScript.Click;
            card.Clicked += tryOn;
            var column = Ui.Column(face.Object, 4, "Content").Pad(18, 14).Object;
            var head = PageKit.Line(column, 44);
            Picture = Ui.Picture(head, null, name: "Picture").Sized(150, 44);
            Picture.Object.SetActive(number.Length > 0);
            PageKit.Heading(head, "", 28).Says(term);
            PageKit.Heading(head, number, 28).Grow();
            Timer = PageKit.Heading(head, "", 26, Theme.Accent, Anchor.Right);
            Lock = PageKit.Picture(head, MenuIcons.Lock, 30, Theme.Muted).Object;
            Description = PageKit.Label(column, "", Theme.Small, Theme.Muted);
            var foot = PageKit.Line(column, 64);
            Duration = PageKit.Label(foot, "", Theme.Small, Theme.Muted).Grow();
            var price = new PriceButton(foot, rent);
            price.Button.Sized(190, 64);
            price.Button.Label!.Object.SetActive(false);
            price.Tag.Parent!.Rect!.Fill(8, 8, 8, 8);
            price.Coins.SetActive(false);
            (Buy, Cost) = (price.Button.Object, price.Amount);
        }

        public SceneObject Card { get; }
        public Image Picture { get; }
        public Text Description { get; }
        public Text Duration { get; }
        public Text Timer { get; }
        public Text Cost { get; }
        public SceneObject Buy { get; }
        public SceneObject Lock { get; }
    }
}
