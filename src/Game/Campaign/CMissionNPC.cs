using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Somebody in a mission: whose side he is on, and what a hit on him means.</summary>
public sealed class CMissionNPC : Behaviour
{
    public enum TypeOfNPC
    {
        /// <summary>An enemy sniper.</summary>
        ENEMY_ZOZADI,
        ENEMY_TARGET,
        HOSTAGE,
        CIVILIAN,
    }

    /// <summary>Speed of his animation while the bullet is on its way.</summary>
    private const float Suspense = 0.1f;

    private const string Death = "standdeath";

    public CMissionNPCMovement movementScript = null!;
    public Animator? CurrentAnimator;
    public TypeOfNPC CurrentNPC;

    private Vector3 _hitPlace;
    private Quaternion _hitRotation;

    private bool IsEnemy => CurrentNPC is TypeOfNPC.ENEMY_ZOZADI or TypeOfNPC.ENEMY_TARGET;

    public void OnBeingShot()
    {
        var mission = CMissionGameManager.instance;
        mission.currentTarget = this;
        (_hitPlace, _hitRotation) = (Object.Position, Object.Rotation);
        if (IsEnemy)
        {
            mission.CurrentKillCtr++;
            IsWounded = true;
            movementScript.Hide();
            // A second hit on the same man must not count, and a fast rifle could land one before he is out of sight. So his hitboxes go.
            foreach (var area in Object.Get<SoldierColliderObjectScript>()!.colliderObjects)
                area.SetActive(false);
        }
        else
        {
            movementScript.Halt();
            Fall();
            mission.TriggerGameOver(false, CurrentNPC == TypeOfNPC.HOSTAGE ? "Mission_HostageHit" : "Mission_CivilianHit");
        }
    }

    public void OnHearingShot()
    {
        if (HasFallen)
            return;
        // Whoever was hit last stays where he is. A step further, the blood would hang in the air beside him.
        if (CMissionGameManager.instance is { IsWonByHit: true } mission && mission.currentTarget == this)
            ReturnToHit();
        else
            movementScript.ShootLogic();
    }

    /// <summary>Puts him back to where the bullet met him, for the kill cam.</summary>
    internal void ReturnToHit()
    {
        movementScript.Halt();
        (Object.Position, Object.Rotation) = (_hitPlace, _hitRotation);
        CurrentAnimator?.Speed = Suspense;
    }

    internal bool HasFallen { get; private set; }

    /// <summary>An enemy who has been hit.</summary>
    internal bool IsWounded { get; private set; }

    /// <summary>Simulates how he falls if the bullet strikes now.</summary>
    internal Ragdoll MakeFall()
    {
        var shot = MultiplayerScript.instance;
        var way = MultiplayerScript.WayOfFall(Maps.Mission, Object.Position, shot.storedBulletRay.Origin, Main.STANCE_STAND);
        return Ragdoll.Fall(Object, shot.bulletHitPoint, way, (x, z) => Maps.GroundHeight(Maps.Mission, x, z, Object.Position.Y + 1));
    }

    /// <param name="fall">Simulated now unless the kill cam has already done that.</param>
    internal void Fall(Ragdoll? fall = null)
    {
        if (HasFallen)
            return;
        HasFallen = true;
        if (CurrentAnimator is not { } animator)
            return;
        animator.Speed = 1;
        animator.Add((fall ?? MakeFall()).Bake(Death));
        animator.CrossFade(Death, MultiplayerScript.FallBlend);
    }

    protected override void FirstFrame()
    {
        movementScript = Object.Get<CMissionNPCMovement>()!;
        if (CurrentNPC == TypeOfNPC.ENEMY_ZOZADI && Camera.Main is { } eye)
            Object.LookAt(eye.Object.Position);
    }
}
