using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Makes the five rifles: as soldiers carry them, as the player holds them, and for show in the menu.</summary>
public static class Rifles
{
    internal static readonly GunDesign[] Designs = [.. Guns.All.Select(gun => gun.Design)];

    /// <summary>From a soldier's wrist to the middle of the grip, in the rifle's space.</summary>
    internal static readonly Vector3 Palm = -GunHands.Grip.Palm[0];

    internal static readonly Material[] Metals =
    [
        new("gun metal") { Gloss = 0.55f },
        new("gun lens") { Gloss = 0.95f },
        new("gun light") { Shading = Shading.Unlit },
    ];

    private static readonly Material[] BareSteel = [new("gun bolt") { Gloss = 0.7f }];

    private static readonly Material MuzzleFlash = new("muzzle flash") { Shading = Shading.Glow };
    private static readonly ConcurrentDictionary<string, Lazy<Mesh>> Meshes = [];

    /// <summary>A hidden template: a soldier's rifle, or the player's own in first person.</summary>
    public static SceneObject Model(CGunModels.GunModels model, SceneObject? parent = null)
    {
        var gun = (int)model / 2;
        return (int)model % 2 == 0 ? Carried(gun, model.ToString(), parent) : Held(gun, model.ToString(), parent);
    }

    /// <summary>A rifle for display in the menu, with all its scopes, barrels and magazines; the standard ones are shown.</summary>
    public static SceneObject Display(int gun, SceneObject? parent = null)
    {
        var design = Designs[gun];
        var rifle = new SceneObject(design.Name, parent, active: false) { Tag = "guninterface_" + (gun + 1).ToString(CultureInfo.InvariantCulture) };
        AddBody(rifle, gun);
        Add(rifle, design, "Frame", design.Frame, Metals);
        Add(rifle, design, "Bolt", design.Bolt, BareSteel);
        AddLevels(rifle, design, "Scope", design.Scope);
        AddLevels(rifle, design, "Barrel", design.Barrel);
        AddLevels(rifle, design, "Magazine", design.Magazine);
        return rifle;
    }

    /// <summary>Builds the meshes of all display rifles ahead of time. Any thread may call this.</summary>
    public static void PrepareDisplays()
    {
        for (var gun = 0; gun < Designs.Length; gun++)
        {
            var design = Designs[gun];
            StandardParts(gun);
            MakeLevels(design, "Scope", design.Scope);
            MakeLevels(design, "Barrel", design.Barrel);
            MakeLevels(design, "Magazine", design.Magazine);
        }
    }

    /// <summary>The meshes of a display rifle with its standard parts, the body first.</summary>
    internal static Mesh[] StandardParts(int gun)
    {
        var design = Designs[gun];
        return
        [
            MeshOf(design.Name + " Body", shape => Body(shape, design)),
            MeshOf(design.Name + " Frame", design.Frame),
            MeshOf(design.Name + " Bolt", design.Bolt),
            MeshOf(design.Name + " Scope_00", shape => design.Scope(shape, 0)),
            MeshOf(design.Name + " Barrel_00", shape => design.Barrel(shape, 0)),
            MeshOf(design.Name + " Magazine_00", shape => design.Magazine(shape, 0)),
        ];
    }

    /// <summary>The magazine of a level, in the rifle's space.</summary>
    internal static Mesh Magazine(int gun, int level) =>
        MeshOf(Designs[gun].Name + " " + LevelName("Magazine", level), shape => Designs[gun].Magazine(shape, level));

    /// <summary>Places a soldier's rifle that is already a child of the right hand.</summary>
    internal static void PutInHand(SceneObject rifle, int gun)
    {
        rifle.LocalPosition = Guns.All[gun].InHand;
        rifle.LocalEuler = new(270, 90, 0);
        rifle.LocalScale = new(1, 1, Guns.All[gun].Stretch);
    }

    /// <summary>Puts a display rifle into a hand, without the offsets and scales of a match.</summary>
    internal static void PutDisplayInHand(SceneObject rifle)
    {
        rifle.LocalEuler = new(270, 90, 0);
        rifle.LocalPosition = Vector3.Transform(Palm, rifle.LocalRotation);
    }

    private static SceneObject Carried(int gun, string name, SceneObject? parent)
    {
        var design = Designs[gun];
        var (position, stretch) = (Guns.All[gun].InHand, Guns.All[gun].Stretch);
        var grip = new Vector3(position.Z, position.X, -position.Y) + Palm;
        var rifle = new SceneObject(name, parent, active: false);
        AddBody(rifle, gun);
        Add(rifle, design, "Parts", shape =>
        {
            shape.MaxSides = 12;
            design.Frame(shape);
            design.Bolt(shape);
            design.Magazine(shape, 0);
            design.Scope(shape, 0);
            design.Barrel(shape, 0);
        }, Metals);
        AddMuzzleFlash(rifle);
        foreach (var part in rifle.Children)
        {
            part.LocalPosition = grip with { Z = grip.Z / stretch };
            part.LocalScale = new Vector3(1, 1, 1 / stretch);
        }
        rifle.Find("Muzzle")!.LocalPosition += new Vector3(0, GunDesign.Bore, (design.BarrelStart + design.BarrelLength + 0.04f) / stretch);
        return rifle;
    }

    private static SceneObject Held(int gun, string name, SceneObject? parent)
    {
        var design = Designs[gun];
        var rifle = new SceneObject(name, parent, active: false) { Tag = "Camera" + Guns.All[gun].Key };
        AddBody(rifle, gun);
        Add(rifle, design, "Frame", design.Frame, Metals);
        Add(rifle, design, "Bolt", design.Bolt, BareSteel);
        Add(rifle, design, "Clip", shape => design.Magazine(shape, 0), Metals);
        AddLevels(rifle, design, "Scope", design.Scope);
        AddLevels(rifle, design, "Barrel", design.Barrel);
        GunHands.Add(rifle, static (name, build) => MeshOf(name, build, Smoothing.Soft));
        foreach (var renderer in rifle.GetAllBelow<MeshRenderer>())
            renderer.CastsShadow = false;

        var lamp = new SceneObject("Light", rifle);
        lamp.Add<PointLight>(light =>
        {
            light.Color = new Color(1, 0.92f, 0.8f);
            light.Range = 0.9f;
            light.Strength = 0.5f;
        });
        rifle.Add<CGunHelper>(helper =>
        {
            helper.LightObj = lamp;
            helper.pointLightChildLocalPosition = new(-0.5f, 0.7f, 0.05f);
            helper.ResetLightProperties();
        });
        GunAnimations.Add(rifle, gun);
        return rifle;
    }

    private static void AddBody(SceneObject rifle, int gun)
    {
        var paint = new Material("gun paint") { Gloss = 0.14f, Texture = Finishes.Get(gun, 0) };
        Material[] materials = gun == Main.GUN_SSX ? [new Material("Scott_lazer") { Gloss = 0.5f }, paint] : [paint];
        Add(rifle, Designs[gun], "Body", shape => Body(shape, Designs[gun]), materials).Add<OwnMaterials>();
    }

    private static void AddLevels(SceneObject rifle, GunDesign design, string part, Action<MeshBuilder, int> build)
    {
        MakeLevels(design, part, build);
        for (var i = 0; i < design.Levels; i++)
        {
            var level = i;
            Add(rifle, design, LevelName(part, level), shape => build(shape, level), Metals).SetActive(level == 0);
        }
    }

    /// <summary>Builds all levels of a part in parallel: each takes a moment, and the player may be waiting.</summary>
    private static void MakeLevels(GunDesign design, string part, Action<MeshBuilder, int> build) =>
        Parallel.For(0, design.Levels, level => MeshOf(design.Name + " " + LevelName(part, level), shape => build(shape, level)));

    private static string LevelName(string part, int level) => part + "_" + level.ToString("00", CultureInfo.InvariantCulture);

    private static void AddMuzzleFlash(SceneObject rifle) => new SceneObject("Muzzle", rifle).Add<ParticleSystem>(flash =>
    {
        flash.Material = MuzzleFlash;
        flash.Burst = 7;
        flash.Capacity = 14;
        flash.Duration = 0.1f;
        flash.Life = (0.04f, 0.1f);
        flash.Speed = (0.2f, 2);
        flash.Size = (0.12f, 0.4f);
        flash.Growth = 0.6f;
        flash.Spread = 18;
        flash.StartColor = new(1, 0.78f, 0.38f);
        flash.EndColor = new(1, 0.35f, 0.1f, 0);
    });

    private static SceneObject Add(SceneObject rifle, GunDesign design, string name, Action<MeshBuilder> build, Material[] materials)
    {
        var part = new SceneObject(name, rifle);
        part.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = MeshOf(design.Name + " " + name, build);
            renderer.Materials = materials;
        });
        return part;
    }

    /// <summary>The part that takes a finish is the only one with a texture.</summary>
    private static void Body(MeshBuilder shape, GunDesign design)
    {
        shape.TextureSize = 0.3f;
        design.Body(shape);
    }

    private static Mesh MeshOf(string name, Action<MeshBuilder> build) => MeshOf(name, build, Smoothing.Hard);

    /// <param name="crease">See <see cref="Smoothing"/>.</param>
    private static Mesh MeshOf(string name, Action<MeshBuilder> build, float crease) => Meshes.GetOrAdd(name, _ => new Lazy<Mesh>(() =>
    {
        var shape = new MeshBuilder { TextureSize = 0 };
        build(shape);
        var mesh = shape.Build(name);
        if (mesh.Uvs != null)
            LayAlong(mesh, shape.TextureSize);
        return mesh.Smooth(crease);
    })).Value;

    /// <summary>Lets the grain of a finish run along the rifle on all its sides.</summary>
    private static void LayAlong(Mesh mesh, float size)
    {
        for (var i = 0; i < mesh.Vertices.Length; i++)
        {
            var (place, normal) = (mesh.Vertices[i], Vector3.Abs(mesh.Normals[i]));
            if (normal.Z < MathF.Max(normal.X, normal.Y))
                mesh.Uvs![i] = new Vector2(place.Z, normal.Y > normal.X ? place.X : -place.Y) / size;
        }
    }
}
