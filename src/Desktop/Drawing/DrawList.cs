using System.Numerics;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;
using Vostrel.Engine;
using static Vostrel.Desktop.GraphicsCard;

namespace Vostrel.Desktop;

/// <summary>One camera's draw calls, culled and sorted.</summary>
internal sealed class DrawList(SurfaceShaders shaders, DrawItems items, object owner)
{
    /// <summary>Whatever is smaller than this many pixels is culled.</summary>
    private const float MinPixels = 0.6f;

    private static readonly Material Plain = new("plain");

    private readonly Sorted _solid = new();
    private readonly Sorted _transparent = new();
    private readonly Sorted _marks = new();

    /// <summary>Something is shown in thermal vision, so the sky has to be, too.</summary>
    public bool IsThermal { get; private set; }

    /// <param name="lamps">How many point lights the frame has.</param>
    public void Collect(in ViewFrustum view, int mask, int pixelHeight, bool fine, in FrameData frame, int lamps)
    {
        _solid.Clear();
        _transparent.Clear();
        _marks.Clear();
        IsThermal = false;
        var pixels = pixelHeight * 0.5f / view.Slope.Y;
        foreach (var item in items.All)
        {
            var renderer = item.Renderer;
            if ((mask >> renderer.Object.Layer & 1) == 0 || !view.Sees(item.Center, item.Half))
                continue;
            var size = item.Half.Length();
            var distance = Vector3.Distance(item.Center, view.Eye);
            if (size * 2 * pixels < distance * MinPixels)
                continue;

            var reached = LampsAt(item.Center, item.Half, frame, lamps);
            var chunks = item.Buffers!.Chunks;
            for (var i = 0; i < chunks.Length; i++)
            {
                ref readonly var chunk = ref chunks[i];
                var (center, half) = (item.Center, item.Half);
                if (chunks.Length > 1)
                {
                    item.GetBounds(chunk, out center, out half);
                    if (!view.Sees(center, half))
                        continue;
                }
                // Halfway between its nearest point and its middle, as a large thing begins near but mostly lies further away.
                var depth = (Outside(center, half, view.Eye).Length() + Vector3.Distance(center, view.Eye)) * 0.5f;
                var materials = renderer.Materials;
                var material = materials.Length == 0 ? Plain : materials[Math.Min(chunk.Part, materials.Length - 1)];
                var lit = LampsAt(center, half, frame, reached);
                Add(item, chunk, material, fine, lit, isBare: IsSoftware && lit == 0 && frame.Grain == 0, distance, depth);
            }
        }
        _solid.Sort();
        _transparent.Sort();
        _marks.Sort();
    }

    public void DrawSolid()
    {
        Gl.Disable(EnableCap.Blend);
        Draw(_solid);
    }

    public void DrawTransparent() => Blend(_transparent);

    /// <summary>The transparent things that the camera carries, such as the scope's reticle.</summary>
    public void DrawMarks() => Blend(_marks);

    private void Blend(Sorted calls)
    {
        if (calls.Count == 0)
            return;
        Gl.Enable(EnableCap.Blend);
        Gl.DepthMask(false);
        Draw(calls);
        Gl.DepthMask(true);
        Gl.Disable(EnableCap.Blend);
    }

    private static int LampsAt(Vector3 center, Vector3 half, in FrameData frame, int lamps)
    {
        while (lamps > 0)
        {
            var lamp = frame.LampPlaces[lamps - 1];
            if (Outside(center, half, lamp.AsVector3()).LengthSquared() * lamp.W < 1)
                break;
            lamps--;
        }
        return lamps;
    }

    /// <returns>How far a point is from a box, along each axis.</returns>
    private static Vector3 Outside(Vector3 center, Vector3 half, Vector3 point) => Vector3.Max(Vector3.Abs(point - center) - half, Vector3.Zero);

    private void Add(DrawItem item, in MeshChunk part, Material material, bool fine, int lamps, bool isBare, float distance, float depth)
    {
        var shading = item.Renderer.Override ?? material.Shading;
        var isTransparent = material.Shading is Shading.Transparent or Shading.Glow;
        var features = SurfaceShaders.KindOf(shading);
        IsThermal |= features is ShaderFeatures.Hot or ShaderFeatures.Cold;
        if (item.BonesAt >= 0)
            features |= ShaderFeatures.Skinned;
        if (material.Sway > 0)
            features |= ShaderFeatures.Sway;
        if (fine)
            features |= ShaderFeatures.Fine;
        if (material.HasSnow)
            features |= ShaderFeatures.Snow;
        SurfaceTexture? texture = null;
        if (material.Texture is { } source)
        {
            texture = SurfaceTexture.Of(source, owner);
            features |= ShaderFeatures.Textured;
            if (material.MirrorsSky && shading == Shading.Lit)
                features |= ShaderFeatures.Mirror;
            if (source.HasRelief)
                features |= ShaderFeatures.Relief;
            if (texture.HasHoles && !isTransparent)
                features |= ShaderFeatures.Cutout;
        }

        // Land, water and walls fill most of the window; for the rest, another compiled shader isn't worth its memory. Only once the first one is
        // compiled, as otherwise the first look through a scope would have to wait for it.
        if (isBare && (features & ~(ShaderFeatures.Relief | ShaderFeatures.Mirror)) == ShaderFeatures.Textured && shaders.Get(features).IsUsed)
            features |= ShaderFeatures.Bare;

        var call = new DrawCall
        {
            Item = item,
            Material = material,
            Program = shaders.Get(features),
            Texture = texture?.Id ?? 0,
            Start = part.Start,
            Count = part.Count,
            Lamps = lamps,
            IsTransparent = isTransparent,
            Glows = shading == Shading.Glow,
        };
        if (isTransparent)
        {
            // Back to front: the bits of a positive float sort like its value.
            (item.Renderer.Carrier == null ? _transparent : _marks).Add(~(ulong)BitConverter.SingleToUInt32Bits(distance), call);
            return;
        }

        // Front to back in steps, which saves much overdraw; within a step by shader, material and mesh, which saves state changes.
        var step = (ulong)Math.Min(MathF.Log2(depth / 8 + 1) * 10, 63);
        var alike = (uint)RuntimeHelpers.GetHashCode(material) & 0x7fffff;
        // Snow-covered ground hides the most, so it comes first in its step.
        _solid.Add(step << 58 | (ulong)(features ^ ShaderFeatures.Snow) << 46 | (ulong)alike << 23 | (uint)RuntimeHelpers.GetHashCode(item.Buffers) & 0x7fffff, call);
    }

    private void Draw(Sorted calls)
    {
        ShaderProgram? program = null;
        Material? material = null;
        DrawItem? item = null;
        Color tint = default;
        var (array, texture, lamps) = (0u, 0u, -1);
        var (flipped, doubled, glows) = (false, false, false);
        Gl.FrontFace(FrontFaceDirection.CW);
        Gl.Enable(EnableCap.CullFace);
        SetBlending(glows);
        for (var i = 0; i < calls.Count; i++)
        {
            ref readonly var call = ref calls[i];
            if (call.Program != program)
            {
                program = call.Program;
                Gl.UseProgram(program.Id);
                program.IsUsed = true;
                (material, item, lamps) = (null, null, -1);
            }
            if (call.Material != material || call.Item.Renderer.Tint != tint)
            {
                material = call.Material;
                tint = call.Item.Renderer.Tint;
                SendSurface(program, material, tint, call.IsTransparent, call.Glows);
            }
            if (call.Texture != texture && call.Texture != 0)
            {
                texture = call.Texture;
                Gl.BindTexture(TextureTarget.Texture2D, texture);
            }
            if (call.Lamps != lamps && program.LampCount >= 0)
            {
                lamps = call.Lamps;
                Gl.Uniform1(program.LampCount, lamps);
            }
            if (call.Glows != glows)
            {
                glows = call.Glows;
                SetBlending(glows);
            }
            if (call.Material.IsDoubleSided != doubled)
            {
                doubled = call.Material.IsDoubleSided;
                if (doubled)
                    Gl.Disable(EnableCap.CullFace);
                else
                    Gl.Enable(EnableCap.CullFace);
            }
            if (call.Item.IsFlipped != flipped)
            {
                flipped = call.Item.IsFlipped;
                Gl.FrontFace(flipped ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
            }
            if (call.Item != item)
            {
                item = call.Item;
                if (item.BonesAt >= 0)
                    items.UseBones(item);
                else
                    Gl.UniformMatrix4(program.Model, 1, false, in item.Model.M11);
                if (item.Buffers!.VertexArray != array)
                {
                    array = item.Buffers.VertexArray;
                    Gl.BindVertexArray(array);
                }
            }

            DrawTriangles(call.Start, call.Count, item.Buffers!.IsShort);
        }
    }

    private static void SendSurface(ShaderProgram program, Material material, Color tint, bool isTransparent, bool glows)
    {
        Span<Vector4> surface = stackalloc Vector4[4];
        var own = material.Emission;
        surface[0] = material.Color.ToVector() * tint.ToVector();
        surface[1] = new Vector4(own.R * own.R, own.G * own.G, own.B * own.B, material.Gloss);
        surface[2] = new Vector4(material.Sway, glows ? 1 : 0, isTransparent ? 1 : 0, material.Grain == Grain.None ? 0 : material.GrainRepeats);
        surface[3] = GrainTexture.Channel(material.Grain);
        Gl.Uniform4(program.Surface, 4, in surface[0].X);
    }

    private struct DrawCall
    {
        public DrawItem Item;
        public Material Material;
        public ShaderProgram Program;
        public uint Texture;
        public int Start;
        public int Count;
        public int Lamps;
        public bool IsTransparent;
        public bool Glows;
    }

    /// <summary>Draw calls with their sort keys; keeps its memory from frame to frame.</summary>
    private sealed class Sorted
    {
        private DrawCall[] _calls = new DrawCall[64];
        private ulong[] _keys = new ulong[64];
        private int[] _order = new int[64];

        public int Count { get; private set; }

        public ref readonly DrawCall this[int index] => ref _calls[_order[index]];

        public void Clear()
        {
            // The calls of an earlier frame would keep objects alive that are no longer drawn.
            Array.Clear(_calls, 0, Count);
            Count = 0;
        }

        public void Add(ulong key, in DrawCall call)
        {
            if (Count == _calls.Length)
            {
                Array.Resize(ref _calls, Count * 2);
                Array.Resize(ref _keys, Count * 2);
                Array.Resize(ref _order, Count * 2);
            }
            _calls[Count] = call;
            _keys[Count] = key;
            _order[Count] = Count;
            Count++;
        }

        public void Sort() => Array.Sort(_keys, _order, 0, Count);
    }
}
