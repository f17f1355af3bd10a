using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The bullet that the kill cam follows: a jacket that spins, a burning tracer in its tail, and the trail behind it.</summary>
/// <remarks>Dark steel and a bright tracer stand out from every map, from snow as from rocks in the shade. Copper was lost on sand.</remarks>
internal static class KillCamBullet
{
    private static readonly Color Jacket = Color.FromHex("2B2F36");
    private static readonly Color Copper = Color.FromHex("D08A4A");
    private static readonly Color Tip = Color.FromHex("D8DEE6");
    private static readonly Color Core = Color.FromHex("E09A50");
    private static readonly Color Flame = Color.FromHex("B0501A");

    public static (SceneObject Bullet, Trail Trail) Build()
    {
        var bullet = new SceneObject("Bullet", null, active: false);
        var body = new SceneObject("Body", bullet);
        body.Add<MeshRenderer>(shape =>
        {
            shape.Mesh = Shape();
            shape.Materials = [new Material("jacket") { Gloss = 0.7f }];
        });
        new SceneObject("Tracer", body).Add<MeshRenderer>(tracer =>
        {
            tracer.Mesh = Tracer();
            tracer.Materials = [new Material("tracer") { Shading = Shading.Glow }];
        });
        var trail = new SceneObject("Air", bullet) { LocalPosition = new(0, 0, -0.122f) }.Add<Trail>(air =>
        {
            air.Life = 0.35f;
            air.StartColor = new Color(1, 1, 1, 0.35f);
            air.EndColor = new Color(1, 1, 1, 0);
        });
        return (bullet, trail);
    }

    /// <summary>Points along +z.</summary>
    private static Mesh Shape()
    {
        var builder = new MeshBuilder();
        // Copper shows in the grooves; a bright tip sits in front of the jacket.
        (float Z, float Radius, Color Color)[] rings =
        [
            (-0.112f, 0.008f, Jacket), (-0.111f, 0.01f, Jacket), (-0.072f, 0.02f, Jacket), (-0.065f, 0.022f, Jacket), (-0.045f, 0.022f, Copper),
            (-0.041f, 0.0205f, Copper), (-0.035f, 0.022f, Jacket), (-0.012f, 0.022f, Copper), (-0.008f, 0.0205f, Copper), (-0.002f, 0.022f, Jacket),
            (0.033f, 0.0205f, Jacket), (0.068f, 0.0155f, Jacket), (0.093f, 0.0095f, Tip), (0.111f, 0.0045f, Tip), (0.12f, 0.0015f, Tip),
        ];
        // Built upright, then laid down with its tip forward.
        builder.At(Vector3.Zero, new Vector3(90, 0, 0));
        for (var i = 0; i + 1 < rings.Length; i++)
        {
            builder.Color = rings[i].Color;
            builder.Loft([Ring(rings[i]), Ring(rings[i + 1])], caps: i == 0);
        }
        // Two scratches let the spin be seen.
        builder.Color = Copper;
        foreach (var side in new[] { -1, 1 })
            builder.At(new Vector3(side * 0.0215f, 0, 0.015f), new Vector3(0, 0, 0)).Box(new Vector3(0.002f, 0.004f, 0.075f));
        return builder.Build("bullet").Smooth(Smoothing.Hard);
    }

    /// <summary>A hot core and a short flame behind it, which fades out.</summary>
    private static Mesh Tracer()
    {
        var builder = new MeshBuilder();
        (float Z, float Radius, Color Color)[] rings =
        [
            (-0.1125f, 0.0035f, Core), (-0.115f, 0.005f, Flame), (-0.12f, 0.0045f, Flame * 0.5f), (-0.128f, 0.003f, Flame * 0.15f),
        ];
        builder.At(Vector3.Zero, new Vector3(90, 0, 0));
        for (var i = 0; i + 1 < rings.Length; i++)
        {
            builder.Color = rings[i].Color;
            builder.Loft([Ring(rings[i + 1]), Ring(rings[i])], caps: i == 0);
        }
        return builder.Build("tracer");
    }

    private static Vector3[] Ring((float Z, float Radius, Color Color) ring)
    {
        var corners = new Vector3[20];
        for (var i = 0; i < corners.Length; i++)
        {
            var angle = MathF.Tau * i / corners.Length;
            corners[i] = new Vector3(MathF.Cos(angle) * ring.Radius, ring.Z, MathF.Sin(angle) * ring.Radius);
        }
        return corners;
    }
}
