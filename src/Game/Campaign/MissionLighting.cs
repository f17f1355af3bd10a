using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The light, sky and fog of a mission, which make the same harbour look like another place.</summary>
internal sealed record MissionLighting(Vector3 Sun, Color SunColor, Color SkyLight, Color Horizon, Color Zenith)
{
    /// <summary>Clear air: who is a target and who isn't has to be seen from 150 units away.</summary>
    private const float FogStart = 110, FogEnd = 850;

    public static readonly MissionLighting Noon = new(
        Vector3.Normalize(new(0.62f, -0.62f, 0.3f)), new(1.24f, 1.1f, 0.9f), new(0.5f, 0.57f, 0.68f), Color.FromHex("D6E2E6"), Color.FromHex("5B8FC4"));

    public static readonly MissionLighting Morning = new(
        Vector3.Normalize(new(0.75f, -0.5f, 0.35f)), new(1.05f, 0.92f, 0.82f), new(0.56f, 0.62f, 0.74f), Color.FromHex("D8CFCB"), Color.FromHex("6F8DB8"));

    public static readonly MissionLighting Evening = new(
        Vector3.Normalize(new(0.8f, -0.36f, 0.3f)), new(1.22f, 0.9f, 0.7f), new(0.5f, 0.52f, 0.66f), Color.FromHex("E6B48C"), Color.FromHex("4B4C78"));

    public void Set(Atmosphere atmosphere)
    {
        (atmosphere.SunDirection, atmosphere.SunColor, atmosphere.SkyLight) = (Sun, SunColor, SkyLight);
        (atmosphere.FogStart, atmosphere.FogEnd) = (FogStart, FogEnd);
        (atmosphere.SkyHorizon, atmosphere.SkyZenith, atmosphere.FogColor) = (Horizon, Zenith, Horizon);
    }
}
