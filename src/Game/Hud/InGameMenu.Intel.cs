using Vostrel.Engine;

namespace Vostrel.Game;

// The radar strip, which shows where the opponent is once he has fired.
public sealed partial class InGameMenu
{
    // Seen from the far side of the map, the strip covers these headings.
    private const float FarSideLeft = 113, FarSideWidth = 137;

    public Canvas intelCanvas = null!;

    /// <summary>Where the player looks.</summary>
    public Slider pointerSlider = null!;

    /// <summary>Where the opponent is.</summary>
    public Slider cloudSlider = null!;
    public SceneObject radarCloudObj = null!;
    public SceneObject radarRedDotObj = null!;
    public SceneObject intelSlider = null!;

    public void DrawIntel()
    {
        if (Lessons.LeadPlayer || Main.tutorialFirstPlayOnEnd)
            return;
        if (!Main.enemyFirstShotFired)
        {
            intelCanvas.IsEnabled = false;
            return;
        }

        // A result hides the strip, and only a visible one can fade in.
        intelCanvas.Object.SetActive(true);
        Play(radarCloudObj, "RadarCloudAnim");
        Play(radarRedDotObj, "RadarRedDotAnim");
        Play(intelSlider, "IntelSlider");
        if (ShowsKill || multiplayerScriptRef.reload)
            return;

        var camera = MultiPlayerCamera.instance;
        camera.FindNavigationAngle();
        var (left, right) = (camera.navigationAngleLeft, camera.navigationAngleRight);
        pointerSlider.Value = PlaceOnStrip(Eye.Object.Euler.Y, left, right, Main.playerServerStatus);
        cloudSlider.Value = PlaceOnStrip(camera.GetOpponentLookAtAngle(), left, right, Main.playerServerStatus);
        intelCanvas.IsEnabled = true;
    }

    /// <summary>A heading as a share of the strip.</summary>
    internal static float PlaceOnStrip(float heading, float left, float right, bool isNearSide)
    {
        if (!isNearSide)
            return (heading - FarSideLeft) / FarSideWidth;

        var start = Around(left);
        var width = right - start;
        return width == 0 ? 0 : (MathF.Abs(start) + Around(heading)) / width;

        static float Around(float angle) => angle > 180 ? angle - 360 : angle;
    }
}
