using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Keeps its object beside another one.</summary>
public sealed class FollowObject : Behaviour
{
    public SceneObject? ObjectToFollow;

    /// <summary>Along the axes of the world.</summary>
    public Vector3 WorldOffset;

    /// <summary>Along the other object's right, up and forward.</summary>
    public Vector3 LocalOffset;
    public bool MatchRotation;

    protected override void LateFrame()
    {
        if (ObjectToFollow.Alive() is not { } target)
            return;
        Object.Position = target.Position + WorldOffset + Vector3.Transform(LocalOffset, target.Rotation);
        if (MatchRotation)
            Object.Rotation = target.LocalRotation;
    }
}
