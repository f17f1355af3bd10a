using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;
using static Vostrel.Desktop.GraphicsCard;

namespace Vostrel.Desktop;

/// <summary>The uniform buffer from which the world's shaders read <see cref="FrameData"/>.</summary>
internal sealed class FrameDataBuffer : IDisposable
{
    private readonly uint _id = Gl.GenBuffer();

    public void Send(in FrameData frame)
    {
        Gl.BindBufferBase(BufferTargetARB.UniformBuffer, ShaderProgram.FrameBlock, _id);
        Gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)Unsafe.SizeOf<FrameData>(), in frame, BufferUsageARB.StreamDraw);
    }

    public void Dispose() => Gl.DeleteBuffer(_id);
}
