using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The common base of pages and their manager.</summary>
public abstract class CObjectBehaviour : Behaviour
{
    /// <summary>Called when a page without an entry animation is shown.</summary>
    public virtual void OnStart()
    {
    }
}
