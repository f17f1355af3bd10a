using System.Numerics;

namespace Vostrel.Engine.Tests;

public class PlacingTests
{
    [Theory]
    [InlineData(1920, 1080, 1f)]
    [InlineData(1280, 720, 2 / 3f)]
    [InlineData(1024, 768, 8 / 15f)]
    [InlineData(2560, 1080, 1f)]
    public void EverythingKeepsItsPlaceAndFitsWhateverTheWindow(int width, int height, float scale)
    {
        using var page = new Page();
        var corner = Ui.Box(page.Root).At(Anchor.TopRight, -40, -20, 300, 100);
        var wide = Ui.Box(corner.Object).Fill(10, 10, 10, 10);
        page.World.Screen.SetSize(width, height);
        page.World.Interface.Prepare();

        var box = corner.WorldBounds;
        Assert.Equal(width - 40 * scale, box.Z, 0.01);
        Assert.Equal(height - 20 * scale, box.W, 0.01);
        Assert.Equal(300 * scale, box.Z - box.X, 0.01);
        Assert.Equal(280 * scale, wide.WorldBounds.Z - wide.WorldBounds.X, 0.01);
    }

    [Fact]
    public void PositionsOfTheWindowAreThoseOfTheInterface()
    {
        using var page = new Page(1280, 720);
        var mark = Ui.Box(page.Root).At(Anchor.Center, 0, 0, 20, 20);
        page.World.Interface.Prepare();
        mark.Object.Position = new Vector3(100, 50, 0);
        page.World.Interface.Prepare();

        var box = mark.WorldBounds;
        Assert.Equal(100, (box.X + box.Z) * 0.5f, 0.01);
        Assert.Equal(50, (box.Y + box.W) * 0.5f, 0.01);
    }

    [Theory]
    [InlineData(900)]
    [InlineData(270)]
    public void ARowGivesTextsWhatTheyNeedAndSharesWhatIsLacking(float width)
    {
        using var page = new Page();
        var row = Ui.Row(page.Root, 10).At(Anchor.Center, 0, 0, width, 50).Object;
        var icon = Ui.Rectangle(row, Color.White).Sized(40, 40).Object.Rect!;
        var button = Ui.Button(row, "Upgrade").Hug();
        var price = Ui.Label(row, "12,500").Hug();
        var rest = Ui.Box(row).Grow();
        page.World.Interface.Prepare();

        var (wanted, got) = (MathF.Ceiling(button.Label!.Layout.FullWidth) + 40, button.Object.Rect!.Size.X);
        Assert.Equal(40, icon.Size.X);
        Assert.Equal(width, icon.Size.X + got + price.Object.Rect!.Size.X + rest.Size.X + 30, 0.01);
        if (width > 500)
            Assert.Equal(wanted, got, 0.01);
        else
            Assert.True(got < wanted && rest.Size.X == 0 && price.Layout.Size.X <= price.Object.Rect.Size.X);
    }

    [Theory]
    [InlineData(1000, 3)]
    [InlineData(1300, 3)]
    [InlineData(600, 2)]
    public void CardsFillTheWidthInEvenRows(float width, int columns)
    {
        using var page = new Page();
        var grid = Ui.Grid(page.Root, 290, 100, 10).At(Anchor.Center, 0, 0, width, 900);
        grid.FillsWidth = true;
        var cards = Enumerable.Range(0, 6).Select(_ => Ui.Box(grid.Object)).ToArray();
        page.World.Interface.Prepare();

        Assert.All(cards, card => Assert.Equal((width - 10 * (columns - 1)) / columns, card.Size.X, 0.01));
        Assert.Equal(columns, cards.Count(card => card.WorldBounds.Y == cards[0].WorldBounds.Y));
    }

    [Fact]
    public void AListIsAsLongAsItsRowsAndScrollsToItsEnd()
    {
        using var page = new Page();
        var list = Ui.List(page.Root, spacing: 10).At(Anchor.Center, 0, 0, 400, 300);
        var rows = Enumerable.Range(0, 10).Select(_ => Ui.Rectangle(list.Content!.Object, Color.White).Sized(100, 60)).ToArray();
        rows[3].Object.SetActive(false);
        page.Step(2);

        Assert.Equal(9 * 60 + 8 * 10, list.Content!.Size.Y, 0.01);
        Assert.Equal(1, list.Position);
        Assert.Equal(list.Object.Rect!.WorldBounds.W, rows[0].Object.Rect!.WorldBounds.W, 0.01);

        list.Position = 0;
        page.Step();
        Assert.Equal(list.Object.Rect!.WorldBounds.Y, rows[9].Object.Rect!.WorldBounds.Y, 0.01);
    }

    [Fact]
    public void ADraggedListGlidesAsFarOnAFastMonitorAndStaysWhereTheHandRests()
    {
        Assert.InRange(Glide(framesPerReport: 4) / Glide(framesPerReport: 1), 0.7f, 1.3f);
        Assert.Equal(0, Glide(framesPerReport: 1, rest: 60), 1f);

        // The mouse reports its place 60 times a second.
        static float Glide(int framesPerReport, int rest = 0)
        {
            using var page = new Page();
            var list = Ui.List(page.Root).At(Anchor.Center, 0, 0, 400, 600);
            Ui.Rectangle(list.Content!.Object, Color.White).Sized(100, 9000);
            page.Step(2);
            page.Press(page.World.Screen.Center);
            for (var report = 0; report < 12 + rest; report++)
            {
                if (report < 12)
                    page.MoveTo(page.World.Input.Pointer + new Vector2(0, 15));
                Wait(1);
            }
            var released = list.Offset;
            page.World.Input.SetButton(0, false);
            Wait(120);
            return list.Offset - released;

            void Wait(int reports)
            {
                for (var frame = 0; frame < reports * framesPerReport; frame++)
                    page.World.Step(1 / 60f / framesPerReport);
            }
        }
    }

    [Theory]
    [InlineData("あいうえか。かき", "あいうえ", "か。かき")]
    [InlineData("これはお茶です", "これは", "お茶です")]
    [InlineData("弾が敵に当たる", "弾が敵に", "当たる")]
    [InlineData("次は「的」を撃つ", "次は", "「的」を", "撃つ")]
    public void JapaneseBreaksBetweenWordsAndNeverBeforeAFullStop(string japanese, params string[] expected)
    {
        using var page = new Page();
        var text = Ui.Paragraph(page.Root, japanese, 20).At(Anchor.Center, 0, 0, 101, 300);
        page.World.Interface.Prepare();

        var lines = text.Layout.Letters.ToArray().GroupBy(letter => letter.Position.Y)
            .Select(line => string.Concat(line.Select(letter => letter.Letter.ToString())));
        Assert.Equal(expected, lines);
    }

    [Fact]
    public void ATextThatIsTooLongShrinksAndIsReadBackUnchanged()
    {
        using var page = new Page();
        const string Name = "<b>Ghost</b> of the northern valley";
        var text = Ui.Label(page.Root, Name, 40).At(Anchor.Center, 0, 0, 500, 60);

        Assert.InRange(text.Layout.Size.X, 1, 500);
        Assert.Equal(Name, text.Value);
        Assert.Equal(Name, string.Concat(text.Layout.Letters.ToArray().Select(letter => letter.Letter.ToString())));
    }

    [Fact]
    public void ButtonsInARowShareAFontSize()
    {
        using var page = new Page();
        var row = Ui.Row(page.Root).At(Anchor.Center, 0, 0, 500, 72);
        row.SharesLength = true;
        Button[] buttons = [Ui.Button(row.Object, "Duel"), Ui.Button(row.Object, "A long campaign"), Ui.Button(row.Object, "Glory")];
        page.World.Interface.Prepare();
        var small = buttons[1].Label!.Layout.FontSize;
        Assert.InRange(small, buttons[1].Label!.MinSize, buttons[1].Label!.Size - 1);
        Assert.All(buttons, button => Assert.Equal(small, button.Label!.Layout.FontSize));

        buttons[1].Label!.Value = "Go";
        page.World.Interface.Prepare();
        Assert.All(buttons, button => Assert.Equal(button.Label!.Size, button.Label.Layout.FontSize));
    }

    [Fact]
    public void ACopiedButtonIsItsOwn()
    {
        using var page = new Page();
        var template = Ui.Button(page.Root, "Rifle").At(Anchor.Left, 100, 0, 200, 60);
        var copy = template.Object.Copy(page.Root).Get<Button>()!;
        copy.At(Anchor.Right, -100, 0, 200, 60);
        copy.Label!.Value = "Scope";
        page.Step();

        Assert.Equal("Rifle", template.Label!.Value);
        Assert.Equal("Rifle".Length, template.Label.Layout.Letters.Length);
        Assert.Same(copy.Object, copy.Face!.Object);
        Assert.Equal(1820, copy.Object.Rect!.WorldBounds.Z, 0.01);
    }
}
