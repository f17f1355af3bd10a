using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The bullet that the kill cam follows: a jacket that spins, and the trail behind it.</summary>
internal static class KillCamBullet
{
    private static readonly Color Copper = Color.FromHex("C48A60");
    private static readonly Color Groove = Color.FromHex("74472D");
    private static readonly Color Lead = Color.FromHex("4A4846");
    private static readonly Color Steel = Color.FromHex("B4BAC2");

    public static (SceneObject Bullet, Trail Trail) Build()
    {
        var bullet = new SceneObject("Bullet", null, active: false);
        var body = new SceneObject("Body", bullet);
        body.Add<MeshRenderer>(shape =>
        {
            shape.Mesh = Shape();
            shape.Materials = [new Material("jacket") { Gloss = 0.5f }];
        });
        var trail = new SceneObject("Air", bullet) { LocalPosition = new(0, 0, -0.122f) }.Add<Trail>(air =>
        {
            air.Life = 0.35f;
            air.Width = 0.05f;
            air.StartColor = new Color(1, 1, 1, 0.35f);
            air.EndColor = new Color(1, 1, 1, 0);
        });
        return (bullet, trail);
    }

    /// <summary>Points along +z.</summary>
    private static Mesh Shape()
    {
        var builder = new MeshBuilder();
        // A lead core shows in the drawn-in tail; a steel tip sits in front of the jacket.
        (float Z, float Radius, Color Color)[] rings =
        [
            (-0.112f, 0.008f, Lead), (-0.111f, 0.01f, Copper), (-0.072f, 0.02f, Copper), (-0.065f, 0.022f, Copper), (-0.045f, 0.022f, Groove),
            (-0.041f, 0.0205f, Groove), (-0.035f, 0.022f, Copper), (-0.012f, 0.022f, Groove), (-0.008f, 0.0205f, Groove), (-0.002f, 0.022f, Copper),
            (0.033f, 0.0205f, Copper), (0.068f, 0.0155f, Copper), (0.093f, 0.0095f, Steel), (0.111f, 0.0045f, Steel), (0.12f, 0.0015f, Steel),
        ];
        // Built upright, then laid down with its tip forward.
        builder.At(Vector3.Zero, new Vector3(90, 0, 0));
        for (var i = 0; i + 1 < rings.Length; i++)
        {
            builder.Color = rings[i].Color;
            builder.Loft([Ring(rings[i]), Ring(rings[i + 1])], caps: i == 0);
        }
        // Two dark scratches let the spin be seen.
        builder.Color = Groove;
        foreach (var side in new[] { -1, 1 })
            builder.At(new Vector3(side * 0.0215f, 0, 0.015f), new Vector3(0, 0, 0)).Box(new Vector3(0.002f, 0.004f, 0.075f));
        return builder.Build("bullet").Smooth(Smoothing.Hard);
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
