using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>What stands in the maps' thumbnails.</summary>
internal static class Landmarks
{
    private static readonly string[] Strata = ["C9773F", "E2A468", "A8552F", "D68B50", "B8623A", "E2A468"];
    private static readonly string[] Containers = ["B5402F", "2F6C93", "D8B24A", "3E7F5C", "D8792B"];

    /// <summary>A red rock with steep sides.</summary>
    /// <param name="height">The uppermost layer rises above it.</param>
    public static void Mesa(this Scenery scenery, float middle, float foot, float width, float height)
    {
        var random = new RandomSource((int)(middle + height));
        var (low, half, edge) = (foot, width / 2, 0.3f);
        for (var layer = (int)height / 20; low > foot - height; layer++)
        {
            // Hard layers stick out over the soft ones between them.
            var (ledge, color) = (layer % 2 == 0 ? 6 : -5, Strata[layer % Strata.Length]);
            var top = low - random.Range(24, 46);
            var (upper, upperEdge) = (width / 2 - 0.08f * (foot - top) + ledge, random.Range(0.2f, 0.45f));
            scenery.Shade(color, 0.7f, new(middle, low), new(middle, top), new(middle + upper, top), new(middle + half, low));
            scenery.Shape(color, new(middle - half, low), new(middle - upper, top), new(middle + upper * upperEdge, top), new(middle + half * edge, low));
            // The layers overlap a little, so that nothing shines through between them.
            (low, half, edge) = (top + 2, upper - 1.5f * ledge, upperEdge);
        }
    }

    public static void Telescope(this Scenery scenery, float x, float foot)
    {
        Vector2 At(float right, float up) => new(x + right, foot - up);
        scenery.Lattice("7D6250", At(0, 0), At(0, 120), 56);
        scenery.Disc("A79C8C", At(7, 154), 82, 64, -24);
        scenery.Disc("F3EBDA", At(-2, 160), 80, 60, -24);
        scenery.Line("A79C8C", 6, At(-72, 136), At(-6, 168), At(62, 192));
        scenery.Line("A79C8C", 6, At(-6, 168), At(10, 104));
    }

    public static void Cactus(this Scenery scenery, float x, float foot)
    {
        Vector2 At(float right, float up) => new(x + right, foot - up);
        scenery.Line("5F7549", 22, At(0, 0), At(0, 170));
        scenery.Line("5F7549", 15, At(0, 80), At(-40, 90), At(-40, 136));
        scenery.Line("5F7549", 15, At(0, 102), At(38, 112), At(38, 150));
    }

    /// <summary>A crashed aeroplane, its hull broken in two.</summary>
    public static void Freighter(this Scenery scenery, float x, float y)
    {
        Vector2 At(float right, float down) => new(x + right, y + down);
        scenery.Shape("B98254", At(30, 26), At(360, 10), At(560, 6), At(460, 40), At(160, 54));
        scenery.Shape("BDB5A4", At(160, -22), At(70, -104), At(106, -110), At(234, -30));
        scenery.Shape("B5482E", At(0, 10), At(256, -30), At(286, -2), At(44, 32));
        scenery.Shape("DDD6C6", At(0, 10), At(44, -18), At(250, -46), At(262, -24));
        scenery.Shape("3A332E", At(34, -11), At(50, -19), At(70, -21), At(64, -6), At(30, -1));
        scenery.Shape("F3EBDA", At(140, -14), At(220, -26), At(410, 82), At(360, 94));
        scenery.Shape("B5482E", At(480, -42), At(530, -142), At(576, -144), At(568, -36));
        scenery.Shape("B5482E", At(330, -20), At(590, -34), At(470, 10), At(312, 4));
        scenery.Shape("DDD6C6", At(318, -50), At(600, -42), At(568, -16), At(330, -18));
    }

    public static void Peak(this Scenery scenery, float middle, float foot, float width, float height)
    {
        Vector2 At(float x, float y) => new(middle + width * x, foot - height * y);
        scenery.Shape("8FA9CC", At(-0.1f, 0), At(0, 1), At(0.16f, 0.55f), At(0.5f, 0));
        scenery.Shape("FFFFFF", At(-0.5f, 0), At(-0.2f, 0.5f), At(0, 1), At(0.05f, 0.55f), At(-0.02f, 0.3f), At(0.1f, 0));
    }

    public static void Fir(this Scenery scenery, float middle, float foot, float height)
    {
        for (var tier = 0; tier < 3; tier++)
        {
            var (low, half) = (foot - height * (0.05f + 0.25f * tier), height * (0.26f - 0.06f * tier));
            scenery.Shape("2B4340", new(middle, low), new(middle, low - height * 0.42f), new(middle + half, low));
            scenery.Shape("3E5F5C", new(middle - half, low), new(middle, low - height * 0.42f), new(middle + half * 0.2f, low));
        }
    }

    public static void Hut(this Scenery scenery, float left, float foot)
    {
        Vector2 At(float right, float up) => new(left + right, foot - up);
        scenery.Shape("7A4A30", At(130, 0), At(130, 80), At(260, 80), At(260, 0));
        scenery.Shape("A9683F", At(0, 0), At(0, 70), At(70, 130), At(140, 70), At(140, 0));
        scenery.Shape("C9D7EC", At(70, 142), At(220, 142), At(280, 66), At(150, 66));
        scenery.Line("FFFFFF", 16, At(-14, 66), At(70, 138), At(154, 66));
        scenery.Windows("FFD98A", left + 40, foot - 76, 60, 60, 1, 1);
        scenery.Windows("FFD98A", left + 170, foot - 66, 56, 50, 1, 1);
    }

    /// <summary>Snow over an edge of bare stone.</summary>
    public static void Ledge(this Scenery scenery, float top)
    {
        scenery.Land("F4F7FC", top, 10);
        scenery.Land("6A7080", top + 42, 10);
        scenery.Land("8C94A6", top + 66, 9);
        scenery.Land("D3DFF0", top + 84, 5);
    }

    public static void Chimney(this Scenery scenery, float left, float foot, float height)
    {
        scenery.Pillar("C9BFB0", left, foot, 46, height);
        for (var band = 1; band < 6; band += 2)
            scenery.Pillar("B5402F", left, foot - height * band / 6, 46, height / 6);
    }

    public static void Crane(this Scenery scenery, float left, float foot, string color)
    {
        Vector2 At(float right, float up) => new(left + right, foot - up);
        scenery.Lattice(color, At(20, 330), At(-80, 470), 34);
        scenery.Line(color, 14, At(0, 0), At(14, 330), At(136, 330), At(150, 0));
        scenery.Line(color, 12, At(6, 170), At(144, 170));
        scenery.Line(color, 8, At(10, 170), At(75, 330), At(140, 170));
        scenery.Line(color, 8, At(136, 330), At(60, 410), At(30, 330));
        scenery.Line(color, 6, At(60, 410), At(-70, 464));
    }

    /// <summary>Containers, from the outermost towards the middle of the picture.</summary>
    public static void Stack(this Scenery scenery, float outside, float foot, float width, int columns, int rows)
    {
        for (var column = 0; column < columns; column++)
        {
            for (var row = 0; row < rows - column % 2; row++)
                scenery.Box(Containers[(column * 2 + row + (int)foot) % 5], outside + column * width, foot - row * 50, width, 50, 0.08f);
        }
    }

    public static void Fire(this Scenery scenery, float x, float foot)
    {
        scenery.Glow("FF9A3D", x, foot - 20, 110);
        scenery.Shape("F0702A", new(x - 34, foot), new(x - 26, foot - 44), new(x - 12, foot - 30), new(x + 4, foot - 80), new(x + 16, foot - 34), new(x + 28, foot - 50), new(x + 34, foot));
        scenery.Shape("FFD98A", new(x - 18, foot), new(x + 3, foot - 46), new(x + 18, foot));
    }

    /// <summary>A domed church beside its tower, in the middle of the picture.</summary>
    public static void Cathedral(this Scenery scenery)
    {
        const string Stone = "D3AB84", Copper = "7DB09A", Dark = "4A3438";
        scenery.Pillar(Stone, 700, 660, 280, 220);
        scenery.Disc(Dark, new(795, 506), 26, 26);
        scenery.Disc(Dark, new(795, 600), 30, 40);
        scenery.Box(Dark, 765, 660, 60, 60);
        scenery.Box(Stone, 728, 440, 214, 50);
        scenery.Windows(Dark, 728, 392, 214, 46, 7, 1);
        for (var panel = 0; panel < 8; panel++)
        {
            // Two panels of the dome have lost their upper half.
            var whole = panel is 4 or 5 ? 3 : 7;
            scenery.Shade(Copper, 1.1f - panel * 0.07f, [.. Rib(panel)[..whole], .. Rib(panel + 1)[..whole].Reverse()]);
            scenery.Line("4F7568", 5, Rib(panel + 1));
        }
        scenery.Pillar(Stone, 600, 660, 84, 390);
        scenery.Box(Dark, 618, 350, 20, 46);
        scenery.Shade(Copper, 0.7f, new(642, 270), new(642, 160), new(694, 270));
        scenery.Shape(Copper, new(590, 270), new(642, 160), new(654, 270));

        static Vector2[] Rib(int side) => [.. Enumerable.Range(0, 7).Select(rise =>
            new Vector2(835 - 107 * MathF.Cos(side * MathF.PI / 8) * MathF.Cos(rise * MathF.PI / 12), 392 - 120 * MathF.Sin(rise * MathF.PI / 12)))];
    }

    /// <summary>A house that has lost its roof and a corner.</summary>
    /// <param name="width">Below 0 for a house with the left corner missing.</param>
    public static void House(this Scenery scenery, float left, float foot, float width, float height)
    {
        Vector2 At(float x, float y) => new(left + width * x, foot - height * y);
        scenery.Shape("A9806A", At(0, 0), At(0, 1), At(0.2f, 1), At(0.2f, 0.9f), At(0.42f, 0.9f), At(0.42f, 0.97f), At(0.58f, 0.97f), At(0.58f, 0.68f), At(0.82f, 0.68f), At(0.82f, 0.6f), At(1, 0.6f), At(1, 0));
        // The sky shines through the uppermost windows.
        scenery.Windows("F0B67E", left, foot - height * 0.86f, width * 0.6f, height * 0.28f, 3, 1);
        scenery.Windows("4A3438", left, foot - height * 0.58f, width, height * 0.56f, 5, 2);
    }

    /// <param name="columns">Of windows; a single one makes bands of glass.</param>
    public static void Building(this Scenery scenery, string color, float left, float foot, float width, float height, int columns)
    {
        scenery.Box(color, left, foot, width, height, 0.25f - 0.5f * scenery.Distance);
        scenery.Windows("CCDDE8", left, foot - height + 20, width, height - 20, columns, (int)height / (columns == 1 ? 34 : 54));
    }

    public static void WaterTank(this Scenery scenery, float x, float foot)
    {
        scenery.Lattice("6B4A33", new(x, foot), new(x, foot - 50), 60);
        scenery.Pillar("9A7350", x - 36, foot - 40, 72, 66);
        scenery.Shape("6B4A33", new(x - 42, foot - 104), new(x, foot - 134), new(x + 42, foot - 104));
    }
}
