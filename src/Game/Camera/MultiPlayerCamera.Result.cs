using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// The view beside a result page: the opponent, fallen or victorious, or whoever has fallen last in a mission.
public sealed partial class MultiPlayerCamera
{
    /// <summary>How high the window is at the opponent's distance, in world units: he fills almost half of it.</summary>
    private const float ResultHeight = 4;

    /// <summary>Tangent of half the widest field of view, for a camera that has stopped close to him.</summary>
    private const float WidestEdge = 0.58f;

    private const float ResultSeconds = 1.6f;

    /// <summary>Where in the window the opponent is seen, from its middle (0, 0) to its upper right corner (1, 1).</summary>
    private static readonly Vector2 BesidePage = new(0.56f, -0.12f);

    /// <summary>A spotlight's place, seen from the opponent: to the side, above him and towards the camera.</summary>
    private static readonly Vector3 LampPlace = new(-1.6f, 2.2f, -2.4f);

    private ResultView? _result;

    /// <summary>
    /// If the match didn't end with a hit, the map is in view, as in most matches of Glory. There, it may also end while the
    /// death cam still shows the player, far from his killer.
    /// </summary>
    private bool HasOpponentBesideResult => Main.MissionBasedGamePlay
        ? CMissionUIManager.instance.HasResult && CMissionGameManager.instance.currentTarget is { HasFallen: true }
        : Main.GetIsResultScreenOn() && (cameraCloseAnim || Main.cameraOnPlayer && changeFocusOnOppTimer >= SecondsOnPlayer);

    /// <summary>Turns and zooms the last view of the match, from where it is, until the opponent is seen beside the page.</summary>
    private void ShowOpponentBesideResult()
    {
        if (!HasOpponentBesideResult)
        {
            _result?.Lamp.Destroy();
            _result = null;
            return;
        }
        var view = _result ??= new(Victim!.FindBelow("Pelvis")!, AddLamp(), _camera.FieldOfView);
        view.Passed = Math.Min(view.Passed + Time.Delta / ResultSeconds, 1);
        var share = view.Passed * view.Passed * (3 - 2 * view.Passed);

        var way = view.Opponent.Position - Object.Position;
        var edge = MathF.Min(ResultHeight / 2 / way.Length(), WidestEdge) * new Vector2((float)World.Screen.Width / World.Screen.Height, 1);
        _camera.FieldOfView = float.Lerp(view.FirstField, 2 * MathF.Atan(edge.Y) * Angles.ToDegrees, share);
        var yaw = MathF.Atan2(way.X, way.Z) - MathF.Atan(BesidePage.X * edge.X);
        var pitch = MathF.Atan(BesidePage.Y * edge.Y) - MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length());
        var aside = Angles.FromEuler(pitch * Angles.ToDegrees, yaw * Angles.ToDegrees, 0);
        Object.Rotation = Quaternion.Slerp(Object.Rotation, aside, share);
        view.Lamp.Position = view.Opponent.Position + Vector3.Transform(LampPlace, Angles.FromEuler(0, yaw * Angles.ToDegrees, 0));
    }

    private static SceneObject AddLamp()
    {
        var lamp = new SceneObject("ResultLamp");
        lamp.Add<PointLight>(light => (light.Color, light.Range, light.Strength) = (Color.FromHex("ffe2b8"), 6, 1.5f));
        return lamp;
    }

    /// <param name="Opponent">The middle of his body, which moves as he falls.</param>
    /// <param name="FirstField">The field of view in which the match ended.</param>
    private sealed record ResultView(SceneObject Opponent, SceneObject Lamp, float FirstField)
    {
        /// <summary>Share of the time that the view takes to get there.</summary>
        public float Passed { get; set; }
    }
}
