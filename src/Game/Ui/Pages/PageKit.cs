using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The widgets that every page is built from. Rows, columns and grids do the layout, so that nothing is placed by hand.</summary>
internal static partial class PageKit
{
    /// <summary>A page's margins, and the height of the line with its heading and the player's money.</summary>
    public const float Edge = 48, HeadTop = 32, HeadHeight = 64;

    /// <summary>Maximum width of a page. In wider windows it stays centred.</summary>
    public const float MaxWidth = 2464;

    /// <summary>The menu's dialogs lie above all its pages.</summary>
    public const int DialogOrder = 40;

    private const float Gap = 20, AnswerWidth = 360;
    private const float EntrySeconds = 0.22f;
    private const string Entry = "Entry";

    /// <summary>Room for energy and money at the right of the heading.</summary>
    private const float MoneyWidth = 950;

    /// <summary>A hidden page on a canvas of its own, known to the scene's page manager.</summary>
    public static T Page<T>(UIManager pages, UIPage.EUIPageId id, int order = 0) where T : UIPage, new()
    {
        var item = HiddenCanvas($"{id}", order);
        var page = item.Add<T>(page =>
        {
            page.m_PageId = id;
            page.m_PageAnimator = item.Get<Animator>();
            page.m_EntryAnimationName = Entry;
        });
        pages.m_lstOfPages.Add(page);
        return page;
    }

    /// <summary>A canvas whose content is drawn larger in narrow windows.</summary>
    public static SceneObject Canvas(string name, int order = 0, bool active = true)
    {
        var canvas = Ui.Canvas(name, order);
        canvas.Room = new(1600, 1080);
        canvas.Object.SetActive(active);
        return canvas.Object;
    }

    /// <summary>A hidden canvas that fades in whenever it is shown.</summary>
    public static SceneObject HiddenCanvas(string name, int order)
    {
        var item = Canvas(name, order, active: false);
        item.Add<CanvasGroup>();
        item.Add<Animator>(animator => animator.Add(new AnimationClip(Entry, EntrySeconds).Fade("", (0, 0), (EntrySeconds, 1))).DefaultState = Entry);
        return item;
    }

    /// <summary>A page over the whole window: a heading with a back button, and below it a column for the rest.</summary>
    public static SceneObject Sheet(SceneObject page, string term, Action back)
    {
        var cover = Ui.Backdrop(page, 0.93f);
        cover.ColorBelow = Theme.Night.WithAlpha(0.8f);
        return Frame(page, term, back);
    }

    /// <summary>A page that leaves the scene in view, with panels at its sides and a bar below.</summary>
    public static Stage Stage(SceneObject page, string term, Action back)
    {
        // The heading has to be legible against any sky.
        var shade = Ui.Rectangle(page, Theme.Night.WithAlpha(0.75f), "Shade");
        shade.ColorBelow = Theme.Night.WithAlpha(0);
        shade.Object.Rect!.Stretch(new(0, 0.8f), new(1, 1), default, default);
        return new Stage(Frame(page, term, back));
    }

    /// <summary>A dialog: a panel in the middle of a dimmed page, as high as its content. It keeps Escape from what lies below.</summary>
    public static SceneObject Dialog(SceneObject page, float width = 820)
    {
        Ui.Backdrop(page).Object.Add<BlurrManager>();
        page.Add<BackHandler>();
        var panel = Ui.Panel(page, Theme.Surface.WithAlpha(0.98f)).At(Anchor.Center, 0, 0, width, 100).Object;
        var column = panel.Add<VerticalLayout>().Pad(48, 44);
        (column.Spacing, column.Stretches, column.FitsLength) = (Gap, true, true);
        return panel;
    }

    /// <summary>Dims a page, with a spinner in its middle. It keeps clicks and Escape from what lies below.</summary>
    public static SceneObject WaitingPage(SceneObject page)
    {
        Ui.Backdrop(page, 0.35f);
        page.Add<BackHandler>();
        var middle = Ui.Column(page);
        middle.Align = Anchor.Center;
        Waiting(middle.Object, 96);
        return page;
    }

    /// <summary>A dialog with a heading and a cross to close it.</summary>
    public static SceneObject Dialog(SceneObject page, string term, Action close, float width = 900)
    {
        var panel = Dialog(page, width);
        var head = Line(panel, HeadHeight);
        Heading(head, "").Says(term).Grow();
        IconButton(head, Theme.Cross, close, ButtonLook.Quiet, "Close").Sized(HeadHeight, HeadHeight).LeadsBack(page);
        return panel;
    }

    /// <summary>A dialog with a question and the answers yes and no.</summary>
    public static SceneObject Question(SceneObject page, string term, Action yes, Action no, ButtonLook look = ButtonLook.Primary)
    {
        var panel = Dialog(page);
        Message(panel, term);
        Answers(panel, ("Yes", yes, look), ("No", no, ButtonLook.Secondary))[1].LeadsBack(page);
        return panel;
    }

    /// <summary>A hidden column that covers a dialog when shown, for what follows an answer, such as a wait or an error.</summary>
    public static SceneObject Next(SceneObject panel, string name)
    {
        var cover = Ui.Panel(panel, Theme.Surface.WithAlpha(1), name).Object;
        cover.Rect!.IgnoresLayout = true;
        var column = cover.Add<VerticalLayout>().Pad(48, 30);
        (column.Spacing, column.Stretches, column.Align) = (Gap, true, Anchor.Center);
        cover.SetActive(false);
        return cover;
    }

    /// <summary>The text of a dialog, centred.</summary>
    public static Text Message(SceneObject panel, string term)
    {
        var text = Paragraph(panel, "", Theme.Large, Theme.Ink, Anchor.Center).Says(term);
        Space(panel, 4);
        return text;
    }

    /// <summary>The buttons at the bottom of a dialog. Enter presses the primary one.</summary>
    public static Button[] Answers(SceneObject panel, params (string Term, Action Click, ButtonLook Look)[] answers)
    {
        var line = Line(panel, Theme.ButtonHeight, Anchor.Center);
        line.Get<HorizontalLayout>()!.SharesLength = answers.Length > 1;
        return [.. answers.Select(Add)];

        Button Add((string Term, Action Click, ButtonLook Look) answer)
        {
            var button = Button(line, answer.Term, answer.Click, answer.Look).Sized(AnswerWidth, 0);
            button.IsDefault = answer.Look == ButtonLook.Primary;
            return button;
        }
    }

    private static SceneObject Frame(SceneObject page, string term, Action back)
    {
        page.Add<PageHead>();
        var frame = Ui.Column(page, Gap, "Sheet").Fill(Edge, Edge, Edge, HeadTop).Object;
        frame.Rect!.MaxWidth = MaxWidth;
        var head = Line(frame, HeadHeight);
        // In a box of its own, so that the heading keeps its place while the arrow is hidden.
        IconButton(Place(head, HeadHeight), Theme.ArrowLeft, back, ButtonLook.Quiet, "Back").Fill().LeadsBack(page);
        Ui.Heading(head, "", 60).Says(term).Grow();
        Ui.Box(head, "Money").Sized(MoneyWidth, HeadHeight);
        return frame;
    }
}

/// <summary>Marks a canvas with a heading: the player's rank makes room for it.</summary>
internal sealed class PageHead : Component;

/// <summary>The frame of a page that shows something in the scene.</summary>
internal sealed class Stage
{
    /// <summary>Path from the page to <see cref="View"/>.</summary>
    public const string ViewPath = "Sheet/Middle/View";

    private readonly SceneObject _frame;
    private readonly SceneObject _middle;

    public Stage(SceneObject frame)
    {
        _frame = frame;
        _middle = Ui.Row(frame, 0, "Middle").Grow().Object;
        var view = Ui.Column(_middle, 0, "View").Grow();
        (view.Align, view.Stretches) = (Anchor.Bottom, false);
        View = view.Object;
    }

    /// <summary>The space between the panels, in which the scene is seen: a column aligned to its lower edge.</summary>
    public SceneObject View { get; }

    /// <summary>A column on a panel at the left or right edge.</summary>
    public SceneObject Side(Anchor edge, float width = 480)
    {
        var others = _middle.Children.ToArray();
        var panel = Ui.Panel(_middle, name: $"{edge}").Sized(width, 0).Object;
        if (edge == Anchor.Left)
            Array.ForEach(others, other => other.MoveToLast());
        return Ui.Column(panel, 14, "Content").Pad(26, 24).Object;
    }

    /// <summary>A panel at the right edge that ends where its content does.</summary>
    public SceneObject ShortSide(float width = 480)
    {
        var place = Ui.Column(_middle, 0, "Right").Sized(width, 0).Object;
        var column = Ui.Panel(place).Object.Add<VerticalLayout>().Pad(26, 24);
        (column.Spacing, column.Stretches, column.FitsLength) = (14, true, true);
        return column.Object;
    }

    /// <summary>A row along the lower edge.</summary>
    public SceneObject Bar(float height = 96) => PageKit.Line(_frame, height);
}
