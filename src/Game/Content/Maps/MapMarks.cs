using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Where people have walked and driven on each map, as much on one side as on the other.</summary>
internal static class MapMarks
{
    public static Mesh Desert(Terrain land) => new GroundMarks(land.At, Color.FromHex("4A2A18").WithAlpha(0.46f))
        .Walk(new(-19, 177), new(-16, 170), new(-13, 160), new(-15, 147), new(-13, 134))
        .Walk(new(30, 169), new(22, 163), new(16, 156), new(15, 147), new(17, 136))
        .Walk(new(-62, 163), new(-50, 155), new(-36, 158), new(-24, 162))
        .Walk(new(44, 170), new(57, 158), new(73, 155), new(84, 162))
        .Walk(new(-72, -156), new(-45, -153), new(-20, -158), new(4, -160), new(22, -156), new(46, -163))
        .Walk(new(12, -166), new(28, -171), new(52, -174), new(63, -188))
        .Drive(new(-80, -151), new(-45, -157), new(-12, -154), new(16, -161), new(48, -157), new(82, -160))
        .Build();

    public static Mesh Snow(Terrain land) => new GroundMarks(land.At, Color.FromHex("6585B8").WithAlpha(0.5f))
        .Walk(new(-57, 171), new(-46, 165), new(-30, 159), new(-10, 158), new(14, 159), new(34, 157), new(52, 170))
        .Walk(new(-20, 158), new(-27, 168), new(-31, 176))
        .Glide(new(-95, 172), new(-72, 170), new(-50, 158), new(-24, 156), new(4, 155), new(30, 160), new(58, 156), new(90, 170))
        .Glide(new(24, 176), new(27, 164), new(20, 154), new(22, 140))
        .Walk(new(-82, -172), new(-60, -166), new(-36, -160), new(-10, -166), new(16, -162), new(38, -166), new(56, -173))
        .Walk(new(-13, -173), new(-8, -166), new(6, -158), new(10, -150))
        .Glide(new(-92, -168), new(-64, -160), new(-30, -155), new(4, -160), new(36, -157), new(70, -166), new(96, -164))
        .Build();

    public static Mesh Industry()
    {
        var marks = new GroundMarks((_, _) => 0, Color.FromHex("211E1C").WithAlpha(0.34f));
        foreach (var side in new[] { 1, -1 })
        {
            marks.Drive(new(-110, side * 157), new(-60, side * 156), new(-10, side * 157.5f), new(40, side * 156), new(110, side * 158))
                .Drive(new(-46, side * 156), new(-18, side * 157.5f), new(-7 * side, side * 165), new(-6 * side, side * 186));
            Wear(marks, 34, -110, 110, side * 153, side * 200);
        }
        return marks.Build();
    }

    public static Mesh Ruins(Terrain land) => new GroundMarks(land.At, Color.FromHex("35231E").WithAlpha(0.42f))
        .Crawl(new(-110, 161), new(-60, 158), new(-20, 158.5f), new(20, 157), new(60, 160), new(110, 158))
        .Walk(new(-70, 164), new(-44, 161), new(-24, 155), new(6, 160), new(26, 163))
        .Crawl(new(-110, -157), new(-60, -159), new(-20, -157), new(20, -158.5f), new(60, -157), new(110, -160))
        .Walk(new(70, -164), new(44, -161), new(24, -155), new(-6, -160), new(-26, -163))
        .Build();

    /// <param name="roofs">Each with its middle, half its size, and its height.</param>
    public static Mesh Downtown(IEnumerable<(Vector2 Middle, Vector2 Half, float Height)> roofs)
    {
        var height = 0f;
        var marks = new GroundMarks((_, _) => height, Color.FromHex("2B2D30").WithAlpha(0.3f));
        foreach (var roof in roofs)
        {
            height = roof.Height;
            var (from, to) = (roof.Middle - roof.Half * 0.85f, roof.Middle + roof.Half * 0.85f);
            Wear(marks, 14, from.X, to.X, from.Y, to.Y);
        }
        return marks.Build();
    }

    /// <summary>Oil stains, mended squares and drains, all over an area.</summary>
    private static void Wear(GroundMarks marks, int count, float fromX, float toX, float fromZ, float toZ)
    {
        for (var i = 0; i < count; i++)
        {
            var seed = (int)(fromX * 7 + fromZ * 13);
            var (x, z) = (Noise.Mix(fromX, toX, Noise.Hash(i, 0, seed)), Noise.Mix(fromZ, toZ, Noise.Hash(i, 1, seed)));
            var (size, yaw) = (Noise.Hash(i, 2, seed), Noise.Hash(i, 3, seed));
            switch (i % 7)
            {
                case 0:
                    marks.Drain(x, z);
                    break;
                case 1 or 4:
                    marks.Repair(x, z, 1.2f + 1.6f * size, yaw > 0.5f ? 90 : 0);
                    break;
                default:
                    marks.Stain(x, z, 0.5f + 1.1f * size, 360 * yaw);
                    break;
            }
        }
    }
}
