using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Vostrel.Desktop;

/// <summary>The per-frame uniforms of the world's shaders, laid out as <see cref="SurfaceShaders.Frame"/>.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct FrameData
{
    public const int MaxLamps = 8;

    public Matrix4x4 ViewProjection;
    public Matrix4x4 Shadow;
    public Matrix4x4 LandShadow;
    public Vector3 Eye;
    public float Time;
    public Vector3 ToSun;
    public float HasShadow;
    public Vector3 SunLight;
    public float Grain;
    public Vector3 SkyLight;
    public float LandShadowOffset;
    public Vector3 GroundLight;
    public float Relief;
    public Vector3 FogColor;
    public float IsThermal;
    public float FogScale;
    public float FogOffset;
    public float FogDensity;
    public float SunInHaze;
    public Vector3 SkyHorizon;
    public float HasFog;
    public Vector4 SkyZenith;
    public Vector3 Wind;
    public float ShadowOffset;
    public Lamps LampPlaces;
    public Lamps LampColors;

    [InlineArray(MaxLamps)]
    public struct Lamps
    {
        private Vector4 _first;
    }
}
