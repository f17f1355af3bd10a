using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The medals on the gear page. They replace the stats beside the soldier for accessories, which have none.</summary>
internal sealed class MedalCase : Behaviour
{
    /// <summary>The medals, each with the value of upgrade_accessoriesIndex from which it is owned.</summary>
    private static readonly (string Term, Sprite Picture, int Step)[] Medals = [("Scout medal", Content.Medals.Scout, 2), ("Spotter medal", Content.Medals.Spotter, 3)];

    private readonly List<(Image Face, Image Picture, SceneObject Tick)> _cards = [];
    private SceneObject _case = null!;
    private SceneObject _values = null!;

    /// <param name="values">What is hidden as long as the case is open.</param>
    public static void Add(SceneObject panel, SceneObject values) => panel.Add<MedalCase>(medals =>
    {
        (medals._case, medals._values) = (PageKit.Group(panel, "Medals"), values);
        medals.Fill(medals._case);
    });

    protected override void Enabled() => Follow();

    // Late, because the panel is shown before the slot is chosen.
    protected override void LateFrame() => Follow();

    private void Follow()
    {
        if (logicScript.instance.Alive() is { } menu)
            Show(menu.gearPageOn && menu.indexOfHit == logicScript.MENU_ACCESSORIES, menu.upgrade_accessoriesIndex);
    }

    private void Show(bool isOpen, int step)
    {
        _case.SetActive(isOpen);
        _values.SetActive(!isOpen);
        if (!isOpen)
            return;
        for (var i = 0; i < Medals.Length; i++)
        {
            var isOwned = step >= Medals[i].Step;
            var isNext = !isOwned && (i == 0 || step >= Medals[i - 1].Step);
            var (face, picture, tick) = _cards[i];
            face.BorderColor = isNext ? Theme.Accent : Theme.Line;
            picture.Color = Color.White.WithAlpha(isOwned ? 1 : isNext ? 0.6f : 0.25f);
            tick.SetActive(isOwned);
        }
    }

    private void Fill(SceneObject column)
    {
        var line = PageKit.Line(column, 280);
        line.Get<HorizontalLayout>()!.SharesLength = true;
        foreach (var (term, sprite, _) in Medals)
        {
            var face = Ui.Rectangle(line, Theme.Sunken, term);
            (face.CornerSize, face.Border) = (Theme.CornerSize, 2);
            var card = Ui.Column(face.Object, 8).Pad(12, 14);
            card.Align = Anchor.Center;
            var picture = Ui.Picture(card.Object, sprite).Sized(130, 170);
            PageKit.Paragraph(card.Object, "", Theme.Small, Theme.Ink, Anchor.Top).Says(term);
            var tick = Ui.Picture(face.Object, Theme.Check, Theme.Good, "Owned").At(Anchor.TopRight, -10, -10, 30, 30);
            _cards.Add((face, picture, tick.Object));
        }
        PageKit.Space(column, 4);
        PageKit.Paragraph(column, "", Theme.Small, Theme.Muted).Says("Collector's pieces");
    }
}
