using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>One day on the calendar of the daily bonus.</summary>
/// <param name="mark">The day's place in the strip of the whole cycle.</param>
internal sealed class BonusSlot(int day, Image mark)
{
    private static readonly Sprite Rest = Sprite.Icon(
        "M4 9 H16 V16 A4 4 0 0 1 12 20 H8 A4 4 0 0 1 4 16 Z M16 11 H18 A2.5 2.5 0 0 1 18 16 H16 M7.5 6 C6.5 5 8.5 4 7.5 2.5 M12 6 C11 5 13 4 12 2.5", 1.8f);

    private Image _face = null!;
    private Text _name = null!;
    private CanvasGroup _reward = null!;
    private SceneObject _taken = null!;
    private SceneObject _today = null!;
    private readonly List<(Text Text, int Amount)> _amounts = [];

    public void Build(SceneObject row, float width, bool isWide)
    {
        _face = Ui.Rectangle(row, Theme.Raised, $"Day {day}").Sized(width, 0);
        (_face.CornerSize, _face.Border) = (Theme.CornerSize, 1.5f);
        var face = _face.Object;
        var today = Ui.Rectangle(face, Theme.Accent.WithAlpha(0.12f), "Today");
        today.CornerSize = Theme.CornerSize;
        _today = today.Object;
        _today.Add<Glow>(glow => glow.Card = _face);

        var column = Ui.Column(face, 4, "Content").Pad(20, 16).Object;
        _name = Ui.Heading(column, "", Theme.Body).Sized(100, 38);
        var rewards = Ui.Row(column, 8, "Reward").Grow();
        rewards.SharesLength = true;
        _reward = rewards.Object.Add<CanvasGroup>();
        AddRewards(rewards.Object, BonusDay.Cycle[day], isWide);
        _taken = Ui.Picture(face, Theme.Check, Theme.Good, "Taken").At(Anchor.TopRight, -16, -14, 44, 44).Object;
    }

    public void Mark(bool isPast, bool isToday)
    {
        _name.Value = ScriptLocalization.Get("Day number", day + 1);
        _name.Color = isToday ? Theme.Accent : Theme.Muted;
        foreach (var (text, amount) in _amounts)
            text.Value = Numbers.Grouped(amount);
        _taken.SetActive(isPast);
        _today.SetActive(isToday);
        _reward.Alpha = isPast ? 0.35f : 1;
        _face.Color = isPast ? Theme.Sunken : Theme.Raised;
        _face.BorderColor = isToday ? Theme.Accent : Theme.Line;
        mark.Color = isPast ? Theme.Good : isToday ? Theme.Accent : Theme.Raised;
    }

    private void AddRewards(SceneObject row, BonusDay reward, bool isWide)
    {
        (Sprite Icon, string Term, int Amount)[] parts =
        [
            (HudIcons.Thermal, "Thermal", reward.Thermal),
            (HudIcons.Pill, "Pills", reward.Pills),
            (MenuIcons.Coins, "Coins", reward.Coins),
            (MenuIcons.Cash, "Gold", reward.Cash),
        ];
        var paid = parts.Where(part => part.Amount > 0).ToArray();
        var isLarge = isWide || paid.Length == 1;
        if (paid.Length == 0)
            Add(row, Rest, Theme.Muted, 64, Theme.Small).Says("Rest day");
        foreach (var (icon, term, amount) in paid)
        {
            var number = Add(row, icon, null, isLarge ? 64 : 56, isLarge ? 34 : Theme.Body);
            _amounts.Add((number, amount));
            // Side by side in a narrow card, the icons speak for themselves.
            if (isLarge)
                Ui.Label(number.Object.Parent!, "", Theme.Small, Theme.Muted, Anchor.Center).Says(term).Sized(0, 30);
        }
    }

    private static Text Add(SceneObject row, Sprite icon, Color? tint, float size, float letters)
    {
        var part = Ui.Column(row, 4, "Part");
        part.Align = Anchor.Center;
        Ui.Picture(part.Object, icon, tint).Sized(size, size);
        return Ui.Heading(part.Object, "", letters, align: Anchor.Center).Sized(0, letters * 1.3f);
    }

    /// <summary>Pulses, so that the eye finds the day at once.</summary>
    private sealed class Glow : Behaviour
    {
        private const float PulsesPerSecond = 0.4f;

        public Image Card { get; set; } = null!;

        protected override void Disabled() => Card.Shadow = 0;

        protected override void Frame()
        {
            var pulse = MathF.Sin((float)(Time.RealNow * PulsesPerSecond * Math.Tau % Math.Tau));
            (Card.Shadow, Card.ShadowColor) = (34, Theme.Accent.WithAlpha(0.45f + 0.25f * pulse));
        }
    }
}
