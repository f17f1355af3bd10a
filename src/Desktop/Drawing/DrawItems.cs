using System.Numerics;
using Silk.NET.OpenGL;
using Vostrel.Engine;
using static Vostrel.Desktop.GraphicsCard;

namespace Vostrel.Desktop;

/// <summary>The draw items of all mesh renderers in the world, updated once a frame.</summary>
internal sealed class DrawItems : IDisposable
{
    private const int BoneSize = 3 * 16;

    /// <summary>Size of the shaders' Bones block, in bytes. The buffer has to reach that far beyond the start of each mesh's bones.</summary>
    private const int BlockSize = 768 * 16;

    private readonly World _world;
    private readonly object _owner;
    private readonly Dictionary<MeshRenderer, DrawItem> _known = [];
    private readonly uint _boneBuffer = Gl.GenBuffer();
    private readonly int _alignment;
    private DrawItem[] _items = [];
    private Vector4[] _bones = new Vector4[BlockSize / 16];
    private int _count;
    private int _boneBytes;
    private bool _hasDead;

    public DrawItems(World world, object owner)
    {
        _world = world;
        _owner = owner;
        _alignment = Math.Max(Gl.GetInteger(GetPName.UniformBufferOffsetAlignment), 16);
        world.Scenes.Unloaded += ForgetSoon;
    }

    public ReadOnlySpan<DrawItem> All => _items.AsSpan(0, _count);

    /// <summary>Changes whenever the static shadow casters do.</summary>
    public long StaticVersion { get; private set; }

    public void Refresh()
    {
        var renderers = _world.MeshRenderers;
        if (_items.Length < renderers.Count)
            Array.Resize(ref _items, Math.Max(renderers.Count, _items.Length * 2));

        var before = _count;
        _count = 0;
        _boneBytes = 0;
        StaticVersion = 0;
        foreach (var renderer in renderers)
        {
            var item = _items[_count];
            if (item?.Renderer != renderer)
                item = Find(renderer);
            if (!item.Refresh(_owner))
                continue;

            _items[_count++] = item;
            item.BonesAt = -1;
            if (renderer.Bones is { Length: > 0 } bones && renderer.Mesh!.BindPoses is { } poses && renderer.Mesh.Weights != null)
                Pose(item, bones, poses);
            else if (renderer.IsStatic && renderer.CastsShadow)
                StaticVersion += item.Version * 2654435761L;
        }
        if (before > _count)
            Array.Clear(_items, _count, before - _count);
        if (_hasDead || _known.Count > renderers.Count * 2 + 200)
            Forget();
        SendBones();
    }

    public void UseBones(DrawItem item) =>
        Gl.BindBufferRange(BufferTargetARB.UniformBuffer, ShaderProgram.BonesBlock, _boneBuffer, item.BonesAt, BlockSize);

    public void Dispose()
    {
        _world.Scenes.Unloaded -= ForgetSoon;
        Gl.DeleteBuffer(_boneBuffer);
    }

    private DrawItem Find(MeshRenderer renderer)
    {
        if (_known.TryGetValue(renderer, out var item))
            return item;
        if (renderer.Mesh is { Handle: not MeshPacker } mesh && !MeshBuffers.Has(mesh, _owner))
            MeshBuffers.PackAll(_world.MeshRenderers, _owner);
        return _known[renderer] = new DrawItem(renderer);
    }

    private void ForgetSoon(Scene scene) => _hasDead = true;

    private void Forget()
    {
        _hasDead = false;
        foreach (var (renderer, _) in _known)
        {
            if (!renderer.IsAlive)
                _known.Remove(renderer);
        }
    }

    private void Pose(DrawItem item, SceneObject[] bones, Matrix4x4[] poses)
    {
        item.BonesAt = (_boneBytes + _alignment - 1) / _alignment * _alignment;
        var count = Math.Min(Math.Min(bones.Length, poses.Length), 256);
        _boneBytes = item.BonesAt + count * BoneSize;
        if (_bones.Length * 16 < _boneBytes)
            Array.Resize(ref _bones, Math.Max(_boneBytes / 16, _bones.Length * 2));

        var min = new Vector3(float.MaxValue);
        var max = new Vector3(float.MinValue);
        var at = item.BonesAt / 16;
        for (var i = 0; i < count; i++)
        {
            ref readonly var bone = ref bones[i].Matrix;
            min = Vector3.Min(min, bone.Translation);
            max = Vector3.Max(max, bone.Translation);
            var m = poses[i] * bone;
            _bones[at++] = new Vector4(m.M11, m.M21, m.M31, m.M41);
            _bones[at++] = new Vector4(m.M12, m.M22, m.M32, m.M42);
            _bones[at++] = new Vector4(m.M13, m.M23, m.M33, m.M43);
        }
        item.Surround(min, max);
    }

    private unsafe void SendBones()
    {
        if (_boneBytes == 0)
            return;
        Gl.BindBuffer(BufferTargetARB.UniformBuffer, _boneBuffer);
        Gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)(_boneBytes + BlockSize), null, BufferUsageARB.StreamDraw);
        Gl.BufferSubData(BufferTargetARB.UniformBuffer, 0, (nuint)_boneBytes, in _bones[0]);
    }
}
