using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// Decoys: a new player's first opponents have only a few places, and whoever knows them would no longer have to search.
public sealed partial class MultiplayerScript
{
    /// <summary>Cover in the desert that no opponent uses in those duels: a broken wall, two rocks, the well or the wind pump, crates.</summary>
    private static readonly Vector2[] IdleCover = [new(5, 183.2f), new(7.6f, 168), new(-5.6f, 160.8f), new(13, 170.2f), new(-16.2f, 187.9f)];

    private readonly List<SceneObject> _decoys = [];

    /// <summary>Puts decoys on places that the opponent doesn't use in this round.</summary>
    private void PlaceDecoys()
    {
        _decoys.ForEach(decoy => decoy.Destroy());
        _decoys.Clear();
        // The wind lesson tells the player to put the cross on the enemy and fire: that must not be a decoy.
        if (Main.showWindDistancetutorial)
            return;

        var place = soldierEnemyObj.Position;
        if (Main.SecondLevelList.Contains(place))
            AddSome(3, [.. Main.SecondLevelList.Where(other => other != place)]);
        else if (Main.EarlyPlaces.Contains(place))
        {
            Add(Array.Find(Main.EarlyPlaces, other => other != place));
            AddSome(2, Array.ConvertAll(IdleCover, spot => new Vector3(spot.X, Maps.GroundHeight(Maps.Desert, spot.X, spot.Y), spot.Y)));
        }

        // Of five spots, any step from one to the next comes round to all of them.
        void AddSome(int count, Vector3[] spots)
        {
            var (first, step) = (World.Random.Range(0, spots.Length), World.Random.Range(1, spots.Length));
            for (var i = 0; i < count; i++)
                Add(spots[(first + i * step) % spots.Length]);
        }

        // As a part of the level, it is cold to thermal vision.
        void Add(Vector3 foot) => _decoys.Add(Decoy.Put(World.FindTagged("Environment"), foot, 180 + World.Random.Range(-25, 25)));
    }

    /// <summary>A decoy that the last shot has hit falls over.</summary>
    private void KnockOverDecoy()
    {
        foreach (var decoy in _decoys)
        {
            var ray = new Ray(decoy.ToLocal(storedBulletRay.Origin), Vector3.Transform(storedBulletRay.Direction, Quaternion.Inverse(decoy.Rotation)));
            // One that lies already would turn all the way round.
            if (decoy.Up.Y > 0.9f && MeshBvh.Of(decoy.Get<MeshRenderer>()!.Mesh!).Cast(ray, ShotRange) < ShotRange)
                World.Tweens.RotateLocal(decoy, decoy.LocalEuler with { X = LyingPitch(decoy) }, 0.5f).Ease(Ease.InQuad);
        }

        // On his back, with his head on the ground behind him, which may slope.
        float LyingPitch(SceneObject decoy)
        {
            const float Height = 1.74f, Head = 0.15f, Steepest = 30;
            var (foot, head) = (decoy.Position, decoy.Position - Height * decoy.Forward);
            var rise = Maps.GroundHeight(mainScriptRef.GetLevelEnvironmentId(), head.X, head.Z, foot.Y + 1) + Head - foot.Y;
            return Math.Clamp(MathF.Atan2(rise, Height) * Angles.ToDegrees, -Steepest, Steepest) - 90;
        }
    }
}
