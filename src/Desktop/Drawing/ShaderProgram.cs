using Silk.NET.OpenGL;
using static Vostrel.Desktop.GraphicsCard;

namespace Vostrel.Desktop;

/// <summary>A linked pair of shaders and the locations of its uniforms.</summary>
internal sealed class ShaderProgram : IDisposable
{
    public const uint FrameBlock = 0;
    public const uint BonesBlock = 1;
    public const int AlbedoUnit = 0;
    public const int ShadowUnit = 1;
    public const int CloudUnit = 2;
    public const int BloomUnit = 3;
    public const int GrainUnit = 4;
    public const int LandShadowUnit = 5;

    public ShaderProgram(string vertex, string fragment, string defines = "")
    {
        var header = "#version 330 core\n" + defines;
        var first = Compile(ShaderType.VertexShader, header + vertex);
        var second = Compile(ShaderType.FragmentShader, header + fragment);
        Id = Gl.CreateProgram();
        Gl.AttachShader(Id, first);
        Gl.AttachShader(Id, second);
        Gl.LinkProgram(Id);
        Gl.DeleteShader(first);
        Gl.DeleteShader(second);
        if (Gl.GetProgram(Id, ProgramPropertyARB.LinkStatus) == 0)
            throw new InvalidOperationException($"A shader could not be linked: {Gl.GetProgramInfoLog(Id)}");

        Model = Gl.GetUniformLocation(Id, "model");
        Surface = Gl.GetUniformLocation(Id, "surface");
        LampCount = Gl.GetUniformLocation(Id, "lampCount");
        Settings = Gl.GetUniformLocation(Id, "settings");
        BindBlock("Frame", FrameBlock);
        BindBlock("Bones", BonesBlock);
        Gl.UseProgram(Id);
        BindTexture("albedoMap", AlbedoUnit);
        BindTexture("shadowMap", ShadowUnit);
        BindTexture("cloudMap", CloudUnit);
        BindTexture("bloomMap", BloomUnit);
        BindTexture("grainMap", GrainUnit);
        BindTexture("landShadowMap", LandShadowUnit);
    }

    public uint Id { get; }
    public int Model { get; }
    public int Surface { get; }
    public int LampCount { get; }
    public int Settings { get; }

    /// <summary>Something was drawn with it, so that the driver has finished compiling it.</summary>
    public bool IsUsed { get; set; }

    public void Dispose() => Gl.DeleteProgram(Id);

    private static uint Compile(ShaderType stage, string source)
    {
        var id = Gl.CreateShader(stage);
        Gl.ShaderSource(id, source);
        Gl.CompileShader(id);
        if (Gl.GetShader(id, ShaderParameterName.CompileStatus) == 0)
            throw new InvalidOperationException($"A shader could not be compiled: {Gl.GetShaderInfoLog(id)}");
        return id;
    }

    private void BindBlock(string name, uint point)
    {
        if (Gl.GetUniformBlockIndex(Id, name) is var index and not uint.MaxValue)
            Gl.UniformBlockBinding(Id, index, point);
    }

    private void BindTexture(string name, int unit)
    {
        if (Gl.GetUniformLocation(Id, name) is var place and >= 0)
            Gl.Uniform1(place, unit);
    }
}
