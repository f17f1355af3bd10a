using System.Globalization;
using System.Text;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Thumbnails of the maps as one sees them from afar: light, haze and skyline.</summary>
public static class MapThumbnails
{
    private const float Width = 1600, Height = 900;
    private const int Ranges = 4;

    public static Sprite Desert { get; } = Draw(1, "e89a4a", "ffe2ae", "d99a5b", "5b2f20", Dunes);
    public static Sprite Snow { get; } = Draw(2, "6f9ccb", "f1f6fb", "c6d8ea", "31465f", Peaks);
    public static Sprite Industry { get; } = Draw(3, "5b5a55", "e6b27a", "a08a74", "1e1c1d", Factories);
    public static Sprite Ruins { get; } = Draw(4, "5d7d86", "f3dfb4", "a9ab93", "27332d", Walls);
    public static Sprite Downtown { get; } = Draw(5, "1b2550", "f08a5d", "8a5a7d", "0f1226", Towers);

    private static Sprite Draw(int seed, string sky, string horizon, string far, string near, Action<Outline, float> range) => new(Width, Height, () =>
    {
        var random = new RandomSource(seed);
        var (farColor, nearColor, low) = (Color.FromHex(far), Color.FromHex(near), Color.FromHex(horizon));
        var sun = random.Range(0.55f, 0.8f) * Width;
        var layers = new List<SpriteLayer>
        {
            new($"M0 0 H{Width} V{Height} H0 Z") { Fill = Color.FromHex(sky), FillEnd = low, Gradient = (default, new(0, Height * 0.7f)) },
            new(Disc(sun, 400, 210)) { Fill = Color.White.WithAlpha(0.35f), Blur = 70 },
            new(Disc(sun, 400, 62)) { Fill = Color.White.WithAlpha(0.9f), Blur = 2 },
        };
        for (var i = 0; i < Ranges; i++)
        {
            var nearness = i / (Ranges - 1f);
            var outline = new Outline(random, 500 + 95 * i);
            range(outline, 0.55f + nearness * 0.75f);
            var color = Color.Lerp(farColor, nearColor, nearness);
            // Haze lies between the ranges.
            layers.Add(new(outline.Close()) { Fill = color, FillEnd = Color.Lerp(color, low, 0.35f * (1 - nearness)) });
        }
        return layers;
    });

    private static string Disc(float x, float y, float radius) =>
        string.Create(CultureInfo.InvariantCulture, $"M{x} {y - radius} A{radius} {radius} 0 1 1 {x - 0.1f} {y - radius} Z");

    private static void Dunes(Outline line, float size)
    {
        while (line.IsOpen)
            line.Curve(line.Random.Range(260, 420) * size, line.Random.Range(10, 90) * size);
    }

    private static void Peaks(Outline line, float size)
    {
        while (line.IsOpen)
        {
            var height = line.Random.Range(90, 250) * size;
            line.To(line.Random.Range(70, 130) * size, height * 0.7f);
            line.To(line.Random.Range(30, 60) * size, height);
            line.To(line.Random.Range(30, 70) * size, height * 0.6f);
            line.To(line.Random.Range(70, 130) * size, line.Random.Range(0, 50) * size);
        }
    }

    private static void Factories(Outline line, float size)
    {
        while (line.IsOpen)
        {
            line.Block(line.Random.Range(120, 240) * size, line.Random.Range(50, 110) * size);
            for (var stack = line.Random.Range(0, 3); stack > 0; stack--)
            {
                line.Block(24 * size, line.Random.Range(170, 290) * size);
                line.Block(30 * size, 60 * size);
            }
            for (var tooth = 0; tooth < 4; tooth++)
            {
                line.To(0, 130 * size);
                line.To(50 * size, 85 * size);
            }
        }
    }

    private static void Walls(Outline line, float size)
    {
        while (line.IsOpen)
        {
            line.Curve(line.Random.Range(80, 200) * size, line.Random.Range(5, 30) * size);
            var height = line.Random.Range(80, 200) * size;
            for (var stone = line.Random.Range(2, 6); stone > 0; stone--)
            {
                line.Block(line.Random.Range(18, 46) * size, height);
                height *= line.Random.Range(0.6f, 1.15f);
            }
        }
    }

    private static void Towers(Outline line, float size)
    {
        while (line.IsOpen)
        {
            var height = line.Random.Range(90, 330) * size;
            var width = line.Random.Range(50, 110) * size;
            line.Block(width, height);
            line.Block(width * 0.4f, height * 1.08f);
            line.Block(line.Random.Range(10, 40) * size, line.Random.Range(40, 80) * size);
        }
    }

    /// <summary>Goes from the left edge to the right; heights are measured from its foot.</summary>
    private sealed class Outline(RandomSource random, float foot)
    {
        private readonly StringBuilder _path = new(string.Create(CultureInfo.InvariantCulture, $"M0 {Height} L0 {foot}"));
        private float _x;
        private float _height;

        public RandomSource Random => random;
        public bool IsOpen => _x < Width;

        public void To(float right, float height)
        {
            (_x, _height) = (_x + right, height);
            Write($" L{_x:0.#} {foot - height:0.#}");
        }

        public void Block(float width, float height)
        {
            To(0, height);
            To(width, height);
        }

        public void Curve(float right, float height)
        {
            var (middle, from) = (_x + right / 2, _height);
            (_x, _height) = (_x + right, height);
            Write($" C{middle:0.#} {foot - from:0.#} {middle:0.#} {foot - height:0.#} {_x:0.#} {foot - height:0.#}");
        }

        public string Close()
        {
            Write($" L{Math.Max(_x, Width):0.#} {Height} Z");
            return _path.ToString();
        }

        private void Write(FormattableString part) => _path.Append(part.ToString(CultureInfo.InvariantCulture));
    }
}
