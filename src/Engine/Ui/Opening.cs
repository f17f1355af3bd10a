namespace Vostrel.Engine;

/// <summary>The only part of the window in which the world can be seen: what lies beside it covers the rest.</summary>
public sealed class Opening : Component
{
    internal override void Joined(World world) => world.Openings.Add(this);

    internal override void Left(World world) => world.Openings.Remove(this);
}
