using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

// What a match needs of a map besides its looks.
public static partial class Maps
{
    private static readonly int[] Stances = [Main.STANCE_STAND, Main.STANCE_CROUCH, Main.STANCE_PRONE];

    /// <summary>
    /// A hidden object to copy, whose children stand where soldiers may and are tagged by side and stance. Every place
    /// serves every stance. The desert's also bears the tags of levels without a landscape of their own.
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
    /// A hidden object to copy, whose children stop the view through binoculars at the edges of the play area. The
    /// match moves them along x; how far away they stand follows from that.
    /// </summary>
    public static SceneObject LockPlanes(int environmentId, SceneObject? parent = null)
    {
        var root = new SceneObject("lock planes", parent, active: false);
        foreach (var (enemy, side) in new[] { ("", 1), ("Enemy", -1) })
        {
            // Whoever looks from the other end has left and right the other way round.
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
