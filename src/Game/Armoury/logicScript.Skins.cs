using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// A gun's three skins, rented for cash. A running one paints the gun and brings more experience.
public sealed partial class logicScript
{
    public SceneObject skinRightPanel = null!;
    public SceneObject skin1RightPanelBuyObject = null!;
    public SceneObject skin2RightPanelBuyObject = null!;
    public SceneObject skin3RightPanelBuyObject = null!;

    // Shown on the others while one is rented.
    public SceneObject skin1RightPanelLockedObj = null!;
    public SceneObject skin2RightPanelLockedObj = null!;
    public SceneObject skin3RightPanelLockedObj = null!;

    public Text skin1RightPanelCostText = null!;
    public Text skin2RightPanelCostText = null!;
    public Text skin3RightPanelCostText = null!;
    public Text skin1RightPanelDescriptionText = null!;
    public Text skin2RightPanelDescriptionText = null!;
    public Text skin3RightPanelDescriptionText = null!;
    public Text skin1RightPanelTimerText = null!;
    public Text skin2RightPanelTimerText = null!;
    public Text skin3RightPanelTimerText = null!;

    public SceneObject[] skinCards = [];

    // Thumbnails of the rifle in each skin.
    public Image skin1Image = null!;
    public Image skin2Image = null!;
    public Image skin3Image = null!;

    public Text skinLvlText = null!;

    private SkinRow[] SkinRows => field ??=
    [
        new(skin1RightPanelBuyObject, skin1RightPanelLockedObj, skin1RightPanelCostText, skin1RightPanelDescriptionText, skin1RightPanelTimerText, skin1Image),
        new(skin2RightPanelBuyObject, skin2RightPanelLockedObj, skin2RightPanelCostText, skin2RightPanelDescriptionText, skin2RightPanelTimerText, skin2Image),
        new(skin3RightPanelBuyObject, skin3RightPanelLockedObj, skin3RightPanelCostText, skin3RightPanelDescriptionText, skin3RightPanelTimerText, skin3Image),
    ];

    /// <summary>Where the start of a rental is stored.</summary>
    /// <param name="skin">Counted from 1.</param>
    public static string SkinDateKey(int gun, int skin) => $"Skin{skin}_{Guns.All[gun].Key}_TimeDateInfo";

    public void handleSkin1BuyButton() => RentSkin(1);

    public void handleSkin2BuyButton() => RentSkin(2);

    public void handleSkin3BuyButton() => RentSkin(3);

    public void handleSkin1PreviewButton() => TryOnSkin(1);

    public void handleSkin2PreviewButton() => TryOnSkin(2);

    public void handleSkin3PreviewButton() => TryOnSkin(3);

    public void handleUpgradeOnSoldierSkin()
    {
        ChangeUpgradeLevelTextColor(4);
        if (backButtonClicked)
            return;

        LoadDisplaySkinPattern();
        StandUp();
        ShowPanel(skinRightPanel);
        Mark(GearMarks, newUpgradeSkinHighlightImage);
        if (spawnAnimationDone)
            return;

        Choose(MENU_SKIN);
        if (BestSkin(Main.currentEquippedGunId) > 0)
            InitSkins();
        else
            LoadSkin();
        newCamPos = new Vector3(0.82f, 1.25f, 2.63f);
        DescribeSkins();
        Main.logEvent("GEARS_SKIN");
    }

    /// <summary>Shows the equipped gun's skins on their cards.</summary>
    public void LoadDisplaySkinPattern()
    {
        for (var skin = 0; skin < Main.NumSkins; skin++)
            SkinRows[skin].Picture.Sprite = RiflePictures.Get(Main.currentEquippedGunId, skin + 1);
    }

    /// <returns>The rented skin of the equipped gun, counted from 1, or 0.</returns>
    private static int RentedSkin() => Main.skin3BonusOn ? 3 : Main.skin2BonusOn ? 2 : Main.skin1BonusOn ? 1 : 0;

    private static int PriceOfSkin(int skin) => Main.GetUpgradesCostData(Main.currentEquippedGunId, Main.SKIN, skin - 1);

    private void DescribeSkins()
    {
        for (var skin = 0; skin < Main.NumSkins; skin++)
        {
            var row = SkinRows[skin];
            // The first gun's row holds for all. In the last rank, more experience has no use.
            var bonus = Main.achievements.levelNumber < Achievements.NumRanks - 1
                ? $"{ScriptLocalization.Get("XP Bonus", Main.GunSkinPercentage[0, skin])}, "
                : "";
            row.Description.Value = bonus + TimeText.Length(Main.GunSkinTimer[0, skin]);
            row.Cost.Value = Numbers.Grouped(PriceOfSkin(skin + 1));
            row.Timer.Value = " ";
        }
        ShowRentedSkin();
    }

    /// <summary>Only one skin of a gun is rented at a time.</summary>
    private void ShowRentedSkin()
    {
        var rented = RentedSkin();
        for (var skin = 1; skin <= Main.NumSkins; skin++)
        {
            SkinRows[skin - 1].Buy.SetActive(rented == 0);
            SkinRows[skin - 1].Lock.SetActive(rented != 0 && skin != rented);
        }
        MarkShownSkin();
    }

    /// <summary>Frames the card of the skin on the gun, whether rented or only tried on.</summary>
    private void MarkShownSkin()
    {
        var (gun, rented) = (Main.currentEquippedGunId, RentedSkin());
        for (var skin = 1; skin <= skinCards.Length; skin++)
            skinCards[skin - 1].Choose(rented == 0 ? _previews[gun] == GunFinishes[gun][skin] : skin == rented);
    }

    private void RentSkin(int skin)
    {
        if (waitAfterbuttonClicked)
            return;
        waitAfterbuttonClicked = true;
        if (IsPageButtonBusy || RentedSkin() != 0)
            return;
        var price = PriceOfSkin(skin);
        if (price >= Main.GetTotalCash())
        {
            OfferMoney("Insufficient_Cash", isCash: true);
            return;
        }

        var gun = Main.currentEquippedGunId;
        ReportFirstPurchase("Skin");
        Main.noOfUpgrades = Stored.CountUp("UpgradesNos");
        for (var other = 1; other <= Main.NumSkins; other++)
            Main.GunsOwnedData[gun, Main.SKIN, other - 1] = other == skin ? 1 : 0;
        PayCash(price, SkinRows[skin - 1].Cost.Object.Position);
        Main.playerStats.SetTotalExpenditureCoinBoosters(Main.playerStats.GetTotalExpenditureCoinBoosters() + price);
        Main.instance.SaveGunsOwnedData();
        Stored.SetBool($"skin{skin}BonusOn{gun}", true);
        Stored.SetString(SkinDateKey(gun, skin), StoredDate.ToText(GameClock.Now));
        TakeSkinsOfEquippedGun();

        SetUpgrade(MENU_SKIN);
        Celebrate(InFrontOf(MENU_SKIN));
        ShowRentedSkin();
        InitSkins();
        WriteRentals();
        FulfilMission(NewAchievements.NEWACHV_USE_SKIN);
    }

    private void TryOnSkin(int skin)
    {
        var gun = Main.currentEquippedGunId;
        if (RentedSkin() == 0)
            _previews[gun] = GunFinishes[gun][skin];
        MarkShownSkin();
    }

    private sealed record SkinRow(SceneObject Buy, SceneObject Lock, Text Cost, Text Description, Text Timer, Image Picture);
}
