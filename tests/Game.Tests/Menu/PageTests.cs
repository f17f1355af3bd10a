using System.Numerics;
using Vostrel.Engine;
using static Vostrel.Game.UIPage;

namespace Vostrel.Game.Tests;

public sealed class PageTests : IDisposable
{
    private readonly World _world = new(seed: 1);
    private readonly List<string> _log = [];

    public PageTests()
    {
        Log.Enabled = true;
        Log.Sink = _log.Add;
        FirstValues.Restore();
    }

    [Fact]
    public void OnlyTheFirstPageOfAnIdIsShownAndOnlyOnce()
    {
        var pages = new SceneObject("Pages").Add<UIManager>();
        var (first, second) = (Add(EUIPageId.PVP_PAGE), Add(EUIPageId.PVP_PAGE));

        pages.ShowPage(EUIPageId.PVP_PAGE);
        // Others may hide a page behind the manager's back. In the manager's records, it is still shown.
        first.Object.SetActive(false);
        pages.ShowPage(EUIPageId.PVP_PAGE);

        Assert.Equal((true, false, false), (pages.isShowingPage(EUIPageId.PVP_PAGE), first.Object.IsActive, second.Object.IsActive));
        pages.HidePage(EUIPageId.PVP_PAGE);
        pages.HidePage(EUIPageId.PVP_PAGE);
        pages.HidePage(EUIPageId.SHOP_PAGE);
        Assert.Equal("Page Not exits : PVP_PAGE", _log[2]);
        Assert.EndsWith("to the scene : SHOP_PAGE", _log[4]);

        CommonBgScript Add(EUIPageId id)
        {
            var page = new SceneObject("Page", active: false).Add<CommonBgScript>(page => page.m_PageId = id);
            pages.m_lstOfPages.Add(page);
            return page;
        }
    }

    [Fact]
    public void AButtonGivesWayWhileItIsPressedAndNeverStaysSmall()
    {
        var canvas = Ui.Canvas("Canvas").Object;
        var button = Ui.Box(canvas, "Button").Fill().Object;
        button.Add<PointerArea>(area => area.Pressed += () => button.SetActive(_world.Time.Frame < 10));
        Ui.Rectangle(button, Color.White).Fill().TakesPointer = true;
        var effect = button.Add<ButtonScaleDown>();
        effect.IsEnabled = false;
        Assert.Equal(Vector3.One, button.LocalScale);
        effect.IsEnabled = true;
        _world.Step(0.1f);

        Assert.Equal((0.9f, 1), (ScaleAfter(held: true), ScaleAfter(held: false)));
        while (_world.Time.Frame < 10)
            _world.Step(0.1f);
        Assert.Equal(1, ScaleAfter(held: true));
        Assert.False(button.IsActive);

        float ScaleAfter(bool held)
        {
            _world.Input.MovePointer(_world.Screen.Center, Vector2.Zero);
            _world.Input.SetButton(0, held);
            _world.Step(0.1f);
            return button.LocalScale.X;
        }
    }

    [Fact]
    public void OnlyThePageOnTopGoesBack()
    {
        var taken = "";
        var sheet = Page("sheet", 3);
        PageKit.Sheet(sheet, "Store", () => taken += "sheet ");
        PageKit.Question(Page("question", 40), "Quit game?", () => taken += "yes ", () => Close("question"));
        PageKit.Dialog(Page("message", 41));
        _world.Step(0.02f);

        // A message without a back button keeps the player there, and nothing below it reacts.
        Assert.True(UIManager.GoBack());
        Assert.Equal("", taken);
        _world.FindNamed("message")!.SetActive(false);
        Assert.True(UIManager.GoBack() && UIManager.GoBack());
        Assert.Equal("question sheet ", taken);
        sheet.Get<BackHandler>()!.Button!.Object.SetActive(false);
        Assert.False(UIManager.GoBack());

        static SceneObject Page(string name, int order) => PageKit.Canvas(name, order);

        void Close(string name)
        {
            taken += name + " ";
            _world.FindNamed(name)!.SetActive(false);
        }
    }

    [Fact]
    public void ADialogHasItsSizeInItsFirstFrame()
    {
        var panel = PageKit.Question(PageKit.Canvas("Page"), "Delete profile?", () => { }, () => { });
        var cards = PageKit.Cards(PageKit.Sheet(PageKit.Canvas("Sheet"), "Store", () => { }), 300, 200);
        var card = PageKit.Card(cards, "Card");
        var text = PageKit.Paragraph(card, new string('a', 40) + " " + new string('b', 40));
        _world.Step(0.02f);
        var first = (panel.Rect!.Size, card.Rect!.Size, text.Object.Rect!.Size);
        _world.Step(0.02f);
        _world.Step(0.02f);

        Assert.Equal((panel.Rect.Size, card.Rect.Size, text.Object.Rect.Size), first);
    }

    [Fact]
    public void ABlinkerPutsOutTheOneBeforeIt()
    {
        var fsm = new SceneObject("Menu").Add<CGameFSM>();
        fsm.Tutorial_Blinker = [.. Enumerable.Range(0, 9).Select(i => Blinker($"Blinker {i}"))];

        fsm.Turn_On_Blinker(7);
        fsm.Turn_On_Blinker(8);

        Assert.Equal([8], Enumerable.Range(0, 9).Where(i => fsm.Tutorial_Blinker[i].IsActive));
        Assert.Equal(Vector3.Zero, fsm.Tutorial_Blinker[7].Child(1)!.LocalScale);

        static SceneObject Blinker(string name)
        {
            var blinker = new SceneObject(name, active: false);
            _ = new SceneObject("Mark", blinker);
            _ = new SceneObject("Arrow", blinker);
            return blinker;
        }
    }

    [Theory]
    [InlineData(2340, 1080, 3)]
    [InlineData(2000, 1000, 3)]
    [InlineData(1500, 1000, 1)]
    [InlineData(1300, 1000, 1)]
    [InlineData(1250, 1000, 2)]
    [InlineData(1600, 1000, 2)]
    public void PartsSuitTheShapeOfTheWindow(int width, int height, float scale)
    {
        var part = new SceneObject("Part");
        part.Add<RectTransformResizerScript>(resizer =>
            (resizer._ScaleValForPad, resizer._ScaleValForNormalPhone, resizer._ScaleValForLongPhone) = (1, 2, 3));
        Main.aspectRatio = (float)width / height;

        _world.Step(0.02f);
        _world.Step(0.02f);

        Assert.Equal(new Vector3(scale), part.LocalScale);
    }

    [Fact]
    public void ADraggedModelTiltsAndSpringsBack()
    {
        var model = new SceneObject("Rifle");
        model.Add<GunRotation>();
        Step(2);
        var input = _world.Input;
        input.MovePointer(new(500, 500), default);
        input.SetButton(0, true);
        Step(1);
        input.MovePointer(new(500, 440), default);
        Step(12);
        Assert.InRange(model.LocalEuler.X, 0.5f, 1.2f);

        input.SetButton(0, false);
        Step(60);

        Assert.Equal(0, model.LocalEuler.X, 3);
    }

    [Fact]
    public void ColoursFollowOneAnother()
    {
        var text = new SceneObject("Text").Add<Text>();
        text.Object.Add<colorLerpScript>(cycle =>
        {
            (cycle.textToChange, cycle.isText, cycle.autoStart, cycle.lerpTime) = (text, true, true, 2.01f);
            cycle.colorOffsets = [Color.Black, new Color(1, 0, 0), new Color(0, 1, 0)];
        });

        var seen = new List<Color>();
        for (var i = 0; i < 4; i++)
        {
            Step(30);
            seen.Add(text.Color);
        }

        Assert.Equal(["R", "G", "-", "R"], seen.Select(color => color.R > 0.8f ? "R" : color.G > 0.8f ? "G" : "-"));
    }

    public void Dispose()
    {
        Log.Sink = Console.WriteLine;
        _world.Dispose();
    }

    private void Step(int frames)
    {
        for (var i = 0; i < frames; i++)
            _world.Step(1 / 60f);
    }
}
