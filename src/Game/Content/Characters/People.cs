using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Makes the people of the missions. Their animator's "animstate" is 0 to stand and 1 to walk; <see cref="Running"/> is played directly.</summary>
public static class People
{
    /// <summary>The animator state in which somebody runs.</summary>
    public const string Running = "run";

    private static readonly Material Cloth = new("clothes") { Gloss = 0.03f };

    private static readonly Outfit Suit = new()
    {
        Jacket = Color.FromHex("1F2228"),
        Shirt = Color.FromHex("F0EEE8"),
        Trousers = Color.FromHex("1C1F25"),
        Shoes = Color.FromHex("17140F"),
        Tie = Color.FromHex("C22A2A"),
        HasSunglasses = true,
        HasCase = true,
    };

    private static readonly Outfit Captive = new()
    {
        Jacket = Color.FromHex("7FB2D0"),
        Shirt = Color.FromHex("A9CFE2"),
        Trousers = Color.FromHex("C9BFA6"),
        Shoes = Color.FromHex("6B5740"),
        Rope = Color.FromHex("D9B45A"),
        HasSack = true,
    };

    private static readonly Outfit[] Workers =
    [
        new()
        {
            Jacket = Color.FromHex("F08A24"),
            Shirt = Color.FromHex("3F5A78"),
            Trousers = Color.FromHex("3A4C66"),
            Shoes = Color.FromHex("6B4A2C"),
            Bands = Color.FromHex("F3F1D8"),
            Helmet = Color.FromHex("F6D33C"),
        },
        new()
        {
            Jacket = Color.FromHex("CFE03A"),
            Shirt = Color.FromHex("8A8F96"),
            Trousers = Color.FromHex("4A4640"),
            Shoes = Color.FromHex("3E2E22"),
            Bands = Color.FromHex("F3F3EE"),
            Helmet = Color.FromHex("F2F2EE"),
            Skin = Color.FromHex("8A5F45"),
        },
    ];

    /// <summary>The man to hit: a dark suit, a red tie and a silver case.</summary>
    public static SceneObject Target(SceneObject? parent = null) => Create("Target", Suit, PersonAnimations.Hands.Laden, parent);

    /// <summary>Light blue clothes, a sack over the head, the hands tied behind the back.</summary>
    public static SceneObject Hostage(SceneObject? parent = null) => Create("Hostage", Captive, PersonAnimations.Hands.Tied, parent);

    /// <summary>A worker in a bright vest and helmet, in one of two outfits.</summary>
    public static SceneObject Civilian(int number = 0, SceneObject? parent = null) =>
        Create("Civilian", Workers[number % Workers.Length], PersonAnimations.Hands.Free, parent);

    /// <summary>An enemy soldier with a rifle, who can also walk and run.</summary>
    public static SceneObject Sniper(CGunModels.GunModels rifle = CGunModels.GunModels.ZuzOzure, SceneObject? parent = null)
    {
        var soldier = Soldier.CreateTemplate(parent);
        Soldier.DressAsOpponent(soldier);
        Soldier.Arm(soldier, rifle);
        soldier.Get<Animator>()!.Add(SoldierAnimations.Patrol).Add(Running, SoldierAnimations.Charge).When("animstate", 0, "stand_idle_right").When("animstate", 1, SoldierAnimations.Patrol.Name);
        return soldier;
    }

    private static SceneObject Create(string name, Outfit outfit, PersonAnimations.Hands hands, SceneObject? parent)
    {
        var person = new SceneObject(name, parent, active: false);
        var bones = Skeleton.Create(person);
        var areas = Hitboxes.Add(bones);
        person.Add<SoldierColliderObjectScript>(script => script.colliderObjects = areas);
        person.Add<Animator>(animator =>
        {
            animator.Add("idle", PersonAnimations.Idle(hands)).Add("walk", PersonAnimations.Walk(hands)).Add(Running, PersonAnimations.Run(hands));
            animator.When("animstate", 0, "idle", 0.25f).When("animstate", 1, "walk", 0.25f);
            animator.DefaultState = "idle";
        });
        new SceneObject("Skin", person).Add<MeshRenderer>(skin =>
        {
            skin.Mesh = PersonMesh.Build(name, outfit);
            skin.Materials = [Cloth];
            skin.Bones = bones;
        });
        return person;
    }
}
