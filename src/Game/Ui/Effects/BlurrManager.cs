using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Dims what lies behind a dialog of the menu.</summary>
public sealed class BlurrManager : Component
{
    private static readonly Color Dim = Color.Black.WithAlpha(0.8f);

    private Image? Bg_Blurr;

    protected override void Created() => Bg_Blurr = Object.Get<Image>();

    protected override void Enabled()
    {
        if (CGameFSM.S_FSM.Alive() != null)
            Bg_Blurr?.Color = Dim;
    }
}
