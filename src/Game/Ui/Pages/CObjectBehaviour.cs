using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The common base of pages and their manager.</summary>
public abstract class CObjectBehaviour : Behaviour
{
    /// <summary>A page's entry is over.</summary>
    public virtual void OnStart()
    {
    }
}
