using System.Numerics;

namespace Vostrel.Engine.Tests;

public class PointerTests
{
    private static readonly Vector2 Middle = new(960, 540);

    /// <summary>What stands between the pointer and a button in the middle, and whether the click arrives.</summary>
    public static TheoryData<string, Action<Button>, bool> Obstacles => new()
    {
        { "nothing", _ => { }, true },
        { "greyed out", button => button.IsInteractable = false, false },
        { "component off", button => button.IsEnabled = false, false },
        { "hidden", button => button.Object.SetActive(false), false },
        { "scale 0", button => button.Object.LocalScale = Vector3.Zero, false },
        { "parent of scale 0", button => button.Object.Parent!.LocalScale = Vector3.Zero, false },
        { "group greyed out", button => button.Object.Parent!.Add<CanvasGroup>().IsInteractable = false, false },
        { "group faded out", button => button.Object.Parent!.Add<CanvasGroup>().Alpha = 0, false },
        { "group without pointer", button => button.Object.Parent!.Add<CanvasGroup>().TakesPointer = false, false },
        { "canvas off", button => button.Object.GetInParents<Canvas>()!.IsEnabled = false, false },
        { "canvas without pointer", button => button.Object.GetInParents<Canvas>()!.TakesPointer = false, false },
        { "panel above", button => Ui.Panel(button.Object.Parent!), false },
        { "text above", button => Ui.Label(button.Object.Parent!, "Text"), true },
        { "panel on a lower canvas", _ => Ui.Panel(Ui.Canvas("Lower", -1).Object), true },
        { "panel on a higher canvas", _ => Ui.Panel(Ui.Canvas("Higher", 1).Object), false },
        { "cut off", CutOff, false },
    };

    [Theory]
    [MemberData(nameof(Obstacles))]
    public void AClickArrivesWhereItShould(string obstacle, Action<Button> put, bool arrives)
    {
        using var page = new Page();
        var clicks = 0;
        var button = Ui.Button(Ui.Box(page.Root).Object, "Go", () => clicks++);
        put(button);
        page.Click(Middle);

        Assert.True(clicks == (arrives ? 1 : 0), obstacle);
        Assert.Equal(0, page.World.ErrorCount);
    }

    /// <summary>Taps on a touchpad: press and release come within one frame, and by the next one the pointer may be elsewhere.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void ClicksWithoutLengthArrive(int count)
    {
        using var page = new Page();
        var (clicks, downs, ups, both) = (0, 0, 0, 0);
        Ui.Button(page.Root, "Go", () => clicks++);
        var input = page.World.Input;
        page.MoveTo(Middle);
        for (var i = 0; i < count; i++)
        {
            input.SetButton(0, true);
            input.SetButton(0, false);
        }

        for (var frame = 0; frame < 10; frame++)
        {
            downs += input.IsButtonDown(0) ? 1 : 0;
            ups += input.IsButtonUp(0) ? 1 : 0;
            both += input.IsButtonDown(0) && input.IsButtonUp(0) ? 1 : 0;
            page.Step();
            page.MoveTo(count == 1 ? new Vector2(5, 5) : Middle);
        }

        Assert.Equal((count, count, count, 0), (clicks, downs, ups, both));
        Assert.False(input.IsButtonHeld(0));
    }

    /// <summary>At few frames a second, the mouse has often moved on when the game hears of a click, or has clicked elsewhere as well.</summary>
    [Fact]
    public void EachClickHappensWhereThePointerWas()
    {
        using var page = new Page();
        var input = page.World.Input;
        Vector2[] places = [Middle, new(300, 200), new(50, 700)];
        foreach (var place in places)
        {
            page.MoveTo(place);
            input.SetButton(0, true);
            input.SetButton(0, false);
        }
        page.MoveTo(Vector2.One);

        var seen = new List<Vector2>();
        for (var frame = 0; frame < 2 * places.Length; frame++)
        {
            seen.Add(input.Pointer);
            page.World.Step(0.3f);
        }
        Assert.Equal(places.SelectMany(place => new[] { place, place }), seen);
        Assert.Equal(Vector2.One, input.Pointer);
    }

    /// <summary>Some players double-click everything, and others click somewhere else right away.</summary>
    [Fact]
    public void ADoubleClickIsNotForThePageThatItsFirstHalfOpened()
    {
        using var page = new Page();
        var clicks = "";
        Button? old = null;
        Ui.Button(page.Root, "Next page", () => clicks += "n");
        Ui.Button(page.Root, "Elsewhere", () => clicks += "e").At(Anchor.Left, 0, 0, 100, 100);
        old = Ui.Button(page.Root, "Old page", () => old!.Object.SetActive((clicks += "o").Length < 2));

        for (var i = 0; i < 3; i++)
        {
            page.Step(12);
            page.Click(Middle);
        }
        Assert.Equal("oo", clicks);
        page.Click(new Vector2(50, 540));
        page.Step(30);
        page.Click(Middle);
        Assert.Equal("ooen", clicks);
    }

    [Fact]
    public void ADoubleClickLeavesTheCursorInTheFieldThatItsFirstHalfOpened()
    {
        using var page = new Page();
        var field = Ui.Field(page.Root).At(Anchor.Left, 100, 0, 400, 60);
        Button? again = null;
        again = Ui.Button(page.Root, "Try again", () =>
        {
            again!.Object.SetActive(false);
            field.Edit();
        });

        page.Click(Middle);
        page.Step(6);
        page.Click(Middle);
        Assert.True(field.IsEditing);

        page.Step(20);
        page.Click(Middle);
        Assert.False(field.IsEditing);
    }

    /// <summary>A click on the cover did nothing, so the next one is not the second half of a double click.</summary>
    [Fact]
    public void WhoeverMetACoverThatIsGoneClicksAgainAtOnce()
    {
        using var page = new Page();
        var clicks = 0;
        Ui.Button(page.Root, "Go", () => clicks++);
        var cover = Ui.Box(page.Root, "Cover").Object;
        cover.Add<PointerArea>();

        page.Click(Middle);
        cover.SetActive(false);
        page.Click(Middle);

        Assert.Equal(1, clicks);
    }

    [Fact]
    public void TheGameKnowsWhichPressesAreTheInterfaces()
    {
        using var page = new Page();
        Ui.Button(page.Root, "Go");
        page.Press(new Vector2(100, 100));
        Assert.False(Ui.IsPointerOverWidget);
        page.MoveTo(Middle);
        page.Step();
        Assert.False(Ui.IsPointerOverWidget);

        page.World.Input.SetButton(0, false);
        page.Step();
        page.Press(Middle);
        page.MoveTo(new Vector2(100, 100));
        page.Step();
        Assert.True(Ui.IsPointerOverWidget);
    }

    [Fact]
    public void AListFollowsTheWheelAndADragByAButtonWhichIsNoClick()
    {
        using var page = new Page();
        var clicks = 0;
        var list = Ui.List(page.Root).At(Anchor.Center, 0, 0, 400, 300);
        for (var i = 0; i < 10; i++)
            Ui.Button(list.Content!.Object, "Row", () => clicks++).Sized(100, 100);
        page.Step();
        page.Press(Middle);
        page.MoveTo(Middle + new Vector2(0, 60));
        page.Step();
        page.World.Input.SetButton(0, false);
        page.Step();

        Assert.Equal(0, clicks);
        Assert.True(list.Offset >= 60);

        list.Offset = 0;
        page.Step();
        var bar = list.Bar!.WorldBounds;
        page.Press(new Vector2(bar.X + bar.Z, bar.Y + bar.W) * 0.5f);
        page.MoveTo(page.World.Input.Pointer - new Vector2(0, 60));
        page.Step();
        Assert.InRange(bar.Y - list.Bar.WorldBounds.Y, 58, 62);
        page.World.Input.SetButton(0, false);
        page.Step();

        list.Offset = 0;
        page.World.Input.Turn(-1);
        page.Step(60);
        Assert.True(list.Offset > 60);

        page.Root.SetActive(false);
        page.Root.SetActive(true);
        page.Step(60);
        Assert.Equal(0, list.Offset);
    }

    [Fact]
    public void ASwitchLeavesItsValueToItsHandler()
    {
        using var page = new Page();
        var changes = new List<float>();
        Slider? sound = null;
        sound = Ui.Switch(page.Root, false, () => sound!.Value = 1 - sound.Value);
        sound.Changed += changes.Add;
        page.Click(Middle + new Vector2(40, 0));
        sound.Value = 7;
        sound.Value = -1;

        Assert.Equal([1, 0], changes);
    }

    private static void CutOff(Button button)
    {
        var parent = button.Object.Parent!;
        parent.Rect!.At(Anchor.Left, 0, 0, 400, 400);
        parent.Add<Mask>();
        button.At(Anchor.Left, 860, 0, 200, 100);
    }
}
