using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>
/// An invisible wall that stops the middle of the binoculars' view. It reaches outwards from its object's x, and stands
/// so far away that the view still takes in every place where a soldier of that play area may be.
/// </summary>
public sealed class ViewLimit : Behaviour
{
    /// <summary>Not the layer of the soldiers' hitboxes, so that bullets pass through the wall.</summary>
    public const int WallLayer = 10;

    private const float Reach = 4000;
    private const float Farthest = 500;

    /// <summary>How far past the outermost place the view may turn.</summary>
    private const float Margin = 5;

    private int _level;
    private int _side;
    private int _outwards;
    private ViewLimit? _partner;
    private (float Mine, float Partner) _placedFor;

    /// <param name="partner">The wall on the other side, made before; the two learn of each other.</param>
    internal void SetUp(int level, int side, int outwards, ViewLimit? partner)
    {
        (_level, _side, _outwards, _partner) = (level, side, outwards, partner);
        if (partner != null)
            partner._partner = this;
        Object.Layer = WallLayer;
        if (Levels.Of(level).Areas == null)
            return;
        Object.Add<BoxCollider>(wall =>
        {
            wall.Center = new Vector3(outwards * Reach / 2, 0, 0);
            wall.Size = new Vector3(Reach, Reach, 1);
        });
    }

    /// <summary>The limits above and below, which are the same in all play areas.</summary>
    internal static void AddUpAndDown(SceneObject root, int level, string enemy, int side)
    {
        if (Levels.Of(level).Areas == null)
            return;

        const float Away = 60;
        var (low, high) = (float.MaxValue, float.MinValue);
        foreach (var place in side > 0 ? Levels.Of(level).Far : Levels.Of(level).Near)
        {
            foreach (var height in new[] { 15f, MathF.Max(20, Levels.Of(level).CameraHeight) })
            {
                low = MathF.Min(low, place.Y + height - (height + 2) * Away / (MathF.Abs(place.Z) - CameraDepth(level, false)));
                high = MathF.Max(high, place.Y + height + Away * 0.2f);
            }
        }
        Wall("Horizontal", low - Reach / 2);
        Wall("Vertical", high + Reach / 2);

        void Wall(string name, float middle)
        {
            var item = new SceneObject($"{name}Desert{enemy}", root) { Layer = WallLayer, LocalPosition = new Vector3(0, middle, side * (CameraDepth(level, false) + Away)) };
            item.Add<BoxCollider>(wall => wall.Size = new Vector3(Reach * 2, Reach, 1));
        }
    }

    /// <summary>How far from the middle of the map the player's camera hangs.</summary>
    private static float CameraDepth(int level, bool isOpen) => isOpen ? Levels.Of(level).CameraDepth : 100;

    protected override void Enabled() => Place();

    protected override void LateFrame() => Place();

    private void Place()
    {
        var place = Object.LocalPosition;
        var edges = (place.X, _partner?.Object.LocalPosition.X ?? 0);
        if (edges == _placedFor)
            return;
        _placedFor = edges;
        Object.LocalPosition = place with { Z = _side * Depth(edges) };
    }

    /// <summary>All play areas of a level. IsOpen marks the one for players who get no help.</summary>
    internal static IEnumerable<(SpawnArea Area, bool IsOpen)> AreasOf(LevelAreas areas)
    {
        for (var turn = 0; turn < areas.Turns; turn++)
            yield return (areas.Area(areas.AreaInTurn(turn), isNarrow: true, isMiddle: false), false);
        yield return (areas.Area(0, isNarrow: false, isMiddle: true), false);
        yield return (areas.Area(0, isNarrow: false, isMiddle: false), true);
    }

    private float Depth((float Mine, float Partner) edges)
    {
        var depth = Farthest;
        if (Levels.Of(_level).Areas is not { } areas)
            return depth;

        var targets = _side > 0 ? Levels.Of(_level).Far : Levels.Of(_level).Near;
        foreach (var (area, isOpen) in AreasOf(areas))
        {
            // The edges tell the play area: the wall towards -x bears its left limit, whichever end it is seen from.
            var (left, right) = _outwards < 0 ? edges : (edges.Partner, edges.Mine);
            if (left != area.LockLeft || right != area.LockRight)
                continue;
            var eyeDepth = CameraDepth(_level, isOpen);
            foreach (var target in targets)
            {
                if (target.X <= area.From || target.X >= area.To)
                    continue;
                foreach (var eye in new[] { area.From / 2, area.To / 2 })
                {
                    var turn = (target.X - eye) * _outwards + Margin;
                    var room = (edges.Mine - eye) * _outwards;
                    if (turn > 0 && room > 0)
                        depth = MathF.Min(depth, eyeDepth + room / turn * (MathF.Abs(target.Z) - eyeDepth));
                }
            }
        }
        return depth;
    }
}
