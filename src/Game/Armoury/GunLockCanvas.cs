using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The notice below a gun in the armoury that the player's rank still locks.</summary>
public sealed class GunLockCanvas : Component
{
    private const float Seconds = 0.5f;
    private const float FarewellSeconds = 2.5f;
    internal const float Shade = 0.92f;

    public Image rankImage = null!;

    /// <summary>Its parent holds all that shrinks away with it.</summary>
    public Text contentText = null!;

    public UiRect titleBG = null!;
    public Text titleText = null!;
    public ParticleSystem ps = null!;
    public Image BG = null!;

    /// <summary>Shows or hides the whole card; while shown, it blocks the pointer from what lies beneath.</summary>
    public CanvasGroup gunCanvas => Object.Get<CanvasGroup>()!;

    public void enable() => Show(true);

    public void disable() => Show(false);

    /// <summary>Restores the card after the unlock animation.</summary>
    public void reset()
    {
        FadeTo(Shade);
        PutBack(rankImage.Object);
        PutBack(contentText.Object.Parent!);
        PutBack(titleBG.Object);
        titleText.Value = ScriptLocalization.Get("Special Access Required");

        static void PutBack(SceneObject part) => (part.Rect!.AnchoredPosition, part.LocalScale) = (Vector2.Zero, Vector3.One);
    }

    /// <summary>Plays the unlock animation: the rank shrinks into the middle, where the title grows. Nobody calls it.</summary>
    public void triggerUnlock()
    {
        FadeTo(0).Then(ps.Play);
        Gather(rankImage.Object, 0);
        Gather(contentText.Object.Parent!, 0);
        Gather(titleBG.Object, 1.5f);
        titleText.Value = ScriptLocalization.Get("Special access granted");
        World.Tweens.Call(FarewellSeconds, () =>
        {
            disable();
            reset();
        }, Object);
    }

    protected override void Created() => disable();

    private void Show(bool isShown)
    {
        gunCanvas.Alpha = isShown ? 1 : 0;
        gunCanvas.TakesPointer = isShown;
    }

    private Tween FadeTo(float alpha) =>
        World.Tweens.Value(BG.Color.A, alpha, Seconds, value => BG.Color = BG.Color.WithAlpha(value), BG.Object).Ease(Ease.InOutQuad);

    private void Gather(SceneObject part, float size)
    {
        World.Tweens.Move(part, BG.Object.Position, Seconds).Ease(Ease.InOutQuad);
        World.Tweens.Scale(part, new Vector3(size), Seconds).Ease(Ease.InOutQuad);
    }
}
