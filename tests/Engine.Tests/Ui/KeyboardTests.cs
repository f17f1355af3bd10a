namespace Vostrel.Engine.Tests;

public class KeyboardTests
{
    [Fact]
    public void WritingEndsBeforeTheButtonThatTakesTheFocusIsClicked()
    {
        using var page = new Page();
        var events = new List<string>();
        var field = Ui.Field(page.Root, "Code", text => events.Add("end " + text)).At(Anchor.Left, 100, 0, 400, 60);
        field.TakesDigitsOnly = true;
        field.MaxLength = 4;
        var join = Ui.Button(page.Root, "Join", () => events.Add("join")).At(Anchor.Right, -100, 0, 200, 60);
        page.Click(field);
        page.Type("1a23\n456");
        page.Click(join);

        Assert.Equal(["end 1234", "join"], events);
    }

    [Fact]
    public void EscapeLeavesTheFieldFirstAndOnlyThenThePage()
    {
        using var page = new Page();
        var script = page.Root.Add<BackKey>();
        var field = Ui.Field(page.Root);
        field.Value = "Fox";
        page.Step(2);
        page.Click(field);
        page.Type("Owl");
        page.Key(Key.Escape);
        Assert.Equal((false, "Fox", 0), (field.IsEditing, field.Value, script.Presses));

        page.Key(Key.Escape);
        Assert.Equal(1, script.Presses);
    }

    [Fact]
    public void LettersThatComeInOneFrameWithEnterAreSentToo()
    {
        using var page = new Page();
        var sent = "";
        var field = Ui.Field(page.Root);
        field.Value = "Fox";
        field.Submitted += text => sent = text;
        field.Edit();
        page.World.Input.Type('1');
        page.World.Input.Type('6');
        page.Key(Key.Enter);

        Assert.Equal("16", sent);
    }

    [Fact]
    public void SelectedTextIsCopiedReplacedAndPasted()
    {
        using var page = new Page();
        var field = Ui.Field(page.Root);
        field.Value = "north";
        field.Edit();
        page.World.Input.SetKey(Key.Control, true);
        page.Key(Key.C);
        Assert.Equal("north", field.Value);
        page.Key(Key.V);
        page.Key(Key.V);
        page.World.Input.SetKey(Key.Control, false);
        // As long as a finger takes for one press.
        page.World.Input.SetKey(Key.Backspace, true);
        page.Step(6);
        page.World.Input.SetKey(Key.Backspace, false);
        page.Key(Key.Home);
        page.Key(Key.Delete);

        Assert.Equal("orthnort", field.Value);
    }

    [Theory]
    [InlineData("111111")]
    [InlineData("1111")]
    public void APastedNumberReplacesTheOldOne(string old)
    {
        using var page = new Page();
        var field = Ui.Field(page.Root);
        (field.TakesDigitsOnly, field.MaxLength, field.Value) = (true, 6, old);
        page.Step(2);
        page.Click(field);
        page.World.Clipboard.Text = "Come and play!\nRoom code - 234567";
        page.World.Input.SetKey(Key.Control, true);
        page.Key(Key.V);
        Assert.Equal("234567", field.Value);

        // Again, now with more digits behind it.
        page.World.Interface.Focus(null);
        page.Click(field);
        page.World.Clipboard.Text += ", at 20:15";
        page.Key(Key.V);
        Assert.Equal("234567", field.Value);

        page.World.Clipboard.Text = "no number";
        page.Key(Key.V);
        Assert.Equal("234567", field.Value);
    }

    [Fact]
    public void ANumberThatFillsTheFieldIsReplacedOrCorrected()
    {
        using var page = new Page();
        var field = Ui.Field(page.Root);
        (field.TakesDigitsOnly, field.MaxLength, field.Value) = (true, 6, "111111");
        page.Step(2);
        page.Click(field);
        // The last digit is one too many.
        page.Type("2345678");
        Assert.Equal("234567", field.Value);

        page.World.Interface.Focus(null);
        page.Click(field);
        page.Key(Key.End);
        page.Key(Key.Backspace);
        page.Type("9");
        Assert.Equal("234569", field.Value);
    }

    [Fact]
    public void NoHalfOfASurrogatePairIsLeftAtTheLimit()
    {
        using var page = new Page();
        var field = Ui.Field(page.Root);
        field.MaxLength = 5;
        field.Edit();
        page.Type("a\U0001F600b\U0001F600");

        Assert.Equal("a\U0001F600b", field.Value);
    }

    [Fact]
    public void TabWalksOnlyThroughWhatAClickCouldReach()
    {
        using var page = new Page();
        var clicked = "";
        Ui.Button(page.Root, "Covered", () => clicked += "c").At(Anchor.Left, 100, 0, 200, 60);
        Ui.Backdrop(page.Root);
        var greyed = Ui.Button(page.Root, "Greyed", () => clicked += "g").At(Anchor.Center, 0, 200, 200, 60);
        greyed.IsInteractable = false;
        Ui.Button(page.Root, "Yes", () => clicked += "y").At(Anchor.Center, -200, 0, 200, 60);
        Ui.Button(page.Root, "No", () => clicked += "n").At(Anchor.Center, 200, 0, 200, 60);

        page.Key(Key.Space);
        page.Key(Key.Tab);
        page.Key(Key.Space);
        page.Key(Key.Right);
        page.Key(Key.Enter);
        page.Key(Key.Tab);
        page.Key(Key.Enter);

        Assert.Equal("yny", clicked);
    }

    [Fact]
    public void ADoublePressDoesNotAnswerTheQuestionThatItBrought()
    {
        using var page = new Page();
        var answers = 0;
        var answer = Ui.Button(page.Root, "Yes", () => answers++);
        answer.IsDefault = true;
        answer.Object.SetActive(false);
        var field = Ui.Field(page.Root).At(Anchor.Left, 100, 0, 400, 60);
        field.Submitted += _ => answer.Object.SetActive(true);
        field.Edit();

        page.Key(Key.Enter);
        page.Step(6);
        page.Key(Key.Enter);
        Assert.Equal(0, answers);
        page.Step(20);
        page.Key(Key.Enter);
        Assert.Equal(1, answers);
    }

    private sealed class BackKey : Behaviour
    {
        public int Presses { get; private set; }

        protected override void Frame() => Presses += World.Input.IsPressed(Key.Escape) ? 1 : 0;
    }
}
