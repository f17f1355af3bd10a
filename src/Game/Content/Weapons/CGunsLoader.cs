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

    private Func<SceneObject>? _make;
    private SceneObject? _gun;

    public GunModels CurrentGunModel { get; init; }

    /// <summary>The template, built on first use: a match needs only a few of the ten.</summary>
    public SceneObject GunRef => _gun ??= _make!();

    public static CGunModels Of(GunModels model, Func<SceneObject> make) => new() { CurrentGunModel = model, _make = make };
}

/// <summary>The templates that guns are copied from.</summary>
public sealed class CGunsLoader : Component
{
    public List<CGunModels> gunModels { get; set; } = [];

    /// <returns>Null when the list has no such model.</returns>
    public SceneObject? GetGunModel(CGunModels.GunModels model) =>
        gunModels.Find(entry => entry.CurrentGunModel == model)?.GunRef;

    /// <summary>Fills the list with all ten models. Each becomes a hidden object below this one on first use.</summary>
    public void Load()
    {
        foreach (var model in Enum.GetValues<CGunModels.GunModels>())
            gunModels.Add(CGunModels.Of(model, () => Rifles.Model(model, Object)));
    }
}
