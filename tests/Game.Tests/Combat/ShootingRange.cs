using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game.Tests;

/// <summary>Both soldiers of a match against the computer, and a player who never misses what a test aims at.</summary>
public sealed class ShootingRange : IDisposable
{
    private readonly GameRun _run = new();

    public ShootingRange(Action? prepare = null)
    {
        Main.isSinglePlayer = true;
        Main.tutorialOn = Main.tutorialFirstPlayOn = false;
        Main.opponentHealth = Main.opponentMaxHealth = 100;
        Main.playerHealth = Main.playerMaxHealth = 100;
        prepare?.Invoke();

        // The components don't update by themselves: each test calls what it is about.
        var eye = new SceneObject("Eye") { Tag = "MainCamera" };
        var camera = eye.Add<Camera>();
        eye.Add<MultiPlayerCamera>(still => still.IsEnabled = false);
        Match = new SceneObject("Player") { Tag = "Player" }.Add<MultiplayerScript>(still => still.IsEnabled = false);
        MultiPlayerCamera.instance.multiplayerScriptRef = Match;
        Match.isSinglePlayer = true;
        Match.mainScriptRef = _run.Main;
        Hud = Game.Hud.Build(Match, camera);
        Hud.IsEnabled = false;
        CombatObjects.Build(Match, camera);
        Match.sound_bodyhit = new SceneObject("BodyHit").Add<AudioSource>();
        Match.sound_scorezoom = new SceneObject("Raise").Add<AudioSource>();

        Match.soldierObj = Soldier.CreateTemplate();
        Match.soldierPlayerObj = Match.soldierObj.Copy(active: true);
        Match.soldierEnemyObj = Match.soldierObj.Copy(active: true);
        Match.soldierEnemyObj.Position = new(0, 0, 150);
        foreach (var area in Match.soldierPlayerObj.Get<SoldierColliderObjectScript>()!.colliderObjects)
            area.SetActive(false);
        Match.PlayerShadow = new SceneObject("PlayerShadow");
        Match.OpponentShadow = new SceneObject("OpponentShadow");
        Match.bulletProjectile = Match.bulletObj.Copy();
        Match.bulletProjectileEnemy = Match.bulletObj.Copy();
        Bot = new SceneObject("Computer") { Tag = "BotAI" }.Add<BotAI>();
        Match.botAIScriptRef = Bot;
        Step(1 / 60f);
        Step(1 / 60f);
    }

    public MultiplayerScript Match { get; }
    public InGameMenu Hud { get; }
    public BotAI Bot { get; }
    public Main Manager => _run.Main;
    public World World => _run.World;
    public StoredSettings Settings => _run.Settings;

    public void Step(float seconds) => World.Step(seconds);

    /// <summary>Fires at a part of the opponent's body, or into the sky, and lets the tracer fly out.</summary>
    public void Shoot(string? place)
    {
        Press(place);
        Match.checkTargetKill();
        Match.bulletTimer = 2;
        Match.updateBullet();
    }

    public void Press(string? place)
    {
        Match.storedBulletRay = place == null ? new Ray(Vector3.Zero, Vector3.UnitY) : RayTo(place);
        Match.doubleTapStatus = true;
        Match.startShootingStatus = true;
    }

    public void Dispose() => _run.Dispose();

    /// <summary>A ray that meets this hitbox before any other, from whatever side that is possible.</summary>
    private Ray RayTo(string place)
    {
        var area = Match.soldierEnemyObj.Get<SoldierColliderObjectScript>()!.colliderObjects.Find(item => item.Name == place)!;
        var center = ScriptedPlayer.MiddleOf(area);
        for (var pitch = -80; pitch <= 80; pitch += 20)
        {
            for (var yaw = 0; yaw < 360; yaw += 15)
            {
                var direction = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(pitch, yaw, 0));
                var ray = new Ray(center - direction * 100, direction);
                if (World.Physics.Raycast(ray, 2000, Match.playerLayer, out var hit) && hit.Object == area)
                    return ray;
            }
        }
        throw new InvalidOperationException($"Nothing can hit {place}.");
    }
}
