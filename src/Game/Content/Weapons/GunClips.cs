using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>
/// The movements of the rifle in the player's hands. The match is seen through a narrow lens, so the rifle is drawn
/// flatter than it is by <see cref="Flat"/>: on the screen it looks as it would to the bare eye.
/// </summary>
internal static class GunClips
{
    /// <summary>The narrow view of 20 degrees over a natural one of 60.</summary>
    private static readonly float Flat = MathF.Tan(10 * Angles.ToRadians) / MathF.Tan(30 * Angles.ToRadians);

    /// <summary>Held a little smaller than life, it leaves more of the land to be searched.</summary>
    private const float Size = 0.8f;

    private const float Breath = 4;

    /// <summary>When the new magazine snaps in, in all reloads.</summary>
    private const float Click = 2.6f;

    private static readonly Vector3 Rest = new(0.268f, -0.305f, 0.36f);
    private static readonly Vector3 RestTurn = new(-3.5f, -5, 4);

    /// <summary>Tilted for a look at the magazine, and still out of the way.</summary>
    private static readonly Vector3 Shown = new(0.23f, -0.235f, 0.42f);
    private static readonly Vector3 ShownTurn = new(-10, -24, 28);

    /// <summary>The scope almost before the eye; any higher, and the near end of the stock would be seen cut open.</summary>
    private static readonly Vector3 Aimed = new(0, -1.35f * GunDesign.ScopeAxis * Size, 0.25f);

    public static void Add(SceneObject rifle, int gun)
    {
        var prefix = Guns.All[gun].Title;
        rifle.LocalScale = new(Flat * Size, Flat * Size, Size);
        var rest = Place(gun, 0, Rest, RestTurn);
        rifle.LocalPosition = new(rest.Move.X, rest.Move.Y, rest.Move.Z);
        rifle.LocalEuler = new(rest.Turn.X, rest.Turn.Y, rest.Turn.Z);
        rifle.Add<ClipPlayer>(player => player
            .Add(Idle(gun, prefix + "_Idle"))
            .Add(Between(gun, prefix + "_AimToIdle", 0.3f, Aimed, default, Rest, RestTurn))
            .Add(Between(gun, prefix + "_IdleToAim", 0.4f, Rest, RestTurn, Aimed, default))
            .Add(Reload(gun, $"{prefix}_{Guns.All[gun].ReloadClip}", Guns.All[gun].ReloadSeconds)));
    }

    private static Clip Idle(int gun, string name)
    {
        var keys = new List<(float, Vector3, Vector3)>();
        for (var i = 0; i <= 8; i++)
        {
            var (sine, cosine) = MathF.SinCos(i / 8f * MathF.Tau);
            keys.Add((i / 8f * Breath, Rest + new Vector3(0.0012f * cosine, 0.0032f * sine, 0), RestTurn + new Vector3(0.35f * cosine, 0.2f * sine, 0.3f * cosine)));
        }
        return Keyed(gun, new Clip(name, Breath, loops: true), keys);
    }

    private static Clip Between(int gun, string name, float length, Vector3 from, Vector3 fromTurn, Vector3 to, Vector3 toTurn)
    {
        var dip = new Vector3(0, -0.012f, 0.01f);
        return Keyed(gun, new Clip(name, length),
        [
            (0, from, fromTurn),
            (length * 0.45f, Vector3.Lerp(from, to, 0.45f) + dip, Vector3.Lerp(fromTurn, toTurn, 0.4f) + new Vector3(0, 0, 5)),
            (length * 0.85f, Vector3.Lerp(from, to, 0.97f), toTurn),
            (length, to, toTurn),
        ]);
    }

    private static Clip Reload(int gun, string name, float length)
    {
        var well = Rifles.Designs[gun].MagazineWell;
        var clip = Keyed(gun, new Clip(name, length),
        [
            (0, Rest, RestTurn),
            (0.45f, Shown, ShownTurn),
            (0.9f, Shown, ShownTurn + new Vector3(1, 0, -2)),
            (1.05f, Shown + new Vector3(0, 0.01f, 0), ShownTurn + new Vector3(-2, 0, 1)),
            (2.2f, Shown, ShownTurn),
            (Click, Shown, ShownTurn + new Vector3(1, 0, 0)),
            (Click + 0.07f, Shown + new Vector3(0, 0.014f, 0), ShownTurn + new Vector3(-2.5f, 0, 2)),
            (length, Rest, RestTurn),
        ]);

        // The left hand leaves the fore-end, takes the magazine away and comes back with a full one.
        var hold = well - GunDesign.ForeEnd + new Vector3(-0.062f, -0.015f, 0.02f);
        var gone = hold + new Vector3(-0.16f, -0.34f, -0.12f);
        clip.Move("LeftHand", Keys((0, default), (0.3f, new(-0.01f, -0.03f, 0)), (0.7f, hold), (0.88f, hold), (0.98f, hold + new Vector3(0, -0.05f, 0)), (1.35f, gone), (1.75f, gone), (2.3f, hold + new Vector3(-0.005f, -0.05f, 0)), (Click, hold), (Click + 0.08f, hold), (length - 0.12f, default), (length, default)));
        clip.Turn("LeftHand", Keys((0, default), (0.3f, new(0, 0, 8)), (0.7f, new(8, 14, 0)), (0.9f, new(8, 14, 0)), (Click + 0.08f, new(8, 14, 0)), (length - 0.12f, default), (length, default)));
        var moved = gone - hold;
        clip.Move("Clip", Keys((0, default), (0.88f, default), (0.98f, new(0, -0.05f, 0)), (1.35f, moved), (1.75f, moved), (2.3f, new(-0.005f, -0.05f, 0)), (Click, default), (length, default)));

        // The bolt is opened first and closed when the magazine is in; others only let it go.
        var drawn = gun is Main.GUN_AP or Main.GUN_SSX or Main.GUN_WM;
        if (!drawn)
        {
            clip.Move("Bolt", Keys((0, default), (Click + 0.05f, default), (Click + 0.12f, new(0, 0, -0.03f)), (Click + 0.2f, default), (length, default)));
            return clip;
        }
        var back = new Vector3(0, 0.004f, -0.07f);
        clip.Move("Bolt", Keys((0, default), (0.42f, default), (0.58f, back), (Click, back), (Click + 0.14f, default), (length, default)));
        var reach = new Vector3(0.022f, 0.05f, 0.0f);
        clip.Move("RightHand", Keys((0, default), (0.15f, default), (0.4f, reach), (0.58f, reach + back), (0.85f, default), (2.2f, default), (Click - 0.05f, reach + back), (Click + 0.14f, reach), (length, default)));
        clip.Turn("RightHand", Keys((0, default), (0.15f, default), (0.4f, new(-10, 6, -18)), (0.58f, new(-10, 6, -14)), (0.85f, default), (2.2f, default), (Click - 0.05f, new(-10, 6, -14)), (Click + 0.14f, new(-10, 6, -18)), (length, default)));
        return clip;
    }

    private static (float, float, float, float)[] Keys(params (float Time, Vector3 Value)[] keys) =>
        Array.ConvertAll(keys, key => (key.Time, key.Value.X, key.Value.Y, key.Value.Z));

    private static Clip Keyed(int gun, Clip clip, List<(float Time, Vector3 Position, Vector3 Turn)> keys)
    {
        var places = keys.ConvertAll(key => Place(gun, key.Time, key.Position, key.Turn));
        return clip.Move("", [.. places.ConvertAll(place => place.Move)]).Turn("", [.. places.ConvertAll(place => place.Turn)]);
    }

    /// <summary>From the grip's place before the eye to the flattened model's place in its holder.</summary>
    private static ((float, float X, float Y, float Z) Move, (float, float X, float Y, float Z) Turn) Place(int gun, float time, Vector3 position, Vector3 turn) =>
        ((time, position.X * Flat, position.Y * Flat, position.Z - Guns.All[gun].HolderDepth), (time, turn.X * Flat, turn.Y * Flat, turn.Z));
}
