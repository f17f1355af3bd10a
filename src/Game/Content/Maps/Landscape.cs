using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>A finished map before it becomes scene objects: its meshes, its lights and its air.</summary>
internal sealed class Landscape
{
    private readonly Lazy<Relief> _relief;

    /// <param name="works">Parts of the map, which are built in parallel.</param>
    public Landscape(MapAir air, int seed, bool isRich, params Action<Site>[] works)
    {
        var sites = works.Select((_, index) => new Site(seed * 100 + index, isRich)).ToArray();
        Parallel.For(0, works.Length, index => works[index](sites[index]));
        Pieces = Site.Finish(sites);
        Lamps = [.. sites.SelectMany(site => site.Lamps)];
        Fires = [.. sites.SelectMany(site => site.Fires)];
        Air = air;
        _relief = new Lazy<Relief>(() => new Relief(Pieces));
    }

    public List<MapPiece> Pieces { get; }
    /// <summary>Two ways to dress the map, which take turns; none when it has only one look.</summary>
    public (List<MapPiece> Old, List<MapPiece> New)? Dressings { get; init; }

    public List<MapLamp> Lamps { get; }
    public List<MapFire> Fires { get; }
    public MapAir Air { get; }

    /// <summary>For questions about ground and sight; made when first asked.</summary>
    public Relief Relief => _relief.Value;
}

/// <summary>Light, sky and weather of a map.</summary>
internal sealed record MapAir
{
    public required Vector3 Sun { get; init; }
    public required Color SunColor { get; init; }
    public required Color SkyLight { get; init; }
    public required Color GroundLight { get; init; }
    public required Color Horizon { get; init; }
    public required Color Zenith { get; init; }
    public float Clouds { get; init; }
    public required LevelAir FarSide { get; init; }
    public Vector3 Wind { get; init; } = new(1, 0, 0.2f);
    public Weather Weather { get; init; }

    /// <summary>How high the banks of haze lie behind both ends.</summary>
    public required (float Near, float Far) Haze { get; init; }
}

internal enum Weather
{
    Clear,
    Dust,
    Snow,
    Ash,
}
