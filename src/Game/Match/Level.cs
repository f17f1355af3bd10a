using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Refers to the field that keeps a template; each match uses a copy of it.</summary>
public delegate ref SceneObject? TemplateField<in T>(T owner);

/// <summary>The surroundings of a level, heard and not seen: they choose its gusts, animals and other ambient sounds.</summary>
public enum Neighbours
{
    None,
    Village,
    Wilderness,
    Port,
    City,
}

/// <summary>Fog and background of a level. For players who get help, the fog can start nearer.</summary>
public sealed record LevelFog(FogKind Kind, Color Color, Color Background, float Start, float End, float Density)
{
    public float? StartWithHelp { get; init; }
    public float? StartWithMostHelp { get; init; }
}

/// <summary>A level, or map, with all that differs between levels. The defaults suit one without duels.</summary>
/// <param name="Term">Its name.</param>
/// <param name="Key">Stored as 1 while it is the level to play. Never read.</param>
public sealed record Level(int Id, string Term, string Key)
{
    /// <summary>The name that developers see.</summary>
    public string Name { get; init; } = Term;

    /// <summary>The scene of its landscape. Duel levels also have a plainer one, whose name ends in "_low".</summary>
    public string? Scene { get; init; }

    /// <summary>For the menu; null where no duels are played.</summary>
    public Sprite? Thumbnail { get; init; }

    internal Func<bool, Landscape> Landscape { get; init; } = DesertMap.Make;

    /// <summary>Spawn points at the negative end of z, and at the positive end.</summary>
    public Vector3[] Near { get; init; } = [];
    public Vector3[] Far { get; init; } = [];

    /// <summary>Tag of a spawn point: {0} is the side, {1} the stance.</summary>
    public string SpawnTag { get; init; } = "Port_{1}_{0}";
    public TemplateField<Main> SpawnPoints { get; init; } = main => ref main.desertSpawnPoints;

    /// <summary>The play areas for duels; null where no duels are played.</summary>
    public LevelAreas? Areas { get; init; }
    public TemplateField<MultiplayerScript> LockPlanes { get; init; } = match => ref match.portLockPlanes;

    /// <summary>Where a beginner looks first from either side: two bounds in degrees for each narrow area.</summary>
    public int[] FirstSideYaws { get; init; } = [];
    public int[] SecondSideYaws { get; init; } = [];

    public float CameraHeight { get; init; } = 30;
    public float CameraDepth { get; init; } = 100;

    /// <summary>Edges of the battlefield.</summary>
    public (Vector3 Left, Vector3 Right)? Edges { get; init; }
    public LevelFog? Fog { get; init; }

    /// <summary>Colours of the lights on the rifle, of which there is one. Any more would share the last colour.</summary>
    public Color[] GunLights { get; init; } = [];

    /// <summary>Tint of the reticle, to stand out from the ground; null keeps its own colour.</summary>
    public Color? ScopeColor { get; init; } = Color.Black;
    public Color CrosshairColor { get; init; } = Color.White;

    /// <summary>Brightness of leaves and nets in thermal vision.</summary>
    public float ThermalGrey { get; init; } = 0.25f;

    public required Soundscape Sound { get; init; }
    public Func<MultiplayerScript, AudioSource> Ambience { get; init; } = match => match.sound_dock_ambience;

    /// <summary>Sound of a bullet that hits what most of the level is made of.</summary>
    public AudioClip Impact { get; init; } = Sounds.ImpactEarth;

    /// <summary>Dust from bullets, muzzles and falling bodies: like the ground, but different enough for a miss to be seen at once.</summary>
    public Color Dust { get; init; } = Color.FromHex("E4E1D8");
    public Neighbours Neighbours { get; init; }

    /// <param name="area">Twice the number of the play area.</param>
    /// <returns>Degrees from the first to just below the second; null where the level has none.</returns>
    public (int From, int To)? StartYaws(bool isFirstSide, int area)
    {
        var yaws = isFirstSide ? FirstSideYaws : SecondSideYaws;
        return area >= 0 && area + 1 < yaws.Length ? (yaws[area], yaws[area + 1]) : null;
    }
}
