using System.Numerics;
using static Vostrel.Game.CMissionNPC.TypeOfNPC;

namespace Vostrel.Game;

/// <summary>A mission with its place and its people.</summary>
/// <param name="Eye">Where the player lies in wait.</param>
/// <param name="Look">Pitch and yaw of the first look.</param>
/// <param name="FieldOfView">The camera's field of view at the start.</param>
internal sealed record MissionPlan(CMission Mission, Vector3 Eye, Vector2 Look, float FieldOfView, params MissionRole[] Cast)
{
    public MissionLighting Lighting { get; init; } = MissionLighting.Noon;

    public bool Has(CMissionNPC.TypeOfNPC kind) => Cast.Any(role => role.Kind == kind);
}

/// <summary>Somebody in a mission, and the way that he walks at leisure or runs for his life.</summary>
/// <param name="Way">From where he stands to where he is safe.</param>
internal sealed record MissionRole(CMissionNPC.TypeOfNPC Kind, params Waypoint[] Way)
{
    /// <summary>Units a second, as long as all is quiet.</summary>
    public float Pace { get; init; } = 1.15f;

    /// <summary>He never counts as escaped: he stays at the end of his way or, once he has been hit, in his hideout.</summary>
    public bool DigsIn { get; init; }

    /// <summary>Stays where he is until the first shot.</summary>
    public bool Waits { get; init; }

    /// <summary>Where the first shot drives him, and the seconds that he dares to stay there; then he runs on.</summary>
    public Waypoint? Stop { get; init; }

    /// <summary>The way out of the player's sight once he has been hit, by its corners. Without one, he goes on along his own way.</summary>
    public Waypoint[] Hideout { get; init; } = [];

    /// <summary>Which of the workers he is.</summary>
    public int Look { get; init; }

    public static MissionRole Target(params Waypoint[] way) => new(ENEMY_TARGET, way);

    /// <summary>An enemy sniper who watches from a roof, and leaves it only when he is wounded.</summary>
    public static MissionRole Sniper(float x, float z, float nextX, float nextZ, params Waypoint[] hideout) =>
        new(ENEMY_ZOZADI, new(x, z), new(nextX, nextZ)) { Waits = true, Hideout = hideout };

    public static MissionRole Hostage(params Waypoint[] way) => new(HOSTAGE, way);

    public static MissionRole Worker(int look, params Waypoint[] way) => new(CIVILIAN, way) { Look = look };
}

/// <summary>A waypoint on the ground or on a roof, and the seconds that somebody stops there.</summary>
internal readonly record struct Waypoint(float X, float Z, float Pause = 0);
