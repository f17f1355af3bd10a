using Vostrel.Engine;

namespace Vostrel.Game;

// The strip that tells where the opponent fired from.
public sealed partial class InGameMenu
{
    public Canvas intelCanvas = null!;
    public Slider pointerSlider = null!;
    public Slider cloudSlider = null!;
    public SceneObject radarCloudObj = null!;
    public SceneObject radarRedDotObj = null!;
    public SceneObject intelSlider = null!;

    public void DrawIntel()
    {
    }
}
