using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game.Tests;

public class SoldierTests
{
    private readonly World _world = new(seed: 1);

    public static TheoryData<string> Poses => ["standidle", "crouchidle", "proneidle", "stand_idle_right", "crouch_idle_right"];

    public static TheoryData<int, string> Rifles
    {
        get
        {
            var pairs = new TheoryData<int, string>();
            for (var gun = 0; gun < 5; gun++)
            {
                foreach (var stance in new[] { "standidle", "crouchidle", "proneidle" })
                    pairs.Add(gun, stance);
            }
            return pairs;
        }
    }

    [Theory]
    [MemberData(nameof(Poses))]
    public void EveryHitboxCanBeShot(string pose)
    {
        var soldier = Standing(pose);
        var areas = soldier.Get<SoldierColliderObjectScript>()!.colliderObjects;

        Assert.Equal(17, areas.Count);
        Assert.Empty(areas.Where(area => !CanBeHit(area)).Select(area => area.Name));
    }

    [Theory]
    [InlineData("Lf_Chest")]
    [InlineData("Rt_Chest")]
    public void TheChestLiesInFrontOfTheTorso(string name)
    {
        var chest = Standing("standidle").FindBelow(name)!;
        var box = chest.Get<BoxCollider>()!;
        var hits = new List<RayHit>();

        _world.Physics.RaycastAll(new Ray(chest.ToWorld(box.Center + new Vector3(0, 0, 3)), -chest.Forward), 10, 1 << Soldier.HitLayer, hits);

        var names = hits.ConvertAll(hit => hit.Object.Name);
        Assert.InRange(names.IndexOf(name), 0, names.IndexOf("Torso") - 1);
    }

    /// <summary>Opponents are seen from above.</summary>
    [Theory]
    [InlineData("standidle")]
    [InlineData("stand_idle_right")]
    [InlineData("proneidle")]
    public void AShotAtTheScarfHitsNoBelly(string pose)
    {
        var neck = Standing(pose).Find(Skeleton.Paths[(int)Joint.Neck])!;
        var hits = new List<string>();
        foreach (var x in new[] { 0f, 0.05f, -0.05f })
        {
            var scarf = neck.ToWorld(new Vector3(x, 1.55f, 0.11f) - BindPose.Places[(int)Joint.Neck].Translation);
            var way = Vector3.Normalize(new(0, -2.6f, -10));
            hits.Add(_world.Physics.Raycast(new Ray(scarf - way * 10, way), 20, 1 << Soldier.HitLayer, out var hit) ? hit.Object.Name : "");
        }

        Assert.All(hits, name => Assert.Contains(name, new[] { "Head", "Lf_Chest", "Rt_Chest" }));
    }

    [Theory]
    [MemberData(nameof(Rifles))]
    public void RiflesPointForwardFromTheHand(int gun, string stance)
    {
        var soldier = Standing(stance);
        var rifle = Soldier.Arm(soldier, (CGunModels.GunModels)(gun * 2));
        var body = rifle.Find("Body")!;
        var muzzle = rifle.Find("Muzzle")!;
        var palm = rifle.Parent!.ToWorld(new Vector3(0, 0.09f, 0));

        Assert.InRange(Vector3.Dot(rifle.Forward, Vector3.UnitZ), MathF.Cos(2 * MathF.PI / 180), 1.0001f);
        Assert.InRange(Vector3.Distance(body.Position, palm), 0, 0.06f);
        Assert.True(muzzle.Position.Z > body.Position.Z + 0.6f);
    }

    [Theory]
    [InlineData("standidle")]
    [InlineData("crouchidle")]
    [InlineData("proneidle")]
    [InlineData("ready")]
    public void WhoeverAimsLooksThroughHisScope(string pose)
    {
        var soldier = Soldier.CreateTemplate();
        soldier.Get<Animator>()!.Add(LobbyAnimations.Ready).DefaultState = pose;
        soldier.SetActive(true);
        Run(1);
        var eye = soldier.Find(Skeleton.Paths[(int)Joint.Head])!.ToWorld(Skeleton.RightEye);

        for (var gun = 0; gun < Main.NumGuns; gun++)
        {
            var rifle = Content.Rifles.Display(gun, soldier.Find(Skeleton.Paths[(int)Joint.RightHand]));
            Content.Rifles.PutDisplayInHand(rifle);
            var inRifle = rifle.ToLocal(eye);
            Assert.InRange(new Vector2(inRifle.X, inRifle.Y - GunDesign.ScopeAxis).Length(), 0, 0.005f);
            for (var level = 0; level < Content.Rifles.Designs[gun].Levels; level++)
                Assert.InRange(rifle.Find($"Scope_{level:00}")!.Get<MeshRenderer>()!.Mesh!.Bounds.Min.Z - inRifle.Z, 0.04f, 0.13f);
        }
    }

    [Theory]
    [MemberData(nameof(Poses))]
    [InlineData("ready")]
    [InlineData("dressed")]
    public void TheLeftHandStaysUnderTheForeEnd(string pose)
    {
        var soldier = Soldier.CreateTemplate();
        soldier.Get<Animator>()!.Add(LobbyAnimations.Ready).Add(LobbyAnimations.Dressed).DefaultState = pose;
        soldier.SetActive(true);
        var body = Soldier.Arm(soldier, CGunModels.GunModels.Marksman).Find("Body")!;
        var hand = soldier.Find(Skeleton.Paths[(int)Joint.LeftHand])!;

        for (var breath = 0; breath < 8; breath++)
        {
            Run(1);
            Assert.InRange(Vector3.Distance(hand.Position, body.ToWorld(RiflePose.LeftHold.Wrist)), 0, 0.005f);
        }
    }

    /// <param name="edge">How far in front of him the ground ends. His rifle reaches out over it, and must not hold him back.</param>
    [Theory]
    [InlineData("stand_idle_right", 0, 0.7f)]
    [InlineData("stand_idle_right", 170, 0.7f)]
    [InlineData("standidle", 0, 0.7f)]
    [InlineData("standidle", 0, 0.7f, 0.6f)]
    [InlineData("crouch_idle_right", 0, 0.3f)]
    [InlineData("crouchidle", 0, 0.3f)]
    [InlineData("proneidle", 0, 0.05f)]
    public void TheDeadFallTheWayTheBulletFliesAndLieOnTheGround(string pose, float from, float thrown, float edge = 9)
    {
        var way = Vector3.Transform(-Vector3.UnitZ, Angles.FromEuler(0, from, 0));
        foreach (var area in new[] { "Head", "Lf_Chest", "Pelvis", "Rt_Forarm", "Lf_Shin" })
        {
            var soldier = Standing(pose);
            var rifle = Soldier.Arm(soldier, CGunModels.GunModels.Marksman);
            var chest = soldier.FindBelow("Lf_Chest")!;
            var before = chest.Position;
            soldier.Get<Animator>()!.Add(Ragdoll.Fall(soldier, soldier.FindBelow(area)!.Position, way, (_, z) => z < edge ? 0 : -9).Bake("death")).Play("death");

            // In slow motion, even the first moment must show that he is hit.
            var aim = rifle.Forward;
            Run(1 / 30f);
            Assert.InRange(Vector3.Dot(rifle.Forward, aim), 0, pose == "proneidle" ? 0.998f : 0.98f);

            // The first third of a second tells him from somebody who sits down.
            Run(0.3f);
            Assert.InRange(Vector3.Dot(chest.Position - before, way), thrown, 1.5f);
            Run(1);
            var head = soldier.FindBelow("Head")!;
            for (var frame = 0; frame < 20; frame++)
            {
                var last = head.Position;
                Run(1 / 30f);
                Assert.InRange(Vector3.Distance(last, head.Position), 0, 0.05f);
            }
            Assert.All(soldier.Get<SoldierColliderObjectScript>()!.colliderObjects, part => Assert.InRange(part.Position.Y, -0.1f, 0.5f));
            // Not curled up, nor on all fours.
            Assert.All(["Lf_Shin", "Rt_Shin"], knee => Assert.InRange(Vector3.Distance(chest.Position, soldier.FindBelow(knee)!.Position), 0.7f, 1.2f));
            Assert.InRange(rifle.Find("Muzzle")!.Position.Y, 0, 0.3f);
        }
    }

    /// <summary>The kill cam simulates the fall while the bullet flies. In its slow motion, a leap would be seen.</summary>
    [Theory]
    [InlineData("stand_idle_right", "standfire")]
    [InlineData("standhit", "stand_idle_right")]
    [InlineData("crouch_idle_right", "crouchfire")]
    public void AFallBeginsWithoutALeapThoughHeHasMovedSinceItWasSimulated(string pose, string later)
    {
        var soldier = Standing(pose);
        var rifle = Soldier.Arm(soldier, CGunModels.GunModels.Marksman);
        var fall = Ragdoll.Fall(soldier, soldier.FindBelow("Head")!.Position, -Vector3.UnitZ, (_, _) => 0);
        soldier.Get<Animator>()!.CrossFade(later, 0.1f);
        Run(0.1f);
        SceneObject[] parts = [.. Skeleton.Paths.Select(path => soldier.Find(path)!), rifle.Find("Muzzle")!];
        var before = Array.ConvertAll(parts, part => part.Position);

        soldier.Get<Animator>()!.Add(fall.Bake("death")).Play("death");
        Assert.All(parts.Zip(before), part => Assert.InRange(Vector3.Distance(part.First.Position, part.Second), 0, 0.03f));
    }

    /// <summary>Otherwise, seen from his feet, he would have no head.</summary>
    [Theory]
    [InlineData("idle")]
    [InlineData("run")]
    public void TheHeadOfAManWhoFallsAcrossARailDoesNotHangDownBehindIt(string pose)
    {
        foreach (var rail in new[] { 1.2f, 1.35f, 1.5f, 1.65f })
        {
            var man = People.Target();
            man.SetActive(true);
            man.Get<Animator>()!.Play(pose);
            Run(0.3f);
            man.Get<Animator>()!.Add(Ragdoll.Fall(man, man.FindBelow("Torso")!.Position, -Vector3.UnitZ, Ground).Bake("death")).Play("death");
            Run(2);

            var (head, chest) = (man.Find(Skeleton.Paths[(int)Joint.Head])!, man.Find(Skeleton.Paths[(int)Joint.Spine2])!);
            Assert.InRange(Vector3.Dot(Vector3.Transform(Vector3.UnitY, head.Rotation), Vector3.Transform(-Vector3.UnitZ, chest.Rotation)), -0.8f, 0.1f);

            float Ground(float x, float z) => MathF.Abs(z + rail) < 0.1f ? 0.15f : 0;
        }
    }

    /// <summary>Otherwise he would be flung onto the container that his legs are in.</summary>
    [Fact]
    public void AManWhoLiesWithHisLegsInAWallDiesWhereHeLies()
    {
        foreach (var area in new[] { "Head", "Lf_Chest", "Pelvis", "Lf_Shin" })
        {
            var soldier = Standing("proneidle");
            var hips = soldier.FindBelow("Pelvis")!;
            var before = hips.Position;
            soldier.Get<Animator>()!.Add(Ragdoll.Fall(soldier, soldier.FindBelow(area)!.Position, -Vector3.UnitZ, (_, z) => z < -0.9f ? 4.5f : 0).Bake("death")).Play("death");
            for (var frame = 0; frame < 30; frame++)
            {
                Run(1 / 30f);
                Assert.InRange(Vector3.Distance(before, hips.Position), 0, 0.3f);
            }
        }
    }

    [Theory]
    [InlineData("stand_idle_right")]
    [InlineData("crouch_idle_right")]
    public void AHitSoldierFlinchesAndGoesBack(string pose)
    {
        var soldier = Standing(pose);
        var animator = soldier.Get<Animator>()!;
        var high = soldier.FindBelow("Head")!.Position.Y;

        animator.SetBool("idleLeftToHit", true);
        Run(0.4f);
        Assert.True(soldier.FindBelow("Head")!.Position.Y < high - 0.04f);

        animator.SetBool("idleLeftToHit", false);
        Run(0.5f);
        Assert.True(animator.IsIn(pose));
    }

    private SceneObject Standing(string pose)
    {
        var soldier = Soldier.CreateTemplate().Copy(active: true);
        soldier.Get<Animator>()!.Play(pose);
        Run(0.3f);
        return soldier;
    }

    private void Run(float seconds)
    {
        for (var time = 0f; time < seconds; time += 1 / 30f)
            _world.Step(1 / 30f);
    }

    /// <summary>Whether there is a side from which a bullet meets this hitbox before any other.</summary>
    private bool CanBeHit(SceneObject area)
    {
        var target = ScriptedPlayer.MiddleOf(area);
        for (var yaw = 0; yaw < 360; yaw += 15)
        {
            for (var pitch = -60; pitch <= 60; pitch += 15)
            {
                var way = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(pitch, yaw, 0));
                if (_world.Physics.Raycast(new Ray(target - way * 100, way), 2000, 1 << Soldier.HitLayer, out var hit) && hit.Object == area)
                    return true;
            }
        }
        return false;
    }
}
