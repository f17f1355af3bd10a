using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Builds the calendar of the daily bonus, which shows one page of days at a time.</summary>
internal static class DailyBonusPage
{
    private const int Order = 30, Columns = 4;
    private const float Width = 1180, Padding = 48, Gap = 20, CardHeight = 216;
    private const float CardWidth = (Width - 2 * Padding - (Columns - 1) * Gap) / Columns;

    public static void Add(logicScript menu)
    {
        var page = PageKit.HiddenCanvas("Daily bonus", Order);
        page.Add<DailyBonusScript>();
        menu.showDailyBonus = page;
        var panel = PageKit.Dialog(page, Width);
        panel.Add<BesideSoldier>();

        var head = PageKit.Line(panel, 72);
        PageKit.Heading(head, "", 60).Says("Daily bonus");
        menu.bonusDaysLeft = PageKit.Label(head, "", color: Theme.Muted, align: Anchor.Right).Grow();

        var slots = new BonusSlot[BonusDay.Cycle.Length];
        AddCycle(panel, slots);
        var pages = BonusDay.PageStarts.Select((start, number) => AddDays(panel, number, start, slots)).ToArray();
        menu.bonusSlots = slots;
        (menu.DailBonusWeek1, menu.DailBonusWeek2, menu.DailBonusWeek3, menu.DailBonusWeek4) =
            (pages[0].Days, pages[1].Days, pages[2].Days, pages[3].Days);
        (menu.DailBonusWeek_Header1, menu.DailBonusWeek_Header2, menu.DailBonusWeek_Header3, menu.DailBonusWeek_Header4) =
            (pages[0].Heading, pages[1].Heading, pages[2].Heading, pages[3].Heading);

        PageKit.Space(panel, 4);
        PageKit.Answers(panel, ("Claim", menu.handleDailyBonus, ButtonLook.Primary))[0].LeadsBack(page);
    }

    /// <summary>The whole cycle at a glance: a mark for each day.</summary>
    private static void AddCycle(SceneObject panel, BonusSlot[] slots)
    {
        var line = PageKit.Line(panel, 10);
        var row = line.Get<HorizontalLayout>()!;
        (row.Spacing, row.SharesLength) = (6, true);
        for (var day = 0; day < slots.Length; day++)
        {
            var mark = Ui.Rectangle(line, Theme.Raised, "Mark");
            mark.CornerSize = 3;
            slots[day] = new BonusSlot(day, mark);
        }
    }

    private static (SceneObject Heading, SceneObject Days) AddDays(SceneObject panel, int number, int start, BonusSlot[] slots)
    {
        var end = number + 1 < BonusDay.PageStarts.Length ? BonusDay.PageStarts[number + 1] : slots.Length;
        var heading = PageKit.Label(panel, "", Theme.Small, Theme.Muted);
        heading.Object.Add<SpanText>(text => (text.From, text.To) = (start + 1, end));

        var days = PageKit.Group(panel, $"Days {number}");
        days.Get<VerticalLayout>()!.Spacing = Gap;
        SceneObject row = null!;
        for (var day = start; day < end; day++)
        {
            var column = (day - start) % Columns;
            if (column == 0)
            {
                row = PageKit.Line(days, CardHeight);
                row.Get<HorizontalLayout>()!.Spacing = Gap;
            }
            // The page's last day fills the rest of its row.
            var span = day == end - 1 ? Columns - column : 1;
            slots[day].Build(row, span * CardWidth + (span - 1) * Gap, span > 1);
        }
        return (heading.Object, days);
    }

    /// <summary>The first and last day of a page, in the current language.</summary>
    private sealed class SpanText : Component
    {
        public int From { get; set; }
        public int To { get; set; }

        protected override void Enabled() =>
            Object.Get<Text>()!.Value = ScriptLocalization.Get("Days from to", $"{From}", $"{To}");
    }
}
