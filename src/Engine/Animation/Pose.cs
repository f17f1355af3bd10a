using System.Numerics;

namespace Vostrel.Engine;

/// <summary>
/// Applies clips to an object and those below it. Properties that only an earlier clip has changed
/// return to their original values.
/// </summary>
internal sealed class Pose(SceneObject root)
{
    private readonly List<Channel> _channels = [];
    private readonly Dictionary<AnimationClip, Channel[]> _bindings = [];

    /// <summary>Starts a clip. <see cref="Apply"/> then blends into it from the present pose.</summary>
    public void Begin(AnimationClip clip)
    {
        if (!_bindings.TryGetValue(clip, out var binding))
            _bindings[clip] = binding = [.. clip.Tracks.Select(Bind)];

        foreach (var channel in _channels)
        {
            channel.Returns = channel.Track != null || channel.Returns;
            channel.Track = null;
            if (channel.Target is { IsAlive: true } target)
                channel.From = channel.Property.Read(target);
        }
        for (var i = 0; i < binding.Length; i++)
        {
            var channel = binding[i];
            if (channel.Target is not { IsAlive: true })
                channel.Find(root);
            channel.Track = clip.Tracks[i];
            channel.Returns = false;
        }
    }

    /// <param name="weight">0 is the pose before the clip, 1 the clip alone.</param>
    public void Apply(float time, float weight)
    {
        foreach (var channel in _channels)
        {
            if (channel.Target is not { IsAlive: true } target || channel.Track == null && !channel.Returns)
                continue;
            var value = channel.Track?.Sample(time) ?? channel.Rest;
            channel.Property.Write(target, weight >= 1 ? value : channel.Property.Blend(channel.From, value, weight));
            if (weight >= 1)
                channel.Returns = false;
        }
    }

    private Channel Bind(Track track)
    {
        foreach (var known in _channels)
        {
            if (known.Property == track.Property && known.Path == track.Path)
                return known;
        }
        var channel = new Channel(track.Path, track.Property);
        channel.Find(root);
        _channels.Add(channel);
        return channel;
    }

    private sealed class Channel(string path, AnimatedProperty property)
    {
        public string Path { get; } = path;
        public AnimatedProperty Property { get; } = property;
        public SceneObject? Target { get; private set; }
        public Track? Track { get; set; }
        public Vector4 From { get; set; }
        public Vector4 Rest { get; private set; }
        public bool Returns { get; set; }

        public void Find(SceneObject root)
        {
            Target = Path.Length == 0 ? root : root.Find(Path) ?? root.FindBelow(Path);
            if (Target != null)
                Rest = From = Property.Read(Target);
        }
    }
}
