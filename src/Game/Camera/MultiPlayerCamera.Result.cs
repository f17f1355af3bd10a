using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// The view beside the result page: the opponent, fallen or victorious.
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

    private SceneObject? _resultLamp;
    private SceneObject? _opponentHips;
    private float _resultShare;
    private float _fieldBeforeResult;

    /// <summary>Turns and zooms the last view of the match, from where it is, until the opponent is seen beside the page.</summary>
    private void ShowOpponentBesideResult()
    {
        if (!Main.GetIsResultScreenOn() || !ShowsKill || mainScriptRef.isGloryModeOn || Main.MissionBasedGamePlay)
        {
            _resultLamp?.Destroy();
            (_resultLamp, _resultShare) = (null, 0);
            return;
        }
        if (_resultLamp == null)
        {
            _resultLamp = new SceneObject("ResultLamp");
            _resultLamp.Add<PointLight>(lamp => (lamp.Color, lamp.Range, lamp.Strength) = (Color.FromHex("ffe2b8"), 6, 1.5f));
            _opponentHips = multiplayerScriptRef.soldierEnemyObj.FindBelow("Pelvis");
            _fieldBeforeResult = _camera.FieldOfView;
        }
        _resultShare = Math.Min(_resultShare + Time.Delta / ResultSeconds, 1);
        var share = _resultShare * _resultShare * (3 - 2 * _resultShare);

        var way = _opponentHips!.Position - Object.Position;
        var edge = MathF.Min(ResultHeight / 2 / way.Length(), WidestEdge) * new Vector2((float)World.Screen.Width / World.Screen.Height, 1);
        _camera.FieldOfView = float.Lerp(_fieldBeforeResult, 2 * MathF.Atan(edge.Y) * Angles.ToDegrees, share);
        var yaw = MathF.Atan2(way.X, way.Z) - MathF.Atan(BesidePage.X * edge.X);
        var pitch = MathF.Atan(BesidePage.Y * edge.Y) - MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length());
        var aside = Angles.FromEuler(pitch * Angles.ToDegrees, yaw * Angles.ToDegrees, 0);
        Object.Rotation = Quaternion.Slerp(Object.Rotation, aside, share);
        _resultLamp.Position = _opponentHips.Position + Vector3.Transform(LampPlace, Angles.FromEuler(0, yaw * Angles.ToDegrees, 0));
    }
}
