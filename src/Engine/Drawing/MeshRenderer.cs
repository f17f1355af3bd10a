namespace Vostrel.Engine;

/// <summary>Draws a mesh where its object is.</summary>
public sealed class MeshRenderer : Component
{
    public Mesh? Mesh { get; set; }

    /// <summary>One for each part of the mesh; any further parts use the last one.</summary>
    public Material[] Materials { get; set; } = [];

    /// <summary>Replaces the shading of all materials, as for thermal vision.</summary>
    public Shading? Override { get; set; }

    public Color Tint { get; set; } = Color.White;
    public bool CastsShadow { get; set; } = true;

    /// <summary>The bones of a skinned mesh, in the order of its bind poses.</summary>
    public SceneObject[]? Bones { get; set; }

    /// <summary>The camera that carries the object, which then keeps its place on the screen during a <see cref="Camera.Shake"/>.</summary>
    public Camera? Carrier { get; set; }

    /// <summary>Never moves, so its place in the world is worked out once.</summary>
    public bool IsStatic { get; set; }

    internal override void Joined(World world) => world.MeshRenderers.Add(this);

    internal override void Left(World world) => world.MeshRenderers.Remove(this);
}
