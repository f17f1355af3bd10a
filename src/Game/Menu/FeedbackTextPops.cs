using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Amounts that fly from where they were won or spent to their counter. They are only for show: no balance changes.</summary>
public sealed class FeedbackTextPops : Component
{
    internal const int Order = 60;

    private const float FlightSeconds = 1;
    private const float ShrinkSeconds = 1.1f;

    public SceneObject coinsPanel = null!;
    public SceneObject goldPanel = null!;
    public SceneObject energyPanel = null!;
    public SceneObject pillPanel = null!;
    public Text coinsPanelText = null!;
    public Text goldPanelText = null!;
    public Text energyPanelText = null!;
    public Text pillPanelText = null!;

    public static FeedbackTextPops Build()
    {
        var page = Ui.Canvas("Flying amounts", Order);
        page.TakesPointer = false;
        return page.Object.Add<FeedbackTextPops>(pops =>
        {
            (pops.coinsPanel, pops.coinsPanelText) = Panel(MenuIcons.Coins);
            (pops.goldPanel, pops.goldPanelText) = Panel(MenuIcons.Cash);
            (pops.energyPanel, pops.energyPanelText) = Panel(HudIcons.Energy);
            (pops.pillPanel, pops.pillPanelText) = Panel(HudIcons.Pill);
        });

        (SceneObject, Text) Panel(Sprite icon)
        {
            var panel = Ui.Box(page.Object, "Amount").At(Anchor.Center, 0, 0, 400, 110).Object;
            panel.SetActive(false);
            var text = Ui.Heading(panel, "", 84).At(Anchor.Right, 0, 0, 290, 110);
            // The icon hangs on the text, because pills fly without their panel.
            Ui.Picture(text.Object, icon, name: "Icon").At(Anchor.Left, -110, 0, 90, 90);
            text.Shadow = new Vector2(0, -4);
            return (panel, text);
        }
    }

    /// <summary>Positions are in window coordinates.</summary>
    /// <param name="aside">The x of a detour round an obstacle; null flies straight.</param>
    public void triggerCoins(Vector3 startPos, Vector3 endPos, int noOfCoins, float? aside = null) =>
        Fly(coinsPanel, coinsPanelText, coinsPanel, startPos, endPos, noOfCoins, Ease.InQuad, 0.8f, aside);

    /// <inheritdoc cref="triggerCoins"/>
    public void triggerGold(Vector3 startPos, Vector3 endPos, int noOfGold, float? aside = null) =>
        Fly(goldPanel, goldPanelText, goldPanel, startPos, endPos, noOfGold, Ease.InCirc, 0.8f, aside);

    public void triggerPills(Vector3 startPos, Vector3 endPos, int noOfPills) =>
        Fly(pillPanel, pillPanelText, pillPanelText.Object, startPos, endPos, noOfPills, Ease.InCirc, 0.5f);

    public void triggerEnergy(Vector3 startPos, Vector3 endPos, int noOfEnergy) =>
        Fly(energyPanel, energyPanelText, energyPanel, startPos, endPos, noOfEnergy, Ease.InCirc, 0.5f);

    /// <summary>First aside, then up, then to the counter.</summary>
    private static Vector3 Around(Vector3 from, Vector3 to, float aside, float share) => new(
        share < 0.5f ? from.X + (aside - from.X) * Smooth(share / 0.3f) : aside + (to.X - aside) * Smooth((share - 0.75f) / 0.25f),
        from.Y + (to.Y - from.Y) * Smooth((share - 0.2f) / 0.65f),
        0);

    private static float Smooth(float share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - 2 * share);
    }

    private void Fly(SceneObject panel, Text text, SceneObject flown, Vector3 from, Vector3 to, int amount, Ease ease, float size, float? aside = null)
    {
        foreach (var other in new[] { coinsPanel, goldPanel, energyPanel, pillPanel })
            other.SetActive(other == panel);
        text.Value = $"{(amount >= 1 ? "+" : "")}{Numbers.Grouped(amount)}";
        flown.Position = from;
        if (aside is { } x)
            World.Tweens.Value(0, 1, FlightSeconds, share => flown.Position = Around(from, to, x, share), flown);
        else
            World.Tweens.Move(flown, to, FlightSeconds).Ease(ease);
        World.Tweens.Scale(panel, new Vector3(size), ShrinkSeconds).Ease(Ease.InQuad).Then(() =>
        {
            panel.SetActive(false);
            panel.LocalScale = Vector3.One;
        });
    }
}
