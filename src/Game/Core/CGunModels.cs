using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>One gun model that a scene has ready to copy.</summary>
public sealed class CGunModels
{
    /// <summary>Two for each gun: twice its number is the plain one, the next the animated one.</summary>
    public enum GunModels
    {
        ZuzOzure,
        ZuzOzure_Animated,
        ScottSx,
        ScottSx_Animated,
        Marksman,
        Marksman_Animated,
        Wiedmann,
        Wiedmann_Animated,
        T7,
        T7_Animated,
    }

    public GunModels CurrentGunModel;
    public SceneObject? GunRef;
}
