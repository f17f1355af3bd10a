using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// The animations of the two soldiers.
public sealed partial class MultiplayerScript
{
    // The soldiers, where a method takes either.
    internal const int Player = 1, Opponent = 2;

    /// <summary>Seconds of a crossfade. Recoil and the blow of a bullet are over soon after.</summary>
    private const float Blend = 0.1f;

    /// <summary>A fall begins in the pose that he is in, so a longer crossfade would only hold back the blow.</summary>
    internal const float FallBlend = 0.02f;

    /// <summary>How much ground a falling soldier needs, by stance.</summary>
    private static readonly float[] FallReach = [1.9f, 1.4f, 0];

    /// <summary>Metres within which something can keep the sun off a soldier.</summary>
    private const float FarthestShadow = 150;

    private const string HitParameter = "idleLeftToHit";

    private static readonly string[] ShadowsOfTheLiving = ["CrouchShadow", "StandShadow", "ProneShadow", "SoldierRoundShadow"];

    /// <summary>A lying opponent is still to be lifted out of the ground.</summary>
    public bool incrementProneY = true;

    // The opponent's hit reaction is playing.
    public bool startAnimResetTimer;
    public float startAnimResetTimerCounter;

    /// <summary>Template of the arrow over the opponent in the first match.</summary>
    public SceneObject pointerTemplate = null!;
    public SceneObject? pointerObj;
    public bool hasMadePointerPartOfEnemy;

    public void PlayIdleAnimation(int soldier)
    {
        if (soldier == Player)
        {
            var player = AnimatorOf(soldier);
            // Towards the opponent's side.
            soldierPlayerObj.Rotation = Angles.FromEuler(0, Main.playerServerStatus ? 0 : 180, 0);
            player.Speed = 1;
            player.Play(Stances.Aiming[StanceOf(soldier)]);
            return;
        }

        var stance = StanceOf(soldier);
        if (stance == Main.STANCE_PRONE && incrementProneY)
        {
            incrementProneY = false;
            soldierEnemyObj.Position += Vector3.UnitY;
        }
        // An opponent who has been hurt keeps his pose until the next round, unless he is prone.
        if (stance == Main.STANCE_PRONE || Main.opponentHealth == Main.opponentMaxHealth)
            AnimatorOf(soldier).Play(Stances.Watching[stance]);
    }

    public void PlayFireAnimation(int soldier)
    {
        // He may have fallen in the shade, and stand in the sun now.
        ShadeDust(BodyOf(soldier));
        AnimatorOf(soldier).CrossFade(Stances.Firing[StanceOf(soldier)], Blend);
    }

    public void PlayHurtAnimation(int soldier)
    {
        inGameMenuRefScript.triggerHitAreaStatus();
        var stance = StanceOf(soldier);
        if (soldier != Player && stance != Main.STANCE_PRONE)
        {
            AnimatorOf(soldier).SetBool(HitParameter, true);
            startAnimResetTimer = true;
        }
        else
            Enter(soldier, Stances.Hurt[stance]);
    }

    /// <summary>Ends the opponent's hit reaction after half a second.</summary>
    /// <param name="soldier">Not used.</param>
    public void UpdateIdleAnimations(int soldier = Opponent)
    {
        if (!startAnimResetTimer)
            return;

        startAnimResetTimerCounter += Time.Delta;
        if (startAnimResetTimerCounter <= 0.5f)
            return;

        startAnimResetTimer = false;
        startAnimResetTimerCounter = 0;
        AnimatorOf(Opponent).SetBool(HitParameter, false);
    }

    public void PlayDeathAnimation(int soldier) => PlayDeathAnimation(soldier, fall: null);

    /// <param name="fall">Simulated now unless the kill cam has already done that.</param>
    internal void PlayDeathAnimation(int soldier, Ragdoll? fall)
    {
        inGameMenuRefScript.triggerHitAreaStatus();
        var body = BodyOf(soldier);
        foreach (var shadow in ShadowsOfTheLiving)
            body.Find(shadow)?.SetActive(false);

        var stance = StanceOf(soldier);
        var isHeadShot = soldier != Player && stance == Main.STANCE_CROUCH && lastShotHeadShot;
        var state = isHeadShot ? "crouch_death_headshot" : Stances.Dying[stance];
        AnimatorOf(soldier).Add((fall ?? MakeFall(soldier)).Bake(state));
        Enter(soldier, state, FallBlend);
        ShadeDust(body);
        (soldier == Player ? PlayerShadow : OpponentShadow).Child(0)?.Get<Animator>()?.Play("DeathAnimation");
    }

    /// <summary>Simulates how a soldier falls if the bullet strikes now.</summary>
    internal Ragdoll MakeFall(int soldier)
    {
        var body = BodyOf(soldier);
        return Ragdoll.Fall(body, WoundOf(soldier), WayOfFall(soldier), (x, z) => Maps.GroundHeight(mainScriptRef.GetLevelEnvironmentId(), x, z, body.Position.Y + 1));
    }

    private Vector3 WoundOf(int soldier) =>
        soldier == Player ? (soldierPlayerObj.FindBelow(Main.playerHitAreaName) ?? soldierPlayerObj.FindBelow("Torso")!).Position : bulletHitPoint;

    private Vector3 WayOfFall(int soldier)
    {
        var (body, shooter) = soldier == Player ? (soldierPlayerObj.Position, soldierEnemyObj.Position) : (soldierEnemyObj.Position, soldierPlayerObj.Position);
        return WayOfFall(mainScriptRef.GetLevelEnvironmentId(), body, shooter, StanceOf(soldier));
    }

    /// <summary>The way the bullet goes, but not over an edge.</summary>
    internal static Vector3 WayOfFall(int environmentId, Vector3 body, Vector3 shooter, int stance)
    {
        var way = Angles.ToEuler(Angles.Look(body - shooter)).Y;
        return Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, Maps.YawToFall(environmentId, body, way, FallReach[stance]), 0));
    }

    /// <summary>Darkens the dust of a soldier who is in the shade, as dust receives no shadows.</summary>
    private void ShadeDust(SceneObject body)
    {
        var level = mainScriptRef.GetLevelEnvironmentId();
        var place = body.Position + new Vector3(0, 0.3f, 0);
        var isSunny = Maps.HasLineOfSight(level, place, place - World.Atmosphere.SunDirection * FarthestShadow);
        Soldier.Suit(body, Levels.Of(level).Dust * (isSunny ? Color.White : World.Atmosphere.SkyLight));
    }

    public void PlayPlayerDeathAnimation()
    {
        AnimatorOf(Player).Speed = 1;
        PlayDeathAnimation(Player);
    }

    public void setEnemyAnimSpeed(float speed) => AnimatorOf(Opponent).Speed = speed;

    public SceneObject getPlayerTransform() => soldierPlayerObj;

    public SceneObject getOpponentTransform() => soldierEnemyObj;

    public Vector3 GetOpponentPosition() => soldierEnemyObj.Position;

    public Vector3 GetOpponentPlayerPos() => soldierEnemyObj.Position;

    /// <summary>Shows or hides the opponent's soldier.</summary>
    public void SetActivePlayer(bool active) => soldierEnemyObj.SetActive(active);

    /// <summary>Hangs the arrow over the opponent, once.</summary>
    public void makePointerPartOfEnemy()
    {
        if (hasMadePointerPartOfEnemy)
            return;

        hasMadePointerPartOfEnemy = true;
        pointerObj = pointerTemplate.Copy(soldierEnemyObj, active: true);
        pointerObj.LocalEuler = new Vector3(-180, 0, -180);
    }

    public void makePointerVisible(bool visible) => pointerObj?.SetActive(visible);

    private static int StanceOf(int soldier) => Stances.Of(soldier == Player ? Main.StanceOwned : Main.OpponentStanceOwned);

    private SceneObject BodyOf(int soldier) => soldier == Player ? soldierPlayerObj : soldierEnemyObj;

    private Animator AnimatorOf(int soldier) => BodyOf(soldier).Get<Animator>()!;

    /// <summary>Plays an animator state. A standing soldier crossfades into it, any other switches at once.</summary>
    private void Enter(int soldier, string state, float blend = Blend)
    {
        if (StanceOf(soldier) == Main.STANCE_STAND)
            AnimatorOf(soldier).CrossFade(state, blend);
        else
            AnimatorOf(soldier).Play(state);
    }
}
