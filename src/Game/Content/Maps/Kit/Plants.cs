using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

internal static class Plants
{
    /// <summary>A tuft of blades that lean outwards.</summary>
    public static void Grass(this Site site, Vector3 foot, float height, Color color, int blades = 9)
    {
        using var dressing = site.Dressing();
        for (var i = 0; i < blades; i++)
        {
            var around = site.Range(0, MathF.Tau);
            var outwards = new Vector3(MathF.Cos(around), 0, MathF.Sin(around));
            var side = new Vector3(-outwards.Z, 0, outwards.X) * 0.035f;
            var tall = height * site.Range(0.6f, 1.1f);
            var start = foot + outwards * site.Range(0, 0.18f);
            var middle = start + outwards * tall * 0.18f + new Vector3(0, tall * 0.6f, 0);
            var tip = start + outwards * tall * 0.55f + new Vector3(0, tall, 0);
            start.Y -= 0.06f;
            site.Quad(Surface.Leaves, site.Vary(color, 0.18f), start - side, middle - side, middle + side, start + side);
            site.Triangle(Surface.Leaves, site.Vary(color * 1.15f, 0.15f), middle - side, tip, middle + side);
        }
    }

    /// <summary>A round shrub of leaf shells around dry twigs.</summary>
    public static void Shrub(this Site site, Vector3 foot, float size, Color color)
    {
        for (var i = 0; i < 4; i++)
        {
            var around = i * 1.57f + site.Range(-0.4f, 0.4f);
            var place = foot + new Vector3(MathF.Cos(around) * size * 0.28f, size * site.Range(0.28f, 0.5f), MathF.Sin(around) * size * 0.28f);
            site.Lump(Surface.Leaves, site.Vary(color, 0.16f), place, new Vector3(size * 0.8f, size * 0.7f, size * 0.8f), 0.55f, 7, 4);
        }
        using var dressing = site.Dressing();
        for (var i = 0; i < 7; i++)
        {
            var around = site.Range(0, MathF.Tau);
            var tip = foot + new Vector3(MathF.Cos(around) * size * 0.55f, size * site.Range(0.6f, 1), MathF.Sin(around) * size * 0.55f);
            site.Beam(Surface.Wood, color * 0.6f, foot, tip, 0.03f);
        }
    }

    /// <summary>A leafless tree, as drought, frost or fire leave it.</summary>
    public static void DeadTree(this Site site, Vector3 foot, float height, Color color)
    {
        Branch(site, foot, Vector3.Normalize(new Vector3(site.Range(-0.2f, 0.2f), 1, site.Range(-0.2f, 0.2f))), height * 0.42f, height * 0.045f, color, 4);
    }

    /// <summary>A columnar cactus with three arms.</summary>
    public static void Cactus(this Site site, Vector3 foot, float height, Color green)
    {
        var thick = height * 0.075f;
        site.Pipe(Surface.Wood, green, foot - new Vector3(0, 0.2f, 0), foot + new Vector3(0, height, 0), thick, 9, thick * 0.8f);
        site.Lump(Surface.Wood, green, foot + new Vector3(0, height, 0), new Vector3(thick * 1.6f, thick * 1.5f, thick * 1.6f), 0.05f, 9, 4);
        for (var arm = 0; arm < 3; arm++)
        {
            var around = arm * 2.5f + site.Range(-0.4f, 0.4f);
            var outwards = new Vector3(MathF.Cos(around), 0, MathF.Sin(around) * 0.5f) * height * 0.2f;
            var joint = foot + new Vector3(0, height * (0.38f + arm * 0.12f), 0);
            var tip = joint + outwards + new Vector3(0, height * site.Range(0.18f, 0.36f), 0);
            site.Pipe(Surface.Wood, site.Vary(green), joint, joint + outwards, thick * 0.7f, 8);
            site.Pipe(Surface.Wood, site.Vary(green), joint + outwards - new Vector3(0, thick * 0.5f, 0), tip, thick * 0.7f, 8, thick * 0.6f);
            site.Lump(Surface.Wood, green, tip, new Vector3(thick * 1.2f, thick * 1.2f, thick * 1.2f), 0.05f, 8, 4);
        }
    }

    /// <summary>A fir with drooping tiers, snow upon them when a second colour is given.</summary>
    public static void Fir(this Site site, Vector3 foot, float height, Color green, Color? snow = null)
    {
        var radius = height * 0.2f;
        site.Pillar(Surface.Wood, new Color(0.3f, 0.22f, 0.17f), foot, height * 0.03f, height * 0.01f, height * 0.8f, 5);
        const int Tiers = 6;
        var turn = site.Range(0, 1);
        for (var tier = 0; tier < Tiers; tier++)
        {
            var t = tier / (float)Tiers;
            var low = foot + new Vector3(0, height * (0.14f + 0.72f * t), 0);
            var reach = radius * (1 - t) + height * 0.03f;
            var high = low + new Vector3(0, height * 0.27f * (1 - t * 0.6f), 0);
            Skirt(site, low, high, reach, 0, site.Vary(green, 0.1f), turn + tier);
            using var dressing = site.Dressing(tier % 2 == 1);
            if (snow is { } white)
                Skirt(site, low + new Vector3(0, height * 0.035f, 0), high + new Vector3(0, height * 0.02f, 0), reach * 0.82f, 0.4f, site.Vary(white, 0.03f), turn + tier);
        }
    }

    /// <summary>A date palm with arched fronds.</summary>
    public static void Palm(this Site site, Vector3 foot, float height)
    {
        var lean = new Vector3(site.Range(-0.16f, 0.16f), 0, site.Range(-0.1f, 0.1f)) * height;
        var bark = new Color(0.5f, 0.38f, 0.26f);
        var before = foot;
        for (var i = 1; i <= 6; i++)
        {
            var t = i / 6f;
            var next = foot + lean * t * t + new Vector3(0, height * t, 0);
            site.Pipe(Surface.Wood, site.Vary(bark), before, next, 0.2f - 0.07f * t, 7, 0.23f - 0.07f * t);
            before = next;
        }
        const int Fronds = 13;
        for (var i = 0; i < Fronds; i++)
        {
            using var dressing = site.Dressing(i % 3 == 2);
            var around = MathF.Tau * i / Fronds + site.Range(-0.15f, 0.15f);
            var outwards = new Vector3(MathF.Cos(around), 0, MathF.Sin(around));
            var side = new Vector3(-outwards.Z, 0, outwards.X);
            var (rise, length) = (site.Range(0.2f, 0.9f), site.Range(2.2f, 3.2f));
            var color = site.Vary(new Color(0.42f, 0.47f, 0.22f), 0.2f);
            var rib = before;
            for (var piece = 1; piece <= 4; piece++)
            {
                var t = piece / 4f;
                var next = before + outwards * length * t + new Vector3(0, rise * 2.4f * t - 2.9f * t * t, 0);
                var (near, far) = (0.42f * (1.1f - MathF.Abs(t - 0.6f)), 0.42f * (1 - t) + 0.06f);
                var fold = new Vector3(0, -0.22f, 0);
                site.Quad(Surface.Leaves, color, rib, next, next + side * far + fold, rib + side * near + fold);
                site.Quad(Surface.Leaves, color * 0.85f, rib, next, next - side * far + fold, rib - side * near + fold);
                rib = next;
            }
        }
    }

    private static void Branch(Site site, Vector3 from, Vector3 way, float length, float thick, Color color, int depth)
    {
        var to = from + way * length;
        using var dressing = site.Dressing(depth == 0);
        site.Pipe(Surface.Wood, site.Vary(color), from, to, thick, 5, thick * 0.65f);
        if (depth <= 0)
            return;
        var count = depth > 2 ? 3 : 2;
        for (var i = 0; i < count; i++)
        {
            var bend = new Vector3(site.Range(-1, 1), site.Range(-0.15f, 0.7f), site.Range(-1, 1)) * 0.85f;
            Branch(site, to, Vector3.Normalize(way + bend), length * site.Range(0.6f, 0.8f), thick * 0.6f, color, depth - 1);
        }
    }

    private static void Skirt(Site site, Vector3 low, Vector3 high, float reach, float lift, Color color, float turn)
    {
        const int Sides = 8;
        Vector3 Corner(int i)
        {
            var around = turn + MathF.Tau * i / Sides;
            var edge = i % 2 == 0 ? 1 : 0.72f;
            return low + new Vector3(MathF.Cos(around) * reach * edge, i % 2 == 0 ? -reach * 0.25f * (1 - lift) : 0, MathF.Sin(around) * reach * edge);
        }
        for (var i = 0; i < Sides; i++)
            site.Triangle(Surface.Leaves, color * (i % 2 == 0 ? 1 : 0.9f), Corner(i), high, Corner((i + 1) % Sides));
    }
}
