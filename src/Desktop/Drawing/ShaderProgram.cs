using System.Runtime.InteropServices;

namespace Vostrel.Desktop;

/// <summary>A compiled pair of shaders and the places of its inputs.</summary>
internal sealed unsafe class ShaderProgram : IDisposable
{
    public const uint FrameBlock = 0;
    public const uint BonesBlock = 1;
    public const int AlbedoUnit = 0;
    public const int ShadowUnit = 1;
    public const int CloudUnit = 2;
    public const int BloomUnit = 3;
    public const int GrainUnit = 4;

    public ShaderProgram(string vertex, string fragment, string defines = "")
    {
        var header = "#version 330 core\n" + defines;
        var first = Compile(GlName.VertexShader, header + vertex);
        var second = Compile(GlName.FragmentShader, header + fragment);
        Id = Gl.CreateProgram();
        Gl.AttachShader(Id, first);
        Gl.AttachShader(Id, second);
        Gl.LinkProgram(Id);
        Gl.DeleteShader(first);
        Gl.DeleteShader(second);

        int linked;
        Gl.GetProgramiv(Id, GlName.LinkStatus, &linked);
        if (linked == 0)
        {
            var log = stackalloc byte[4096];
            Gl.GetProgramInfoLog(Id, 4096, null, log);
            throw new InvalidOperationException($"A shader could not be linked: {Marshal.PtrToStringUTF8((nint)log)}");
        }

        Model = Place("model");
        Surface = Place("surface");
        LampCount = Place("lampCount");
        Settings = Place("settings");
        BindBlock("Frame", FrameBlock);
        BindBlock("Bones", BonesBlock);
        Gl.UseProgram(Id);
        BindTexture("albedoMap", AlbedoUnit);
        BindTexture("shadowMap", ShadowUnit);
        BindTexture("cloudMap", CloudUnit);
        BindTexture("bloomMap", BloomUnit);
        BindTexture("grainMap", GrainUnit);
    }

    public uint Id { get; }
    public int Model { get; }
    public int Surface { get; }
    public int LampCount { get; }
    public int Settings { get; }

    public void Dispose() => Gl.DeleteProgram(Id);

    private static uint Compile(uint stage, string source)
    {
        var id = Gl.CreateShader(stage);
        var bytes = (byte*)Marshal.StringToCoTaskMemUTF8(source);
        Gl.ShaderSource(id, 1, &bytes, null);
        Marshal.FreeCoTaskMem((nint)bytes);
        Gl.CompileShader(id);
        int compiled;
        Gl.GetShaderiv(id, GlName.CompileStatus, &compiled);
        if (compiled != 0)
            return id;

        var log = stackalloc byte[4096];
        Gl.GetShaderInfoLog(id, 4096, null, log);
        throw new InvalidOperationException($"A shader could not be compiled: {Marshal.PtrToStringUTF8((nint)log)}");
    }

    private int Place(string name)
    {
        var bytes = (byte*)Marshal.StringToCoTaskMemUTF8(name);
        var place = Gl.GetUniformLocation(Id, bytes);
        Marshal.FreeCoTaskMem((nint)bytes);
        return place;
    }

    private void BindBlock(string name, uint point)
    {
        var bytes = (byte*)Marshal.StringToCoTaskMemUTF8(name);
        var index = Gl.GetUniformBlockIndex(Id, bytes);
        Marshal.FreeCoTaskMem((nint)bytes);
        if (index != uint.MaxValue)
            Gl.UniformBlockBinding(Id, index, point);
    }

    private void BindTexture(string name, int unit)
    {
        if (Place(name) is var place and >= 0)
            Gl.Uniform1i(place, unit);
    }
}
