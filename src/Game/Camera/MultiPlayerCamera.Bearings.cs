using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// Directions on the map, for the bar that shows where the opponent lies.
public sealed partial class MultiPlayerCamera
{
    public float navigationAngleLeft;
    public float navigationAngleRight;

    /// <summary>The edges of the battlefield as seen from here, for the side that hosts.</summary>
    public void FindNavigationAngle()
    {
        if (!Main.playerServerStatus || EdgesOf(mainScriptRef.GetLevelEnvironmentId()) is not { } edges)
            return;
        navigationAngleLeft = HeadingTo(edges.Left);
        navigationAngleRight = HeadingTo(edges.Right);
    }

    public float GetOpponentLookAtAngle() => HeadingTo(multiplayerScriptRef.GetOpponentPosition());

    private static (Vector3 Left, Vector3 Right)? EdgesOf(int level) => level switch
    {
        Main.DESERT_LEVEL => (new Vector3(-156, 4, 140), new Vector3(165, -3, 140)),
        Main.SNOW_LEVEL => (new Vector3(-151, 98, 97), new Vector3(152, 98, 97)),
        Main.HARBOUR_LEVEL => (new Vector3(-302, 98, 97), new Vector3(352, 98, 97)),
        Main.INDUSTRY_LEVEL or Main.RUINS_LEVEL or Main.DOWNTOWN_LEVEL => (new Vector3(-243, 4, -41), new Vector3(37, -3, -54)),
        _ => null,
    };

    private float HeadingTo(Vector3 point)
    {
        var way = point - Object.Position;
        return Angles.Turn(MathF.Atan2(way.X, way.Z) * Angles.ToDegrees);
    }
}
