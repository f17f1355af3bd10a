using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <param name="Values">One for each heading.</param>
internal sealed record RankingRow(int Place, Sprite? Badge, string Name, bool IsPlayer, params string[] Values);

/// <summary>A ranking of players by place.</summary>
internal sealed class Ranking : Component
{
    private const float PlaceWidth = 76, BadgeSize = 48, ValueWidth = 140;

    /// <summary>Players further down may have to scroll to their own row, so it is shown below the list as well.</summary>
    private const int RowsInView = 10;

    private SceneObject _list = null!;
    private SceneObject _own = null!;

    public void Show(IEnumerable<RankingRow> rows)
    {
        foreach (var old in (SceneObject[])[.. _list.Children, .. _own.Children])
            old.Destroy();
        var count = 0;
        _own.SetActive(false);
        foreach (var row in rows)
        {
            Add(_list, row);
            if (++count <= RowsInView || !row.IsPlayer)
                continue;
            Add(_own, row);
            _own.SetActive(true);
        }
    }

    internal void Build(string[] headings)
    {
        if (headings.Length > 0)
            AddHead(headings);
        _list = PageKit.List(Object);
        _own = PageKit.Group(Object, "Own");
        _own.Get<VerticalLayout>()!.Padding = new(0, 0, 16, 0);
        _own.SetActive(false);
    }

    private void AddHead(string[] headings)
    {
        var head = PageKit.Line(Object, 36);
        head.Get<HorizontalLayout>()!.Padding = new(0, 0, 36, 0);
        PageKit.Spring(head);
        foreach (var term in headings)
            Ui.Label(head, "", Theme.Small, Theme.Muted, Anchor.Right).Says(term).Sized(ValueWidth, 36);
    }

    private static void Add(SceneObject list, RankingRow row)
    {
        var face = Ui.Rectangle(list, row.IsPlayer ? Theme.Accent.WithAlpha(0.16f) : Theme.Surface, row.Name).Sized(800, 68);
        face.CornerSize = Theme.CornerSize;
        (face.Border, face.BorderColor) = (1.5f, row.IsPlayer ? Theme.Accent : Theme.Line);
        var line = Ui.Row(face.Object).Pad(20, 8).Object;
        var ink = row.Place <= 3 ? Theme.Accent : Theme.Muted;
        Ui.Heading(line, row.Place.ToString(CultureInfo.InvariantCulture), Theme.Large, ink, Anchor.Center).Sized(PlaceWidth, 0);
        PageKit.Picture(line, row.Badge, BadgeSize).Object.SetActive(row.Badge != null);
        PageKit.Heading(line, row.Name, 28).Grow();
        foreach (var value in row.Values)
            Ui.Heading(line, value, 28, align: Anchor.Right).Sized(ValueWidth, 0);
    }
}
