using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Dots that light up one after the other, round and round.</summary>
public sealed class Spinner : Behaviour
{
    private const int Dots = 8;
    private const float Rounds = 0.9f;
    private const float DotSize = 0.16f;

    private readonly Image[] _dots = new Image[Dots];

    protected override void Created()
    {
        var size = Object.Rect!.Size.X;
        for (var i = 0; i < Dots; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Dots);
            var radius = size * (1 - DotSize) / 2;
            _dots[i] = Ui.Rectangle(Object, Theme.Accent, "Dot").At(Anchor.Center, sin * radius, cos * radius, size * DotSize, size * DotSize);
            _dots[i].CornerSize = size * DotSize / 2;
        }
    }

    protected override void Frame()
    {
        var lead = Time.RealNow * Rounds % 1 * Dots;
        for (var i = 0; i < Dots; i++)
        {
            var behind = (lead - i + Dots) % Dots / Dots;
            _dots[i].Color = Theme.Accent.WithAlpha(1 - 0.85f * (float)behind);
        }
    }
}
