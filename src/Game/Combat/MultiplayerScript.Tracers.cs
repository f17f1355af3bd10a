using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// Tracers, impacts and blood: what is seen and heard of shots whose result is already known.
public sealed partial class MultiplayerScript
{
    private const float TracerSeconds = 2;

    /// <summary>The player's tracer starts this far behind the eye.</summary>
    private const float TracerRunUp = 100;

    /// <summary>Nearer than this to the eye, a tracer would fill the scope.</summary>
    private const float NearestTracer = 20;

    /// <summary>Where the player's tracer waits out of sight.</summary>
    private static readonly Vector3 TracerPark = new(-1000, 0, 0);

    public SceneObject bulletProjectile = null!;
    public SceneObject bulletTrail = null!;
    public Vector3 startBulletPos;
    public Vector3 endBulletPos;

    /// <summary>Distance flown, not a speed.</summary>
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

    /// <summary>The last shot missed, whether or not its dust has been shown yet.</summary>
    public bool bulletHitMissOn;
    public float bulletHitDelayCounter;
    public Vector3 posMissParticle;
    private bool _isNearMiss;

    public ParticleSystem bulletHitMissParticle = null!;
    public ParticleSystem bulletHitMissParticleSpark = null!;
    public ParticleSystem bloodParticle = null!;
    public ParticleSystem bloodParticleLarge = null!;

    /// <summary>The blood mark on the opponent can be seen.</summary>
    public bool showBloodOnEnemy;
    public float bloodOnEnemyTimer;

    /// <summary>Starts the player's tracer along the ray of the shot.</summary>
    public void shootBullet()
    {
        inGameMenuRefScript.triggerTopBar();
        startBulletPos = storedBulletRay.At(-TracerRunUp);
        endBulletPos = storedBulletRay.At(ShotRange) + new Vector3(0.75f, 0.95f, 0);
        bulletTrail.SetActive(true);
        playHighSound = true;
        shootBulletStatus = true;
        bulletTimer = 0;
        muzzleVelocity = 0;
        Main.playerStats?.AddTotalShotsFired(1);
        if (!Main.MissionBasedGamePlay)
            botAIScriptRef.playerFoundYouFirst = true;
        bulletHitMissOn = false;
        thisLevelShotsFiredCount++;
    }

    public void updateBullet()
    {
        if (!shootBulletStatus)
            return;

        // The next shot has to wait for the tracer, so it flies no longer than the pause between two shots.
        if (bulletTimer >= MathF.Min(TracerSeconds, Main.fireRate))
        {
            bulletTrail.SetActive(false);
            bulletTimer = 0;
            shootBulletStatus = false;
            bulletProjectile.Position = bulletTrail.Position = TracerPark;
            return;
        }

        muzzleVelocity += 1000 * Time.Delta;
        bulletTimer += Time.Delta;
        bulletProjectile.Position = Along(startBulletPos, endBulletPos, muzzleVelocity);
        bulletTrail.Position = bulletProjectile.Position;
        if (muzzleVelocity < TracerRunUp + NearestTracer)
            bulletTrail.Get<Trail>()!.Clear();
        var view = Camera.Main!.Object.Euler;
        bulletTrail.Euler = new Vector3(-view.X, view.Y + 2, 0);
    }

    public void updateBulletEnemy()
    {
        if (!shootBulletEnemyStatus)
            return;

        // The trail starts where the bullet was last, which must not be the end of the shot before.
        if (bulletTimerEnemy == 0)
            bulletProjectileEnemy.Position = startBulletPosEnemy;
        muzzleVelocityEnemy += 500 * Time.Delta;
        bulletTrailEnemy.Position = bulletProjectileEnemy.Position;
        bulletProjectileEnemy.Position = Along(startBulletPosEnemy, endBulletPosEnemy, muzzleVelocityEnemy);
        bulletTimerEnemy += Time.Delta;
        if (bulletTimerEnemy <= TracerSeconds)
            return;

        shootBulletEnemyStatus = false;
        bulletTimerEnemy = 0;
        bulletTrailEnemy.SetActive(false);
    }

    /// <summary>Dust, sparks and the sound of a miss where it lands.</summary>
    public void playBulletHitMissFX(Vector3 position)
    {
        Burst(bulletHitMissParticle, position);
        Burst(bulletHitMissParticleSpark, position);
        Impact.Object.Position = position;
        Impact.Play();
    }

    /// <summary>Seconds until the rifle's crack leaves room for the sound of a hit.</summary>
    private const float AfterCrack = 0.3f;

    /// <summary>Blood and sound of a hit that the opponent survives.</summary>
    public void playLargeBloodFX()
    {
        PlayHit(sound_bodyhit, AfterCrack);
        Burst(bloodParticleLarge, bulletHitPoint);
        showBloodOnEnemy = true;
        bloodOnEnemyTimer = 0;
        bloodOnEnemyObj.Position = bulletHitPoint;
        bloodOnEnemyObj.SetActive(true);
    }

    /// <summary>Blood and sound of a killing hit. The camera is close by, so the sound isn't delayed.</summary>
    public void playBloodFX(int soldier)
    {
        PlayHit(soldier == Player ? sound_playerhitimpact : sound_bodyhit);
        // Back to whoever has fired.
        bloodParticle.Object.Euler = new Vector3(0, Main.playerServerStatus == (soldier == Player) ? 0 : 180, 0);
        Burst(bloodParticle, WoundOf(soldier));
    }

    /// <summary>Hides the blood mark half a second after the hit.</summary>
    public void BloodOnEnemy()
    {
        if (!showBloodOnEnemy)
            return;
        bloodOnEnemyTimer += Time.Delta;
        if (bloodOnEnemyTimer < 0.5f)
            return;
        showBloodOnEnemy = false;
        bloodOnEnemyObj.SetActive(false);
    }

    private static Vector3 Along(Vector3 from, Vector3 to, float distance)
    {
        var way = to - from;
        var length = way.Length();
        return distance >= length ? to : from + way * (distance / length);
    }

    private static void Burst(ParticleSystem effect, Vector3 position)
    {
        effect.Stop();
        effect.Object.Position = position;
        effect.Play();
    }

    private void PlayHit(AudioSource hit, float delay = 0)
    {
        hit.Object.Position = storedBulletRay.At(10);
        hit.PlayDelayed(delay);
    }
}
