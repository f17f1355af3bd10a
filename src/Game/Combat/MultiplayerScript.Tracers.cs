using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// What can be seen and heard of shots that are long decided.
public sealed partial class MultiplayerScript
{
    public SceneObject bulletProjectile = null!;
    public SceneObject bulletTrail = null!;
    public Vector3 startBulletPos;
    public Vector3 endBulletPos;

    /// <summary>Units flown.</summary>
    public float muzzleVelocity;
    public float bulletTimer;

    /// <summary>The player's tracer flies; no other shot is taken meanwhile.</summary>
    public bool shootBulletStatus;

    public SceneObject bulletProjectileEnemy = null!;
    public SceneObject bulletTrailEnemy = null!;
    public Vector3 startBulletPosEnemy;
    public Vector3 endBulletPosEnemy;
    public float muzzleVelocityEnemy;
    public float bulletTimerEnemy;
    public bool shootBulletEnemyStatus;

    /// <summary>The last shot missed; its dust is still to come, or has been.</summary>
    public bool bulletHitMissOn;
    public float bulletHitDelayCounter;
    public Vector3 posMissParticle;

    public Particles bulletHitMissParticle = null!;
    public Particles bulletHitMissParticleSpark = null!;
    public Particles bloodParticle = null!;
    public Particles bloodParticleLarge = null!;

    /// <summary>The blood mark on the opponent can be seen.</summary>
    public bool showBloodOnEnemy;
    public float bloodOnEnemyTimer;

    public void shootBullet()
    {
    }

    public void updateBullet()
    {
    }

    public void updateBulletEnemy()
    {
    }

    public void playBulletHitMissFX(Vector3 position)
    {
    }

    public void playLargeBloodFX()
    {
    }

    public void playBloodFX()
    {
    }

    /// <summary>Hides the blood mark half a second after the hit.</summary>
    public void BloodOnEnemy()
    {
    }
}
