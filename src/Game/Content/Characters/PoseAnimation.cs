using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Bakes poses over time into animation clips for the joints.</summary>
internal static class PoseAnimation
{
    private const float Step = 1 / 15f;

    /// <param name="at">The pose at a time in seconds.</param>
    public static AnimationClip Bake(string name, float length, bool loops, Func<float, FigurePose> at, float step = Step)
    {
        var count = (int)MathF.Ceiling(length / step - 0.01f);
        var hips = new (float, float, float, float)[count + 1];
        var turns = new (float, Quaternion)[Skeleton.Count][];
        for (var joint = 0; joint < turns.Length; joint++)
            turns[joint] = new (float, Quaternion)[count + 1];
        for (var key = 0; key <= count; key++)
        {
            var time = length * key / count;
            var pose = at(time);
            var solved = pose.Solve();
            hips[key] = (time, pose.Hips.X, pose.Hips.Y, pose.Hips.Z);
            for (var joint = 0; joint < solved.Length; joint++)
                turns[joint][key] = (time, solved[joint]);
        }

        var clip = new AnimationClip(name, length, loops).Move(Skeleton.Paths[0], hips);
        for (var joint = 0; joint < turns.Length; joint++)
            clip.Turn(Skeleton.Paths[joint], turns[joint]);
        return clip;
    }
}
