namespace Vostrel.Engine;

// What the renderer reads each frame.
public sealed partial class World
{
    public Atmosphere Atmosphere { get; } = new();
    public List<MeshRenderer> MeshRenderers { get; } = [];
    public List<Camera> Cameras { get; } = [];
    public List<PointLight> PointLights { get; } = [];
}
