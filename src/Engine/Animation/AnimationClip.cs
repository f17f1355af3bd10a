using System.Numerics;

namespace Vostrel.Engine;

/// <summary>
/// A named animation: tracks of keyframes for an object and those below it, joined by smooth curves
/// that never overshoot.
/// </summary>
/// <remarks>
/// A track names its object by its path ("Hips/Spine/Head"), by its bare name when only one below has it, or by ""
/// for the animated object itself. Example: <c>new AnimationClip("nod", 1, loops: true).Turn("Head", (0, 0, 0, 0), (0.5f, 20, 0, 0), (1, 0, 0, 0))</c>.
/// </remarks>
public sealed class AnimationClip(string name, float length, bool loops = false)
{
    private readonly List<Track> _tracks = [];
    private readonly List<ClipEvent> _events = [];

    public string Name { get; } = name;

    /// <summary>In seconds at normal speed.</summary>
    public float Length { get; } = Math.Max(length, 0.001f);

    public bool Loops { get; } = loops;

    internal List<Track> Tracks => _tracks;

    /// <summary>Local position; for parts of the interface see <see cref="Slide"/>.</summary>
    public AnimationClip Move(string path, params (float Time, float X, float Y, float Z)[] keys) =>
        Add(path, AnimatedProperty.Position, Vectors(keys));

    /// <summary>Local pitch, yaw and roll in degrees, which may run past 360.</summary>
    public AnimationClip Turn(string path, params (float Time, float X, float Y, float Z)[] keys) =>
        Add(path, AnimatedProperty.Rotation, Vectors(keys), isEuler: true);

    /// <summary>Local rotation as quaternions, for poses computed in code.</summary>
    public AnimationClip Turn(string path, params (float Time, Quaternion Rotation)[] keys)
    {
        var values = Array.ConvertAll(keys, key => (key.Time, new Vector4(key.Rotation.X, key.Rotation.Y, key.Rotation.Z, key.Rotation.W)));
        for (var i = 1; i < values.Length; i++)
        {
            // A quaternion and its negative are the same rotation; neighbours need the same sign to take the short way.
            if (Vector4.Dot(values[i - 1].Item2, values[i].Item2) < 0)
                values[i].Item2 = -values[i].Item2;
        }
        return Add(path, AnimatedProperty.Rotation, values);
    }

    public AnimationClip Scale(string path, params (float Time, float X, float Y, float Z)[] keys) =>
        Add(path, AnimatedProperty.Scale, Vectors(keys));

    /// <summary>One scale for all axes.</summary>
    public AnimationClip Scale(string path, params (float Time, float Scale)[] keys) =>
        Add(path, AnimatedProperty.Scale, Array.ConvertAll(keys, key => (key.Time, new Vector4(key.Scale, key.Scale, key.Scale, 0))));

    /// <summary>Anchored position of a part of the interface.</summary>
    public AnimationClip Slide(string path, params (float Time, float X, float Y)[] keys) =>
        Add(path, AnimatedProperty.AnchoredPosition, Array.ConvertAll(keys, key => (key.Time, new Vector4(key.X, key.Y, 0, 0))));

    /// <summary>Activates and deactivates the object; each key holds until the next.</summary>
    public AnimationClip Show(string path, params (float Time, bool Active)[] keys) =>
        Add(path, AnimatedProperty.Active, Array.ConvertAll(keys, key => (key.Time, new Vector4(key.Active ? 1 : 0))));

    /// <summary>Opacity of a canvas group, image or text, from 0 to 1.</summary>
    public AnimationClip Fade(string path, params (float Time, float Alpha)[] keys) => Value(path, AnimatedProperty.Opacity, keys);

    /// <summary>Colour of an image or text.</summary>
    public AnimationClip Tint(string path, params (float Time, Color Color)[] keys) =>
        Add(path, AnimatedProperty.Color, Array.ConvertAll(keys, key => (key.Time, key.Color.ToVector())));

    /// <summary>Any other property that is a single number.</summary>
    public AnimationClip Value(string path, AnimatedProperty property, params (float Time, float Value)[] keys) =>
        Add(path, property, Array.ConvertAll(keys, key => (key.Time, new Vector4(key.Value))));

    /// <summary>Calls back with the animated object when the clip passes this time.</summary>
    public AnimationClip At(float time, Action<SceneObject> action)
    {
        _events.Add(new ClipEvent(time, action));
        _events.Sort((a, b) => a.Time.CompareTo(b.Time));
        return this;
    }

    /// <summary>Raises the events between two times, of which the later may lie past the clip's end.</summary>
    internal void RaiseEvents(Component player, float from, float to)
    {
        if (_events.Count == 0)
            return;
        RaiseBetween(player, from, Math.Min(to, Length));
        if (Loops && to >= Length)
            RaiseBetween(player, -1, to % Length);
    }

    private void RaiseBetween(Component player, float from, float to)
    {
        foreach (var moment in _events)
        {
            if (moment.Time <= from || moment.Time > to)
                continue;
            try
            {
                moment.Action(player.Object);
            }
            catch (Exception failure)
            {
                player.World.Report(player, failure);
            }
        }
    }

    private AnimationClip Add(string path, AnimatedProperty property, (float, Vector4)[] keys, bool isEuler = false)
    {
        _tracks.Add(new Track(path, property, keys, isEuler, Loops ? Length : null));
        return this;
    }

    private static (float, Vector4)[] Vectors((float Time, float X, float Y, float Z)[] keys) =>
        Array.ConvertAll(keys, key => (key.Time, new Vector4(key.X, key.Y, key.Z, 0)));
}

internal readonly record struct ClipEvent(float Time, Action<SceneObject> Action);
