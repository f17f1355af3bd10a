using System.Globalization;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Shows on a Duel button how much energy a match costs now.</summary>
internal sealed class DuelPrice : Behaviour
{
    private PriceTag _tag = null!;

    public static Button Add(SceneObject parent, Action onClick)
    {
        var tag = PageKit.Price(parent, "Duel", HudIcons.Energy, "", onClick);
        tag.Object.Add<DuelPrice>(price => price._tag = tag);
        return tag.Button;
    }

    protected override void Enabled() => _tag.Amount.Value = Main.energyPerMatch.ToString(CultureInfo.InvariantCulture);
}
