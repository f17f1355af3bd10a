using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The controller of a whole scene.</summary>
public abstract class CFSM : Behaviour
{
    /// <summary>Called once, when every object of the scene is awake.</summary>
    public virtual void Init()
    {
    }

    protected override void FirstFrame() => Init();
}
