using Vostrel.Engine;

namespace Vostrel.Game;

// Thermal vision: a dark level in which the opponent glows.
public sealed partial class MultiplayerScript
{
    public void InitThermalEffect()
    {
    }

    /// <summary>The HUD says that the charge is used up; the next frame notices by itself.</summary>
    public void ThermalEffectComplete()
    {
    }
}
