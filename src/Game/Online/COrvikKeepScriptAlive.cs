using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Keeps its object alive through every change of scene.</summary>
public sealed class COrvikKeepScriptAlive : Component
{
    protected override void Created() => Object.KeepAcrossScenes();
}
