using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The missions of the campaign, in its order.</summary>
public sealed class CMissionsManager : Behaviour
{
    public static CMissionsManager? instance;

    public List<CMission> missions = [.. MissionPlans.All.Select(plan => plan.Mission)];

    protected override void Created() => instance = this;
}
