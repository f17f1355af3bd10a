using System.Reflection;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game.Tests;

/// <summary>The lobby's rules with plain widgets, and a player who presses its buttons.</summary>
internal sealed class Lobby : IDisposable, IHttpTransport
{
    public Lobby(int coins = 0, int cash = 0, int rank = Achievements.NumRanks - 1)
    {
        Run = new GameRun();
        Run.World.Web.Transport = this;
        OnlineObjects.Build();
        Main.SetTotalCoins(coins);
        Main.SetTotalCash(cash);
        Main.achievements.levelNumber = rank;
        Run.Settings.SetInt("tutorialOn", 1);
        Run.Settings.SetInt("buyUpgradeTutorialDone", 1);
        Main.tutorialOn = false;

        var root = new SceneObject("Lobby");
        Menu = new SceneObject("Menu", active: false).Add<logicScript>();
        logicScript.instance = Menu;
        Bind(Menu, root);
        Skeleton.Create(Menu.soldierObj);
        Menu.rightPanelItemUpgradedObj.SetActive(false);
        Menu.doonceLoadingcanvas = true;
        UpgradeBar.Add(Menu);
        StorePage.Add(Menu);
        Open(ref Menu.upgradesPageOn);
        Choose(logicScript.MENU_BARREL);
    }

    public GameRun Run { get; }
    public logicScript Menu { get; }
    public bool IsOnline { get; set; } = true;

    /// <summary>Saving the profile always succeeds: a failure would come from another thread, and open the dialog at any time.</summary>
    public Task<HttpResponse> Send(HttpRequest request, CancellationToken cancel) =>
        Task.FromResult(IsOnline || request.Address == Routes.Profile ? new HttpResponse([]) : HttpResponse.Failed(HttpResponse.NoConnection));

    public void Dispose() => Run.Dispose();

    public void Open(ref bool page)
    {
        Menu.mainPageOn = Menu.armoryPageOn = Menu.upgradesPageOn = Menu.gearPageOn = false;
        page = true;
        Menu.gunSelectionIndex = Main.currentEquippedGunId;
        Main.SetCurrentGunId(Main.currentEquippedGunId);
        Menu.settingUpgradesIndex();
    }

    /// <summary>Presses the place on the soldier that belongs to a slot.</summary>
    public void Choose(int slot)
    {
        Open(ref LobbyItem.At(slot)!.Kind == ItemKind.Part ? ref Menu.upgradesPageOn : ref Menu.gearPageOn);
        Action press = slot switch
        {
            logicScript.MENU_BARREL => Menu.handleUpgradeOnSoldierBarrel,
            logicScript.MENU_SCOPE => Menu.handleUpgradeOnSoldierScope,
            logicScript.MENU_CLIP => Menu.handleUpgradeOnSoldierClip,
            logicScript.MENU_BULLET => Menu.handleUpgradeOnSoldierBullet,
            logicScript.MENU_HEAD => Menu.handleUpgradeOnSoldierHelmet,
            logicScript.MENU_BODY => Menu.handleUpgradeOnSoldierPack,
            logicScript.MENU_KNEE => Menu.handleUpgradeOnSoldierKnee,
            logicScript.MENU_SKIN => Menu.handleUpgradeOnSoldierSkin,
            logicScript.MENU_STANCE => Menu.handleUpgradeOnSoldierStance,
            _ => Menu.handleUpgradeOnSoldierAccessory,
        };
        press();
    }

    public void ShowGun(int gun)
    {
        Open(ref Menu.armoryPageOn);
        new Action[]
        {
            Menu.handleGunSVDButton, Menu.handleGunScottSXButton, Menu.handleGunMMButton, Menu.handleGunWMButton, Menu.handleGunT7Button,
        }[gun]();
    }

    /// <summary>Lets time pass, with what the lobby does in each frame.</summary>
    public void Wait(float seconds)
    {
        const int Rate = 20;
        for (var frame = 0; frame < seconds * Rate; frame++)
            Step(1f / Rate);
    }

    /// <summary>Lets the game clock run without the player looking on.</summary>
    public void Sleep(double seconds) => Run.Wait(TimeSpan.FromSeconds(seconds));

    /// <summary>Buys the next level of what is chosen, waits for it and takes it.</summary>
    public void BuyLevel()
    {
        Menu.handleRightPanelBuyItemClick();
        Wait(0.1f);
        Sleep(UpgradeTimers.TimeDateData.Max());
        Wait(2);
    }

    private void Step(float seconds)
    {
        Run.World.Step(seconds);
        Run.Wait(TimeSpan.FromSeconds(seconds));
        if (Menu.waitAfterbuttonClicked && (Menu.waitAfterbuttonClickedCounter += seconds) > 1)
        {
            Menu.waitAfterbuttonClicked = false;
            Menu.waitAfterbuttonClickedCounter = 0;
        }
        UpgradeTimers.Update();
        if (Menu.armoryPageOn)
            Menu.setGunActiveStatus();
        if (Menu.buyItemButtonClicked)
        {
            Menu.buyItemButtonClicked = false;
            Menu.BuyItem();
        }
        Menu.updateMisc();
        Menu.NewUIUpdate();
        // Requests are answered on another thread, and the test's frames wouldn't wait for it.
        while (Menu.checkingUpdateMisc)
        {
            Thread.Sleep(1);
            Run.World.Step(0);
        }
    }

    /// <summary>Makes an object for every widget that a page would bind.</summary>
    private static void Bind(object owner, SceneObject root)
    {
        foreach (var field in owner.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            if (field.GetValue(owner) != null)
                continue;
            var item = new SceneObject(field.Name, new SceneObject("Holder", root));
            item.Add<UiRect>();
            item.Add<CanvasGroup>();
            if (field.FieldType == typeof(SceneObject))
            {
                item.Add<Animator>();
                field.SetValue(owner, item);
            }
            else if (field.FieldType.IsSubclassOf(typeof(Component)))
            {
                var component = typeof(SceneObject).GetMethod(nameof(SceneObject.Add))!.MakeGenericMethod(field.FieldType).Invoke(item, [null]);
                field.SetValue(owner, component);
                if (component is FeedbackTextPops or CMenuUpgradeScript or GunLockCanvas or RadialProgressBar)
                    Bind(component, root);
            }
        }
    }
}
