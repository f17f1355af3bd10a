using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>
/// Builds the lobby's pages besides the main one: a frame that the armoury, the upgrades and the gear share,
/// with a bar of its own for each of them and the panels of the chosen item at the right.
/// </summary>
internal static class LobbyPages
{
    public const float BarHeight = 132;

    private const float FightWidth = 300;

    public static void Add(logicScript menu)
    {
        var page = PageKit.HiddenCanvas("Lobby", 0);
        menu.lobbyPages = page;
        var stage = PageKit.Stage(page, "Armory", menu.MainBackButton);
        menu.pageTitle = page.GetAllBelow<Text>()[0];
        menu.pageBackButton = page.GetAllBelow<Button>()[0];
        // MainBackButton plays its own sound once the page has closed.
        menu.pageBackButton.Clicked -= logicScript.Click;
        LobbyPanels.AddItem(menu, stage.ShortSide());
        LobbyPanels.AddStances(menu, stage.ShortSide());
        LobbyPanels.AddSkins(menu, stage.ShortSide());
        menu.armoryObject = Armoury(menu, stage.Bar(BarHeight));
        menu.newUpgradesObject = Upgrades(menu, stage.Bar(BarHeight));
        menu.gearObject = Gear(menu, stage.Bar(BarHeight));
        AddGunLock(menu, stage.View);
        // The mouse can take hold of the rifle anywhere in the view.
        var grip = Ui.Box(stage.View, "Rifle");
        grip.IgnoresLayout = true;
        menu.turning.Area = grip.Object.Add<PointerArea>();
        menu.armouryGrip = grip.Object;
    }

    private static SceneObject Armoury(logicScript menu, SceneObject bar)
    {
        Action[] choices = [menu.handleGunSVDButton, menu.handleGunScottSXButton, menu.handleGunMMButton, menu.handleGunWMButton, menu.handleGunT7Button];
        var cards = choices.Select((choose, gun) => new ItemButton(bar, Guns.All[gun].Term, null, choose, RiflePictures.Get(gun))).ToArray();
        (menu.armorySvdHighlightImage, menu.armorySXHighlightImage, menu.armoryMMHighlightImage, menu.armoryWMHighlightImage, menu.armoryT7HighlightImage) =
            (cards[0].Mark, cards[1].Mark, cards[2].Mark, cards[3].Mark, cards[4].Mark);
        (menu.armorySXHighlightImageUnlock, menu.armoryMMHighlightImageUnlock, menu.armoryWMHighlightImageUnlock, menu.armoryT7HighlightImageUnlock) =
            (cards[1].Badge, cards[2].Badge, cards[3].Badge, cards[4].Badge);
        foreach (var card in cards)
            card.Button.Object.Add<LessonGate>();
        menu.gunLocks = [.. cards.Skip(1).Select(card => card.Lock)];

        var price = new PriceButton(bar, menu.handleBuyGunButton, ButtonLook.Secondary);
        price.Button.Sized(FightWidth, 0);
        price.Button.Label!.Object.SetActive(false);
        menu.rifleBarCostButton = price.Button;
        menu.rifleBarStateCostText = price.Amount;
        (menu.rifleBarCoinsTexture, menu.rifleBarPremiumTexture) = (price.Coins, price.Cash);
        return bar;
    }

    private static SceneObject Upgrades(logicScript menu, SceneObject bar)
    {
        var barrel = new ItemButton(bar, "Barrel", LobbyIcons.Barrel, menu.handleUpgradeOnSoldierBarrel);
        var scope = new ItemButton(bar, "Scope", HudIcons.Scope, menu.handleUpgradeOnSoldierScope);
        var clip = new ItemButton(bar, "Magazine", LobbyIcons.Magazine, menu.handleUpgradeOnSoldierClip);
        var bullet = new ItemButton(bar, "Bullet", LobbyIcons.Bullet, menu.handleUpgradeOnSoldierBullet);
        barrel.Button.Object.Add<LessonGate>(gate => gate.IsNeeded = menu => menu.buyBarrelTutorialOn);
        scope.Button.Object.Add<LessonGate>(gate => gate.IsNeeded = menu => menu.buyScopeTutorialOn);
        clip.Button.Object.Add<LessonGate>();
        bullet.Button.Object.Add<LessonGate>();
        (menu.newUpgradeBarrelHighlightImage, menu.newUpgradeScopeHighlightImage, menu.newUpgradeClipHighlightImage, menu.newUpgradeBulletHighlightImage) =
            (barrel.Mark, scope.Mark, clip.Mark, bullet.Mark);
        (menu.barrelNotification, menu.scopeNotification, menu.clipNotification, menu.bulletNotification) = (barrel.Badge, scope.Badge, clip.Badge, bullet.Badge);
        (menu.barrelLvlText, menu.scopeLvlText, menu.clipLvlText, menu.bulletLvlText) = (barrel.Level, scope.Level, clip.Level, bullet.Level);
        (menu.clockBarrel, menu.clockScope, menu.clockClip, menu.clockBullet) = (barrel.Clock, scope.Clock, clip.Clock, bullet.Clock);
        menu.upgradesObj = bar.Add<CMenuUpgradeScript>(tabs =>
        {
            (tabs.barrelText, tabs.scopeText, tabs.clipText, tabs.bulletText) = (barrel.Name, scope.Name, clip.Name, bullet.Name);
            tabs.UpgradeImages = [barrel.Icon!, scope.Icon!, clip.Icon!, bullet.Icon!];
        });
        menu.upgradesFightButton = AddFight(menu, bar);
        return bar;
    }

    private static SceneObject Gear(logicScript menu, SceneObject bar)
    {
        var head = new ItemButton(bar, "Helmet", LobbyIcons.Helmet, menu.handleUpgradeOnSoldierHelmet);
        var body = new ItemButton(bar, "Vest", LobbyIcons.Vest, menu.handleUpgradeOnSoldierPack);
        var limbs = new ItemButton(bar, "Guards", LobbyIcons.Guards, menu.handleUpgradeOnSoldierKnee);
        var stance = new ItemButton(bar, "Stance", LobbyIcons.Stance, menu.handleUpgradeOnSoldierStance);
        var skin = new ItemButton(bar, "Skin", LobbyIcons.Skin, menu.handleUpgradeOnSoldierSkin);
        var accessories = new ItemButton(bar, "Accessories", LobbyIcons.Medal, menu.handleUpgradeOnSoldierAccessory);
        (menu.gearAccessoryHighlightImage, menu.accessoriesLvlText) = (accessories.Mark, accessories.Level);
        (menu.gearHeadHighlightImage, menu.gearBodyHighlightImage, menu.gearLimbHighlightImage, menu.gearStanceHighlightImage, menu.newUpgradeSkinHighlightImage) =
            (head.Mark, body.Mark, limbs.Mark, stance.Mark, skin.Mark);
        (menu.helmetNotification, menu.packNotification, menu.kneeNotification, menu.stanceNotification, menu.skinNotification) =
            (head.Badge, body.Badge, limbs.Badge, stance.Badge, skin.Badge);
        (menu.helmetLvlText, menu.vestLvlText, menu.guardsLvlText, menu.stanceLvlText, menu.skinLvlText) =
            (head.Level, body.Level, limbs.Level, stance.Level, skin.Level);
        menu.gearClockObj = head.Clock;
        AddFight(menu, bar);
        return bar;
    }

    /// <summary>Adds a Duel button, so that the next match is one click away from here, too.</summary>
    private static Button AddFight(logicScript menu, SceneObject bar)
    {
        var fight = DuelPrice.Add(bar, menu.FightFromPage).Sized(FightWidth, 0);
        fight.Label!.Size = 40;
        fight.Object.Add<LessonGate>();
        return fight;
    }

    private static void AddGunLock(logicScript menu, SceneObject view)
    {
        var shade = Ui.Rectangle(view, Theme.Surface.WithAlpha(GunLockCanvas.Shade), "Gun lock").Sized(720, 112);
        (shade.CornerSize, shade.Border, shade.BorderColor) = (Theme.CornerSize, 1.5f, Theme.Line);
        var cover = shade.Object;
        cover.Add<CanvasGroup>();
        // Each part has a box of its own, to which it returns after the unlock animation.
        var row = Ui.Row(cover).Pad(20, 10).Object;
        var rank = Ui.Picture(PageKit.Place(row, 92), null, name: "Rank");
        var lines = Ui.Column(row, 0).Grow().Object;
        var title = Ui.Box(PageKit.Place(lines, 48), "Title");
        var heading = Ui.Heading(title.Object, "", Theme.Body).Says("Special Access Required");
        var text = Ui.Label(Ui.Box(PageKit.Place(lines, 40), "Content").Object, "", Theme.Small);
        menu.gunLockCanvas = cover.Add<GunLockCanvas>(gunLock =>
        {
            (gunLock.BG, gunLock.rankImage, gunLock.titleBG, gunLock.titleText, gunLock.contentText) = (shade, rank, title, heading, text);
            gunLock.ps = new SceneObject("Sparks", menu.stage).Add<ParticleSystem>(sparks => (sparks.Burst, sparks.Size, sparks.Speed) = (30, (0.005f, 0.015f), (0.1f, 0.5f)));
        });
    }
}
