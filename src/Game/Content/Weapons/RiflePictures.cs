using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Thumbnails of the rifles from their right side, rendered once from the models themselves.</summary>
public static class RiflePictures
{
    private const int Width = 416, Height = 128;

    /// <summary>Supersampling along each axis, for smooth edges.</summary>
    private const int Fineness = 3;

    private static readonly Vector3 Light = Vector3.Normalize(new Vector3(0.62f, 0.74f, 0.26f));

    private static readonly Lazy<byte[]>[] Pixels = [.. Enumerable.Range(0, Main.NumGuns * Looks).Select(i => new Lazy<byte[]>(() => Draw(i / Looks, i % Looks)))];

    private static readonly Sprite[] Sprites = [.. Pixels.Select((pixels, i) =>
        new Sprite(new Texture($"rifle {i / Looks} in finish {i % Looks}", Width, Height, () => pixels.Value) { Repeats = false }))];

    /// <summary>The standard finish and the three skins.</summary>
    private const int Looks = 4;

    public static Sprite Get(int gun, int finish = 0) => Sprites[gun * Looks + finish];

    /// <summary>Renders all thumbnails, which takes longer than a frame: first those in the standard finish, which the armoury shows.</summary>
    public static void Prepare()
    {
        for (var finish = 0; finish < Looks; finish++)
        {
            for (var gun = 0; gun < Main.NumGuns; gun++)
                _ = Pixels[gun * Looks + finish].Value;
        }
    }

    private static byte[] Draw(int gun, int finish)
    {
        var rasterizer = new SoftwareRasterizer(Width * Fineness, Height * Fineness);
        var parts = Rifles.StandardParts(gun);
        var bounds = Bounds.Around(parts.SelectMany(part => part.Vertices).ToArray());
        var scale = MathF.Min(rasterizer.Width / bounds.Size.Z, rasterizer.Height / bounds.Size.Y) * 0.98f;
        var paint = Finishes.Get(gun, finish);
        var texels = paint.MakePixels();

        foreach (var part in parts)
        {
            // The body comes first; its last material is the one that takes a finish.
            var painted = part != parts[0] ? part.Indices.Length : part.Parts is { } runs ? runs[^1].Start : 0;
            for (var i = 0; i < part.Indices.Length; i += 3)
            {
                var (a, b, c) = (part.Indices[i], part.Indices[i + 1], part.Indices[i + 2]);
                // Seen from the right, faces on the left run the other way round.
                if (Vector3.Cross(part.Vertices[b] - part.Vertices[a], part.Vertices[c] - part.Vertices[a]).X <= 0)
                    continue;
                // Dark metal would be lost on a dark card.
                var color = Color.Lerp(part.Colors![a], Color.White, 0.12f);
                var isPainted = i >= painted;
                rasterizer.Fill(Place(part.Vertices[a]), Place(part.Vertices[b]), Place(part.Vertices[c]), (u, v) =>
                {
                    var own = color;
                    if (isPainted)
                    {
                        var at = part.Uvs![a] + (part.Uvs[b] - part.Uvs[a]) * u + (part.Uvs[c] - part.Uvs[a]) * v;
                        own = color * Texel(at);
                    }
                    var normal = Vector3.Normalize(part.Normals[a] + (part.Normals[b] - part.Normals[a]) * u + (part.Normals[c] - part.Normals[a]) * v);
                    return own * (0.6f + 0.95f * MathF.Max(Vector3.Dot(normal, Light), 0));
                });
            }
        }
        return rasterizer.Shrink(Fineness);

        Vector3 Place(Vector3 vertex)
        {
            var from = (vertex - bounds.Center) * scale;
            return new(rasterizer.Width * 0.5f + from.Z, rasterizer.Height * 0.5f - from.Y, from.X);
        }

        Color Texel(Vector2 at)
        {
            var (x, y) = ((int)((at.X - MathF.Floor(at.X)) * paint.Width), (int)((at.Y - MathF.Floor(at.Y)) * paint.Height));
            var pixel = (Math.Min(y, paint.Height - 1) * paint.Width + Math.Min(x, paint.Width - 1)) * 4;
            return new Color(texels[pixel] / 255f, texels[pixel + 1] / 255f, texels[pixel + 2] / 255f);
        }
    }

    /// <summary>A software rasteriser with a depth buffer and a transparent background.</summary>
    private sealed class SoftwareRasterizer(int width, int height)
    {
        private readonly Color[] _colors = new Color[width * height];
        private readonly float[] _nearness = [.. Enumerable.Repeat(float.MinValue, width * height)];

        public int Width => width;
        public int Height => height;

        /// <param name="colorAt">By the barycentric coordinates of the second and the third corner.</param>
        public void Fill(Vector3 a, Vector3 b, Vector3 c, Func<float, float, Color> colorAt)
        {
            var area = (b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y);
            if (MathF.Abs(area) < 1e-4f)
                return;
            var (min, max) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
            for (var y = Math.Max((int)min.Y, 0); y <= Math.Min((int)max.Y, height - 1); y++)
            {
                for (var x = Math.Max((int)min.X, 0); x <= Math.Min((int)max.X, width - 1); x++)
                {
                    var (px, py) = (x + 0.5f - a.X, y + 0.5f - a.Y);
                    var u = (px * (c.Y - a.Y) - (c.X - a.X) * py) / area;
                    var v = ((b.X - a.X) * py - px * (b.Y - a.Y)) / area;
                    if (u < 0 || v < 0 || u + v > 1)
                        continue;
                    var near = a.Z + (b.Z - a.Z) * u + (c.Z - a.Z) * v;
                    var at = y * width + x;
                    if (near <= _nearness[at])
                        continue;
                    (_nearness[at], _colors[at]) = (near, colorAt(u, v));
                }
            }
        }

        public byte[] Shrink(int by)
        {
            var pixels = new byte[width / by * (height / by) * 4];
            for (var i = 0; i < pixels.Length / 4; i++)
            {
                var (x, y) = (i % (width / by) * by, i / (width / by) * by);
                var (sum, count) = (Vector3.Zero, 0);
                for (var part = 0; part < by * by; part++)
                {
                    var at = (y + part / by) * width + x + part % by;
                    if (_nearness[at] == float.MinValue)
                        continue;
                    sum += new Vector3(_colors[at].R, _colors[at].G, _colors[at].B);
                    count++;
                }
                if (count == 0)
                    continue;
                sum = Vector3.Clamp(sum / count, Vector3.Zero, Vector3.One) * 255;
                (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2]) = ((byte)sum.X, (byte)sum.Y, (byte)sum.Z);
                pixels[i * 4 + 3] = (byte)(255 * count / (by * by));
            }
            return pixels;
        }
    }
}
