using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The bullet that the kill cam follows: a jacket that spins, and the air behind it.</summary>
internal static class ModelBullet
{
    private static readonly Color Copper = Color.FromHex("C77B3A");
    private static readonly Color Groove = Color.FromHex("7A4420");

    public static (SceneObject Bullet, Trail Trail) Build()
    {
        var bullet = new SceneObject("Bullet", null, active: false);
        var body = new SceneObject("Body", bullet);
        body.Add<MeshRenderer>(shape =>
        {
            shape.Mesh = Shape();
            shape.Materials = [new Material("jacket") { Gloss = 0.8f }];
        });
        var trail = new SceneObject("Air", bullet).Add<Trail>(air =>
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
        (float Z, float Radius, Color Color)[] rings =
        [
            (-0.075f, 0.017f, Copper), (-0.05f, 0.022f, Copper), (-0.02f, 0.022f, Groove), (-0.012f, 0.0205f, Copper),
            (-0.004f, 0.022f, Copper), (0.03f, 0.0195f, Copper), (0.055f, 0.0125f, Copper), (0.075f, 0.003f, Copper),
        ];
        // Built upright, then laid down with its tip forward.
        builder.At(Vector3.Zero, new Vector3(90, 0, 0));
        for (var i = 0; i + 1 < rings.Length; i++)
        {
            builder.Color = rings[i].Color;
            builder.Loft([Ring(rings[i]), Ring(rings[i + 1])], caps: i == 0);
        }
        // Two bright scratches let the spin be seen.
        builder.Color = Groove;
        foreach (var side in new[] { -1, 1 })
            builder.At(new Vector3(side * 0.0215f, 0, 0.01f), new Vector3(0, 0, 0)).Box(new Vector3(0.002f, 0.004f, 0.05f));
        return builder.Build("bullet");
    }

    private static Vector3[] Ring((float Z, float Radius, Color Color) ring)
    {
        var corners = new Vector3[14];
        for (var i = 0; i < corners.Length; i++)
        {
            var angle = MathF.Tau * i / corners.Length;
            corners[i] = new Vector3(MathF.Cos(angle) * ring.Radius, ring.Z, MathF.Sin(angle) * ring.Radius);
        }
        return corners;
    }
}
