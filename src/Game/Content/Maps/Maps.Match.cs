using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

// The spawn points and view limits that a match takes from its map.
public static partial class Maps
{
    private static readonly int[] Stances = [Main.STANCE_STAND, Main.STANCE_CROUCH, Main.STANCE_PRONE];

    /// <summary>
    /// A hidden template with a child at each spawn point for each stance, tagged by side and stance. The desert's also
    /// serves the harbour, which has no landscape of its own.
    /// </summary>
    public static SceneObject SpawnPoints(int environmentId, SceneObject? parent = null)
    {
        var root = new SceneObject("spawn points", parent, active: false);
        var level = Levels.Of(environmentId).Areas != null ? environmentId : Desert;
        foreach (var (isEnemy, places) in new[] { (false, Levels.Of(level).Near), (true, Levels.Of(level).Far) })
        {
            foreach (var place in places)
            {
                foreach (var stance in Stances)
                {
                    Add(Main.SpawnTag(level, isEnemy, stance), place);
                    if (level == Desert)
                        Add(Main.SpawnTag(Main.HARBOUR_LEVEL, isEnemy, stance), place);
                }
            }
        }
        return root;

        void Add(string tag, Vector3 place) => new SceneObject("spawn point", root) { Tag = tag, LocalPosition = place };
    }

    /// <summary>
    /// A hidden template of the invisible walls that stop the binoculars at the edges of the play area. The match sets the x
    /// of the left and the right one, and <see cref="ViewLimit"/> works out their distance from it.
    /// </summary>
    public static SceneObject LockPlanes(int environmentId, SceneObject? parent = null)
    {
        var root = new SceneObject("lock planes", parent, active: false);
        foreach (var (enemy, side) in new[] { ("", 1), ("Enemy", -1) })
        {
            // Seen from the other end, left and right are swapped.
            foreach (var mode in new[] { "", "33", "66" })
            {
                var left = new SceneObject($"LeftDesert{enemy}{mode}", root).Add<ViewLimit>(limit => limit.SetUp(environmentId, side, -side, null));
                new SceneObject($"RightDesert{enemy}{mode}", root).Add<ViewLimit>(limit => limit.SetUp(environmentId, side, side, left));
            }
            ViewLimit.AddUpAndDown(root, environmentId, enemy, side);
        }
        return root;
    }
}
