namespace Vostrel.Engine;

/// <summary>Marks the only part of the window in which the 3D scene can be seen. The interface covers the rest.</summary>
public sealed class SceneViewport : Component
{
    internal override void Joined(World world) => world.SceneViewports.Add(this);

    internal override void Left(World world) => world.SceneViewports.Remove(this);
}
