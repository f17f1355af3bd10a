using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Has its object outlive every change of scene.</summary>
public sealed class COrvikKeepScriptAlive : Component
{
    protected override void Created() => Object.KeepAcrossScenes();
}
