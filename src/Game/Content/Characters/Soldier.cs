using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Makes the snipers of matches and missions.</summary>
public static class Soldier
{
    /// <summary>The layer of the hitboxes, and of nothing else.</summary>
    public const int HitLayer = 9;

    internal const string FallDust = "FallDust", BlastDust = "BlastDust";

    private static readonly Lazy<Mesh> Player = new(() => SoldierMesh.Build("soldier", SoldierColors.Player));
    private static readonly Lazy<Mesh> Opponent = new(() => SoldierMesh.Build("opponent", SoldierColors.Opponent));
    private static readonly Material Cloth = new("soldier") { Gloss = 0.04f };

    private static readonly Material Steel = new("armour") { Gloss = 0.22f };

    private static readonly string[] StandingStates = ["standidle", "stand_idle_right", "standfire", "standhurt"];
    private static readonly string[] CrouchingStates = ["crouchidle", "crouch_idle_right", "crouchfire", "crouchhurt"];

    /// <summary>Builds the meshes of both soldiers, which takes longer than a frame.</summary>
    public static void Prepare() => _ = (Player.Value, Opponent.Value);

    /// <summary>A hidden template of a soldier, dressed as the player.</summary>
    /// <remarks>The HUD relies on the order of its children: it draws the aim circles around the ninth one.</remarks>
    public static SceneObject CreateTemplate(SceneObject? parent = null)
    {
        var soldier = new SceneObject("Soldier", parent, active: false);
        var bones = Skeleton.Create(soldier);
        var areas = Hitboxes.Add(bones);
        soldier.Add<SoldierColliderObjectScript>(script => script.colliderObjects = areas);
        soldier.Add<Animator>(SetUp);

        var figure = new SceneObject("Figure", soldier) { Tag = "playerrender" };
        new SceneObject("Skin", figure).Add<MeshRenderer>(skin =>
        {
            skin.Mesh = Player.Value;
            skin.Materials = [Cloth];
            skin.Bones = bones;
        });
        BlobShadow.Add(soldier, "ProneShadow", new(0, -0.55f), new(1.1f, 2.5f));
        BlobShadow.Add(soldier, "StandShadow", new(0, 0), new(1, 1));
        BlobShadow.Add(soldier, "CrouchShadow", new(0, -0.05f), new(1.1f, 1.4f));
        BlobShadow.Add(soldier, "SoldierRoundShadow", new(0, 0), new(1.3f, 1.3f));
        Dust(soldier, FallDust, new(0, 0.1f, -0.4f), new(0.8f, 0.05f, 1.4f), 16);
        Dust(soldier, BlastDust, new(0.05f, 0.1f, 1.1f), new(0.4f, 0.05f, 0.6f), 8);
        _ = new SceneObject("AimPoint", soldier) { LocalPosition = new(0, 1.3f, 0) };
        return soldier;
    }

    /// <summary>Adds the renderer for a soldier's armour.</summary>
    internal static MeshRenderer AddArmour(SceneObject soldier)
    {
        var skin = soldier.Find("Figure/Skin")!.Get<MeshRenderer>()!;
        return new SceneObject("Armour", skin.Object.Parent).Add<MeshRenderer>(armour =>
            (armour.Materials, armour.Bones) = ([Steel], skin.Bones));
    }

    /// <summary>Puts on the helmet, vest and guards that a player owns.</summary>
    /// <param name="owned">By level and piece; 1 if owned.</param>
    public static void WearArmour(SceneObject soldier, int[,] owned)
    {
        var armour = soldier.Find("Figure/Armour")?.Get<MeshRenderer>() ?? AddArmour(soldier);
        armour.Mesh = ArmourMesh.Get(Count(Main.Armor_HEAD), Count(Main.Armor_BODY), Count(Main.Armor_LIMBS));

        int Count(int piece)
        {
            var count = 0;
            for (var level = 0; level < owned.GetLength(0); level++)
                count += owned[level, piece] == 1 ? 1 : 0;
            return count;
        }
    }

    /// <summary>Puts a soldier into the colours of the other side, which stand out from far away.</summary>
    public static void DressAsOpponent(SceneObject soldier) => soldier.Find("Figure/Skin")!.Get<MeshRenderer>()!.Mesh = Opponent.Value;

    /// <summary>Puts a rifle into the right hand, as it lies there in a match.</summary>
    public static SceneObject Arm(SceneObject soldier, CGunModels.GunModels rifle)
    {
        var gun = Rifles.Model(rifle, soldier.Find(Skeleton.Paths[(int)Joint.RightHand]));
        Rifles.PutInHand(gun, (int)rifle / 2);
        gun.SetActive(true);
        return gun;
    }

    /// <summary>Gives the dust that a soldier raises the colour of the ground.</summary>
    public static void Suit(SceneObject soldier, Color ground)
    {
        foreach (var name in (ReadOnlySpan<string>)[FallDust, BlastDust])
            Tint(soldier.Find(name)!.Get<ParticleSystem>()!, ground);
    }

    private static void Tint(ParticleSystem dust, Color ground) => (dust.StartColor, dust.EndColor) = (ground.WithAlpha(0.4f), ground.WithAlpha(0));

    private static void SetUp(Animator animator)
    {
        animator
            .Add(SoldierAnimations.StandIdle)
            .Add(SoldierAnimations.CrouchIdle)
            .Add(SoldierAnimations.ProneIdle)
            .Add(SoldierAnimations.StandWatch)
            .Add(SoldierAnimations.CrouchWatch)
            .Add("standfire", SoldierAnimations.StandFire, "standidle")
            .Add("crouchfire", SoldierAnimations.CrouchFire, "crouchidle")
            .Add("pronefire", SoldierAnimations.ProneFire, "proneidle")
            .Add("standhurt", SoldierAnimations.StandHurt, "standidle")
            .Add("crouchhurt", SoldierAnimations.CrouchHurt, "crouchidle")
            .Add("pronehurt", SoldierAnimations.ProneHurt, "proneidle")
            .Add(SoldierAnimations.StandHit)
            .Add(SoldierAnimations.CrouchHit)
            .While("idleLeftToHit", SoldierAnimations.StandHit.Name, 0.06f, StandingStates)
            .While("idleLeftToHit", SoldierAnimations.CrouchHit.Name, 0.06f, CrouchingStates);
        animator.DefaultState = "standidle";
    }

    private static void Dust(SceneObject soldier, string name, Vector3 position, Vector3 area, int particles) =>
        new SceneObject(name, soldier) { LocalPosition = position, LocalEuler = new(-90, 0, 0) }.Add<ParticleSystem>(dust =>
        {
            dust.Burst = particles;
            dust.Capacity = particles * 2;
            dust.Area = area with { Y = area.Z, Z = area.Y };
            dust.Life = (0.5f, 1.3f);
            dust.Speed = (0.2f, 0.9f);
            dust.Size = (0.15f, 0.35f);
            dust.Growth = 3;
            dust.Spread = 60;
            dust.Drag = 2;
            Tint(dust, new(0.72f, 0.67f, 0.6f));
        });
}
