using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Gives each copy of a model materials of its own, so that painting one leaves the others alone.</summary>
internal sealed class OwnMaterials : Component
{
    protected override void Created()
    {
        if (Object.Get<MeshRenderer>() is { } renderer)
            renderer.Materials = Array.ConvertAll(renderer.Materials, material => material.Copy());
    }
}
