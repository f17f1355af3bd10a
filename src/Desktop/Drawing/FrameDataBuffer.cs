using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;
using static Vostrel.Desktop.GraphicsCard;

namespace Vostrel.Desktop;

/// <summary>The uniform buffer that holds <see cref="FrameData"/> for every shader.</summary>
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
