using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>One entry of the gun model list.</summary>
public sealed class CGunModels
{
    /// <summary>For gun g, 2g is what a soldier carries and 2g + 1 what the player holds.</summary>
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

    public GunModels CurrentGunModel { get; init; }
    public required SceneObject GunRef { get; init; }
}

/// <summary>The gun models that copies are made of.</summary>
public sealed class CGunsLoader : Component
{
    public List<CGunModels> gunModels { get; set; } = [];

    /// <returns>Null when the list has no such model.</returns>
    public SceneObject? GetGunModel(CGunModels.GunModels model) =>
        gunModels.Find(entry => entry.CurrentGunModel == model)?.GunRef;

    /// <summary>Fills the list with all ten models, as hidden objects below this one.</summary>
    public void Load()
    {
        foreach (var model in Enum.GetValues<CGunModels.GunModels>())
            gunModels.Add(new CGunModels { CurrentGunModel = model, GunRef = Rifles.Model(model, Object) });
    }
}
