using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>A soft dark patch on the ground below a figure.</summary>
public static class BlobShadow
{
    private const int Size = 64;

    private static readonly Material Dark = new("blob shadow")
    {
        Shading = Shading.Transparent,
        // Faint, as the sun's own shadow lies beside it, and uneven ground cuts through the patch.
        Color = new Color(0.05f, 0.05f, 0.08f, 0.2f),
        Texture = new Texture("blob shadow", Size, Size, Paint) { Repeats = false },
    };

    private static readonly Mesh Patch = new()
    {
        Name = "blob shadow",
        Vertices = [new(-0.5f, 0, -0.5f), new(-0.5f, 0, 0.5f), new(0.5f, 0, 0.5f), new(0.5f, 0, -0.5f)],
        Normals = [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitY],
        Uvs = [new(0, 1), new(0, 0), new(1, 0), new(1, 1)],
        Indices = [0, 1, 2, 0, 2, 3],
    };

    /// <summary>Adds a hidden patch.</summary>
    /// <param name="middle">Its offset to the right and forward.</param>
    public static SceneObject Add(SceneObject figure, string name, Vector2 middle, Vector2 size)
    {
        var shadow = new SceneObject(name, figure, active: false)
        {
            LocalPosition = new(middle.X, 0.02f, middle.Y),
            LocalScale = new(size.X, 1, size.Y),
        };
        shadow.Add<MeshRenderer>(patch =>
        {
            patch.Mesh = Patch;
            patch.Materials = [Dark];
            patch.CastsShadow = false;
        });
        return shadow;
    }

    /// <summary>Adds a patch that grows when its soldier falls, with the animator states "Idle" and "DeathAnimation".</summary>
    public static SceneObject AddMoving(SceneObject shadow)
    {
        var stretch = new SceneObject("Patch", shadow);
        stretch.Add<Animator>(animator =>
        {
            animator.Add(new AnimationClip("Idle", 0.1f).Scale("", (0, 1))).Add(new AnimationClip("DeathAnimation", 1).Scale("", (0, 1, 1, 1), (0.4f, 1.05f, 1, 1.1f), (1, 1.3f, 1, 1.9f)));
            animator.DefaultState = "Idle";
        });
        Add(stretch, "Dark", Vector2.Zero, new(1.2f, 1.2f)).SetActive(true);
        return stretch;
    }

    private static byte[] Paint()
    {
        var pixels = new byte[Size * Size * 4];
        for (var i = 0; i < Size * Size; i++)
        {
            var place = new Vector2(i % Size + 0.5f, i / Size + 0.5f) / (Size * 0.5f) - Vector2.One;
            var dark = Math.Clamp(1 - place.Length(), 0, 1);
            pixels.AsSpan(i * 4, 3).Fill(255);
            pixels[i * 4 + 3] = (byte)(255 * dark * dark * (3 - 2 * dark));
        }
        return pixels;
    }
}
