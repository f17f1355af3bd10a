namespace Vostrel.Desktop;

/// <summary>The card's copy of <see cref="FrameData"/>, seen by every shader.</summary>
internal sealed unsafe class FrameDataBuffer : IDisposable
{
    private readonly uint _id = Gl.NewBuffer();

    public void Send(in FrameData frame)
    {
        Gl.BindBufferBase(GlName.UniformBuffer, ShaderProgram.FrameBlock, _id);
        fixed (FrameData* data = &frame)
            Gl.BufferData(GlName.UniformBuffer, sizeof(FrameData), data, GlName.StreamDraw);
    }

    public void Dispose()
    {
        var id = _id;
        Gl.DeleteBuffers(1, &id);
    }
}
