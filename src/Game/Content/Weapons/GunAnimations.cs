using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>
/// The first-person animations of the player's rifle. The match is seen with a narrow field of view, so the model is
/// flattened by <see cref="Flat"/>: on the screen it looks as it would to the naked eye.
/// </summary>
internal static class GunAnimations
{
    /// <summary>The narrow field of view of 20 degrees over a natural one of 60.</summary>
    private static readonly float Flat = MathF.Tan(10 * Angles.ToRadians) / MathF.Tan(30 * Angles.ToRadians);

    /// <summary>Scale of the rifle: a little smaller than life, so that it hides less of the land that the player searches.</summary>
    private const float Size = 0.8f;

    private const float Breath = 4;

    // The moments of a reload that are heard, the same for every rifle.
    public const float BoltOpens = 0.36f, MagazineOut = 0.9f, MagazineIn = 1.84f, BoltHome = 2.79f;

    // Two of their sounds start earlier: one with the magazine's slide into the well, the other as the bolt is let go.
    public const float MagazineCatches = MagazineIn - 0.105f, BoltLetGo = 2.6f;

    private static readonly Vector3 Rest = new(0.268f, -0.305f, 0.36f);
    private static readonly Vector3 RestTurn = new(-3.5f, -5, 4);

    /// <summary>The rifle raised, and turned so that the bolt can be seen.</summary>
    private static readonly Vector3 Bolt = new(0.23f, -0.25f, 0.42f);
    private static readonly Vector3 BoltTurn = new(-3, -11, 26);

    /// <summary>The rifle tilted for a look at the magazine, and still out of the way.</summary>
    private static readonly Vector3 Shown = new(0.235f, -0.21f, 0.47f);
    private static readonly Vector3 ShownTurn = new(3, -22, -38);

    /// <summary>The scope almost in front of the eye; any higher, and the stock would be seen cut open by the near plane.</summary>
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
            .Add(Reload(gun, $"{prefix}_{Guns.All[gun].ReloadAnimation}", Guns.All[gun].ReloadSeconds)));
    }

    private static AnimationClip Idle(int gun, string name)
    {
        var keys = new List<(float, Vector3, Vector3)>();
        for (var i = 0; i <= 8; i++)
        {
            var (sine, cosine) = MathF.SinCos(i / 8f * MathF.Tau);
            keys.Add((i / 8f * Breath, Rest + new Vector3(0.0012f * cosine, 0.0032f * sine, 0), RestTurn + new Vector3(0.35f * cosine, 0.2f * sine, 0.3f * cosine)));
        }
        return Keyed(gun, new AnimationClip(name, Breath, loops: true), keys);
    }

    private static AnimationClip Between(int gun, string name, float length, Vector3 from, Vector3 fromTurn, Vector3 to, Vector3 toTurn)
    {
        var dip = new Vector3(0, -0.012f, 0.01f);
        return Keyed(gun, new AnimationClip(name, length),
        [
            (0, from, fromTurn),
            (length * 0.45f, Vector3.Lerp(from, to, 0.45f) + dip, Vector3.Lerp(fromTurn, toTurn, 0.4f) + new Vector3(0, 0, 5)),
            (length * 0.85f, Vector3.Lerp(from, to, 0.97f), toTurn),
            (length, to, toTurn),
        ]);
    }

    /// <summary>The bolt is drawn, the magazine changed in plain view, the bolt let go; one hand always holds the rifle.</summary>
    private static AnimationClip Reload(int gun, string name, float length)
    {
        var design = Rifles.Designs[gun];
        var shown = Shown + design.ReloadReach;
        var bolt = Bolt + design.ReloadReach * 0.5f;
        // A bolt handle that doesn't lift lies flat at the side: the rifle has to roll further to show it.
        var boltTurn = BoltTurn + new Vector3(0, 0, design.BoltLift > 0 ? 0 : 18);
        var clip = Keyed(gun, new AnimationClip(name, length),
        [
            (0, Rest, RestTurn),
            (0.3f, bolt, boltTurn),
            (BoltOpens + 0.08f, bolt + new Vector3(0, 0.004f, 0), boltTurn + new Vector3(-1, 0, 2)),
            (BoltOpens + 0.2f, bolt + new Vector3(0, -0.004f, -0.012f), boltTurn + new Vector3(-2, 0, 0)),
            (0.84f, shown, ShownTurn),
            (MagazineOut, shown, ShownTurn + new Vector3(1, 0, -2)),
            (MagazineOut + 0.09f, shown + new Vector3(0, 0.01f, 0), ShownTurn + new Vector3(-2, 0, 2)),
            (1.3f, shown, ShownTurn),
            (MagazineIn, shown + new Vector3(0, -0.002f, 0), ShownTurn + new Vector3(1, 0, 0)),
            (MagazineIn + 0.06f, shown + new Vector3(0, 0.014f, 0), ShownTurn + new Vector3(-2.5f, 0, 3)),
            (MagazineIn + 0.18f, shown, ShownTurn),
            (2.36f, bolt, boltTurn),
            (BoltHome - 0.09f, bolt + new Vector3(0, 0, -0.006f), boltTurn),
            (BoltHome, bolt + new Vector3(0, 0.002f, 0.012f), boltTurn + new Vector3(1.5f, 0, 0)),
            (length, Rest, RestTurn),
        ]);
        ChangeMagazine(clip, design);
        WorkBolt(clip, design, length);
        return clip;
    }

    /// <summary>The left hand leaves the fore-end, takes the magazine away and comes back with a full one.</summary>
    private static void ChangeMagazine(AnimationClip clip, GunDesign design)
    {
        var hold = design.MagazineWell + new Vector3(0, -design.MagazineDepth, 0) - GunDesign.ForeEnd;
        var free = new Vector3(0, -0.075f, -0.005f);
        var low = new Vector3(-0.08f, -0.18f, -0.05f);
        var gone = new Vector3(-0.16f, -0.46f, -0.1f);
        (float, Vector3)[] way =
        [
            (MagazineOut, default), (MagazineOut + 0.14f, free), (MagazineOut + 0.32f, low), (MagazineOut + 0.48f, gone),
            (MagazineIn - 0.45f, gone), (MagazineIn - 0.3f, low), (MagazineIn - 0.14f, free), (MagazineIn - 0.06f, free * 0.6f), (MagazineIn, default),
        ];
        clip.Move("Clip", Keys([(0, default), .. way]));
        clip.Move("LeftHand", Keys(
        [
            (0, default), (0.66f, default), (0.72f, new(-0.012f, -0.03f, -0.02f)), (0.8f, hold + new Vector3(-0.01f, -0.03f, 0.01f)), (0.86f, hold),
            .. way.Select(key => (key.Item1, hold + key.Item2)),
            (MagazineIn + 0.08f, hold), (MagazineIn + 0.15f, hold + new Vector3(-0.01f, -0.03f, 0.02f)), (MagazineIn + 0.24f, new(-0.012f, -0.03f, -0.02f)), (MagazineIn + 0.3f, default),
        ]));
        Reshape(clip, "LeftHand", (0.67f, 0.85f, true), (MagazineIn + 0.09f, MagazineIn + 0.29f, false));
    }

    private static void WorkBolt(AnimationClip clip, GunDesign design, float length)
    {
        var back = new Vector3(0, 0, -design.BoltWay);
        var lifts = design.BoltLift > 0;
        var drawn = BoltOpens + 0.18f;
        var closes = BoltHome - 0.1f;
        // A bolt whose handle has to be lifted turns up before it runs back, and down again at the end.
        (float Time, float Lift, Vector3 Way)[] keys =
        [
            (0, 0, default), (BoltOpens, 0, default), (BoltOpens + 0.035f, 0.5f, default), (BoltOpens + 0.07f, 1, default), (drawn, 1, back),
            (closes, 1, back), (BoltHome, 1, default), (BoltHome + 0.025f, 0.5f, default), (BoltHome + 0.05f, 0, default),
        ];
        clip.Move("Bolt", Keys([.. keys.Select(key => (key.Time, key.Way + AboutBore(Vector3.Zero, key.Lift)))]));
        if (lifts)
            clip.Turn("Bolt", Keys([.. keys.Select(key => (key.Time, new Vector3(0, 0, key.Lift * design.BoltLift)))]));

        var away = new Vector3(0.03f, 0.0f, -0.03f);
        var ends = lifts ? BoltHome + 0.05f : BoltHome - 0.06f;
        clip.Move("RightHand", Keys(
        [
            (0, default), (0.1f, default), (0.2f, HandAt(0) * 0.5f + away), (BoltOpens - 0.02f, HandAt(0)),
            .. keys[1..5].Select(key => (key.Time, HandAt(key.Lift) + key.Way)),
            (drawn + 0.02f, HandAt(1) + back), (drawn + 0.08f, (HandAt(1) + back) * 0.5f + away), (drawn + 0.14f, default),
            (2.13f, default), (2.24f, (HandAt(1) + back) * 0.5f + away), (2.36f, HandAt(1) + back),
            .. keys[5..].Where(key => key.Time <= ends).Select(key => (key.Time, HandAt(key.Lift) + key.Way)),
            (length - 0.005f, default),
        ]));
        Reshape(clip, "RightHand", (0.1f, BoltOpens - 0.03f, true), (drawn + 0.025f, drawn + 0.135f, false), (2.13f, 2.34f, true), (ends + 0.005f, length - 0.01f, false));

        Vector3 HandAt(float lift) => GunHands.ToKnob(AboutBore(design.Knob, lift));

        Vector3 AboutBore(Vector3 place, float lift)
        {
            var bore = new Vector3(0, GunDesign.Bore, 0);
            return bore + Vector3.Transform(place - bore, Angles.FromEuler(new Vector3(0, 0, lift * design.BoltLift)));
        }
    }

    /// <summary>Shows the shapes of a hand one after another: from rest to work, or back.</summary>
    private static void Reshape(AnimationClip clip, string hand, params (float From, float To, bool ToWork)[] changes)
    {
        var shown = new List<(float Time, int Shape)> { (0, 0) };
        foreach (var (from, to, toWork) in changes)
        {
            for (var i = 1; i <= GunHands.Shapes; i++)
                shown.Add((from + (to - from) * i / GunHands.Shapes, toWork ? i : GunHands.Shapes - i));
        }
        for (var shape = 0; shape <= GunHands.Shapes; shape++)
            clip.Show($"{hand}/{hand}{shape}", [.. shown.Select(key => (key.Time, key.Shape == shape))]);
    }

    private static (float, float, float, float)[] Keys(params (float Time, Vector3 Value)[] keys) =>
        Array.ConvertAll(keys, key => (key.Time, key.Value.X, key.Value.Y, key.Value.Z));

    private static AnimationClip Keyed(int gun, AnimationClip clip, List<(float Time, Vector3 Position, Vector3 Turn)> keys)
    {
        var places = keys.ConvertAll(key => Place(gun, key.Time, key.Position, key.Turn));
        return clip.Move("", [.. places.ConvertAll(place => place.Move)]).Turn("", [.. places.ConvertAll(place => place.Turn)]);
    }

    /// <summary>From the grip's place in front of the eye to the flattened model's place in its holder.</summary>
    private static ((float, float X, float Y, float Z) Move, (float, float X, float Y, float Z) Turn) Place(int gun, float time, Vector3 position, Vector3 turn) =>
        ((time, position.X * Flat, position.Y * Flat, position.Z - Guns.All[gun].HolderDepth), (time, turn.X * Flat, turn.Y * Flat, turn.Z));
}
