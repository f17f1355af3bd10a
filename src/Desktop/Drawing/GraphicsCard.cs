using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Vostrel.Desktop;

/// <summary>The GPU, through the window's OpenGL context.</summary>
internal static unsafe class GraphicsCard
{
    /// <summary>The most quads that 16-bit indices can address.</summary>
    public const int MaxQuads = 16384;

    public static GL Gl { get; private set; } = null!;

    /// <summary>Whether clip space can have depths from 0 to 1 instead of -1 to 1.</summary>
    public static bool ClipsFromZero { get; private set; }

    /// <summary>Software rendering: the CPU draws, without a GPU.</summary>
    public static bool IsSoftware { get; private set; }

    /// <summary>Whether the GPU can tell how long it worked on something.</summary>
    public static bool HasTimer { get; private set; }

    public static void Load(Func<string, nint>? finder = null)
    {
        Gl = GL.GetApi(finder ?? NativeWindow.FindFunction);
        ClipsFromZero = Gl.IsExtensionPresent("GL_ARB_clip_control");
        var renderer = Gl.GetStringS(StringName.Renderer);
        IsSoftware = renderer.Contains("llvmpipe", StringComparison.OrdinalIgnoreCase) || renderer.Contains("softpipe", StringComparison.OrdinalIgnoreCase);
        // Software rendering measures only a part of its work, and Macs are known for wrong answers. In virtual machines, virgl crashes
        // where the host has no timer, and SVGA3D answers in a unit of the host's.
        HasTimer = !IsSoftware && !OperatingSystem.IsMacOS()
            && !renderer.StartsWith("virgl", StringComparison.Ordinal) && !renderer.StartsWith("SVGA3D", StringComparison.Ordinal);
        if (IsSoftware)
            NativeMemory.Keep();
    }

    /// <summary>With an integer argument, Silk.NET's own overloads resolve to glClearDepthf, which OpenGL 3.3 lacks.</summary>
    public static void ClearDepth(double depth) => Gl.ClearDepth(depth);

    /// <param name="glows">Blends additively.</param>
    public static void SetBlending(bool glows)
    {
        var behind = glows ? BlendingFactor.One : BlendingFactor.OneMinusSrcAlpha;
        Gl.BlendFuncSeparate(BlendingFactor.SrcAlpha, behind, glows ? BlendingFactor.Zero : BlendingFactor.One, behind);
    }

    /// <summary>Lets the bound texture be read smoothly at any size.</summary>
    /// <param name="repeats">It goes on beyond its edges.</param>
    public static void SetSampling(bool hasMipmaps = false, bool repeats = false)
    {
        var edge = (int)(repeats ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)(hasMipmaps ? TextureMinFilter.LinearMipmapLinear : TextureMinFilter.Linear));
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, edge);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, edge);
    }

    /// <summary>Fills the bound index buffer for quads: two triangles between each four vertices.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void SendQuadIndices()
    {
        var indices = new ushort[MaxQuads * 6];
        for (var quad = 0; quad < MaxQuads; quad++)
        {
            var (at, first) = (quad * 6, quad * 4);
            indices[at] = indices[at + 3] = (ushort)first;
            indices[at + 1] = (ushort)(first + 1);
            indices[at + 2] = indices[at + 4] = (ushort)(first + 2);
            indices[at + 5] = (ushort)(first + 3);
        }
        Gl.BufferData<ushort>(BufferTargetARB.ElementArrayBuffer, indices, BufferUsageARB.StaticDraw);
    }

    /// <summary>Draws from the bound vertex array.</summary>
    /// <param name="isShort">Its indices take two bytes each, not four.</param>
    public static void DrawTriangles(int first, int count, bool isShort) => Gl.DrawElements(
        PrimitiveType.Triangles, (uint)count, isShort ? DrawElementsType.UnsignedShort : DrawElementsType.UnsignedInt, (void*)(first * (isShort ? 2 : 4)));
}
