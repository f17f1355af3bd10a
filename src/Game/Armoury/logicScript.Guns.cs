using System.Globalization;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// The rifles on show: each part as far as it is bought, and the finish of the best skin.
public sealed partial class logicScript
{
    private const string LaserMaterial = "Scott_lazer";

    // The standard finish, then the three skins.
    public Texture[] zuzozureGunTextures = Finishes.Of(Main.GUN_AP);
    public Texture[] scottGunTextures = Finishes.Of(Main.GUN_SSX);
    public Texture[] marksmannGunTextures = Finishes.Of(Main.GUN_MM);
    public Texture[] vozuvezaGunTextures = Finishes.Of(Main.GUN_WM);
    public Texture[] t7GunTextures = Finishes.Of(Main.GUN_T7);

    public SceneObject _gun1Obj = null!;
    public SceneObject _gun2Obj = null!;
    public SceneObject _gun3Obj = null!;
    public SceneObject _gun4Obj = null!;
    public SceneObject _gun5Obj = null!;

    /// <summary>The cartridges beside the soldier.</summary>
    public MeshRenderer bulletObj = null!;

    // What each gun wears, and what it tries on while the player looks at skins.
    private readonly Texture?[] _finishes = new Texture?[Main.NumGuns];
    private readonly Texture?[] _previews = new Texture?[Main.NumGuns];

    /// <summary>By gun, then scope, barrel and magazine, then level.</summary>
    private SceneObject?[][][] _partModels = [];

    private SceneObject[] GunModels => field ??= [_gun1Obj, _gun2Obj, _gun3Obj, _gun4Obj, _gun5Obj];

    private MeshRenderer?[] GunBodies => field ??= [.. GunModels.Select(model => model.Find("Body")?.Get<MeshRenderer>())];

    private Texture[][] GunFinishes => field ??= [zuzozureGunTextures, scottGunTextures, marksmannGunTextures, vozuvezaGunTextures, t7GunTextures];

    /// <summary>Finds the models of all levels, once.</summary>
    public void InitializeGunsBarrelsScopeMagazine() =>
        _partModels = [.. GunModels.Select((model, gun) => new[] { "Scope", "Barrel", "Magazine" }.Select(part => Levels(model, gun, part)).ToArray())];

    /// <summary>Shows the chosen gun with the parts that the player owns.</summary>
    public void updateGunUpgrades()
    {
        for (var gun = 0; gun < _partModels.Length; gun++)
        {
            var isShown = gun == Main.currentGunId;
            ShowLevel(_partModels[gun][0], isShown ? LevelsOf(MENU_SCOPE) : -1);
            ShowLevel(_partModels[gun][1], isShown ? LevelsOf(MENU_BARREL) : -1);
            ShowLevel(_partModels[gun][2], isShown ? LevelsOf(MENU_CLIP) : -1);
        }
        bulletObj.Mesh = Ammunition.Cartridges(Main.currentGunId, LevelsOf(MENU_BULLET));
        ShowArmour();
        updateSkin();
    }

    public void updateSkin()
    {
        if (!gearPageOn)
            return;
        var gun = Main.currentGunId;
        Paint(GunBodies[gun], indexOfHit == MENU_SKIN && BestSkin(gun) == 0 ? _previews[gun] : _finishes[gun]);
    }

    /// <summary>Paints each gun with the best of its skins.</summary>
    public void InitSkins()
    {
        for (var gun = 0; gun < Main.NumGuns; gun++)
        {
            if (Main.achievements.levelNumber < Main.gunLockLevels[gun] && gun != Main.currentEquippedGunId)
                continue;
            _finishes[gun] = GunFinishes[gun][BestSkin(gun)];
            Paint(GunBodies[gun], _finishes[gun]);
        }
    }

    /// <summary>Lets the equipped gun try on the skin after its best one.</summary>
    public void LoadSkin()
    {
        var gun = Main.currentEquippedGunId;
        var best = BestSkin(gun);
        _previews[gun] = best < 3 ? GunFinishes[gun][best + 1] : null;
        if (best > 0)
            _finishes[gun] = GunFinishes[gun][best];
    }

    /// <returns>0 for a gun without one.</returns>
    private static int BestSkin(int gun)
    {
        var skin = Main.BestLevel(gun, Main.SKIN);
        // Only the equipped gun's rentals are ended as soon as their time is over.
        return skin == 0 || gun == Main.currentEquippedGunId || SkinTimeLeft(gun, skin).TotalSeconds >= 1 ? skin : 0;
    }

    private static void ShowLevel(SceneObject?[] models, int shown)
    {
        for (var level = 0; level < models.Length; level++)
            models[level]?.SetActive(level == shown);
    }

    private static SceneObject?[] Levels(SceneObject model, int gun, string part)
    {
        var levels = new SceneObject?[Main.GunUpgradeLevelCount(gun) + 1];
        for (var level = 0; level < levels.Length; level++)
            levels[level] = model.Find(string.Create(CultureInfo.InvariantCulture, $"{part}_{level:00}"));
        return levels;
    }

    private static void Paint(MeshRenderer? body, Texture? finish)
    {
        if (finish == null || body == null)
            return;
        foreach (var material in body.Materials)
        {
            if (material.Name != LaserMaterial)
                material.Texture = finish;
        }
    }
}
