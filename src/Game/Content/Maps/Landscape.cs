using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>A finished map before it becomes scene objects: its meshes, lights and atmosphere.</summary>
internal sealed class Landscape
{
    private Lazy<MapRaycaster> _raycaster;

    /// <param name="parts">Parts of the map, which are built in parallel.</param>
    public Landscape(MapAtmosphere atmosphere, int seed, bool isRich, params Action<Site>[] parts)
    {
        var sites = parts.Select((_, index) => new Site(seed * 100 + index, isRich)).ToArray();
        Parallel.For(0, parts.Length, index => parts[index](sites[index]));
        Pieces = Site.Finish(sites);
        Lamps = [.. sites.SelectMany(site => site.Lamps)];
        Fires = [.. sites.SelectMany(site => site.Fires)];
        Atmosphere = atmosphere;
        _raycaster = new Lazy<MapRaycaster>(() => RaycasterOf(Looks?.New));
    }

    public List<MapPiece> Pieces { get; }

    /// <summary>The map's two looks, which alternate from one match to the next; null when it has only one.</summary>
    public (MapLook Old, MapLook New)? Looks { get; init; }

    /// <summary>See <see cref="GroundMarks"/>; null for slow machines.</summary>
    public required Mesh? Marks { get; init; }

    public List<MapLamp> Lamps { get; }
    public List<MapFire> Fires { get; }
    public MapAtmosphere Atmosphere { get; }

    /// <summary>For ground heights and lines of sight, of two looks in the one that is shown; built on first use.</summary>
    public MapRaycaster Raycaster => _raycaster.Value;

    /// <summary>Chooses the look in which rays meet the map. At first that is the new one.</summary>
    public void Show(MapLook look) => _raycaster = new Lazy<MapRaycaster>(() => RaycasterOf(look));

    /// <summary>Both looks share the trees of the pieces that they have in common.</summary>
    private MapRaycaster RaycasterOf(MapLook? look) => new([.. Pieces, .. look?.Pieces ?? []]);
}

/// <summary>One of a map's two looks.</summary>
/// <param name="Pieces">What stands in this look alone.</param>
internal sealed record MapLook(MapAtmosphere Atmosphere, List<MapPiece> Pieces)
{
    /// <summary>Colours by which those of the whole map are multiplied.</summary>
    public IReadOnlyDictionary<Surface, Color> Tints { get; init; } = new Dictionary<Surface, Color>();
}

/// <summary>Light, sky and weather of a map.</summary>
internal sealed record MapAtmosphere
{
    public required Vector3 Sun { get; init; }
    public required Color SunColor { get; init; }
    public required Color SkyLight { get; init; }
    public required Color GroundLight { get; init; }
    public required Color Horizon { get; init; }
    public required Color Zenith { get; init; }
    public float Clouds { get; init; }
    public required LevelFog Fog { get; init; }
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
