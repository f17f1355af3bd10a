using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// Directions on the map, for the HUD's strip that shows where the opponent is.
public sealed partial class MultiPlayerCamera
{
    public float navigationAngleLeft;
    public float navigationAngleRight;

    /// <summary>Finds the headings of the battlefield's edges. Seen from the far side, the strip has fixed ends instead.</summary>
    public void FindNavigationAngle()
    {
        if (!Main.playerServerStatus || Levels.Of(mainScriptRef.GetLevelEnvironmentId()).Edges is not { } edges)
            return;
        navigationAngleLeft = HeadingTo(edges.Left);
        navigationAngleRight = HeadingTo(edges.Right);
    }

    public float GetOpponentLookAtAngle() => HeadingTo(multiplayerScriptRef.GetOpponentPosition());

    private float HeadingTo(Vector3 point)
    {
        var way = point - Object.Position;
        return Angles.Turn(MathF.Atan2(way.X, way.Z) * Angles.ToDegrees);
    }
}
