namespace Vostrel.Engine;

/// <summary>A light that shines in all directions, up to its range.</summary>
public sealed class PointLight : Component
{
    public Color Color { get; set; } = Color.White;
    public float Range { get; set; } = 10;
    public float Strength { get; set; } = 1;

    internal override void Joined(World world) => world.PointLights.Add(this);

    internal override void Left(World world) => world.PointLights.Remove(this);
}
