using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// The player's soldier in the lobby.
public sealed partial class logicScript
{
    /// <summary>The lobby's positions are relative to the stage.</summary>
    public SceneObject stage = null!;

    public SceneObject soldierObj = null!;

    /// <summary>Lets the mouse turn the soldier with his rifle in the armoury.</summary>
    public GunRotation turning = null!;

    public SceneObject standShadow = null!;
    public SceneObject crouchShadow = null!;

    /// <summary>The helmet, vest and guards that the player has bought.</summary>
    public MeshRenderer armourObj = null!;

    private Vector3 _turned = FacingCamera;
    private Vector3 _direction = FacingCamera;
    private float _steppedBack;
    private float _back;

    /// <summary>Seconds since the gear page closed, counted until the soldier crouches again; -1 otherwise.</summary>
    private float standAnimErrorTimer = -1;

    public void PlaySoldierStand() => Pose(isStanding: true, 0.1f);

    public void PlaySoldierCrouch() => Pose(isStanding: false, 0.2f);

    /// <param name="share">Length of the crossfade, as a share of the running animation.</param>
    private void Pose(bool isStanding, float share)
    {
        soldierObj.Get<Animator>()!.CrossFadeShare(isStanding ? "standidle" : "crouchidle", share);
        standShadow.SetActive(isStanding);
        crouchShadow.SetActive(!isStanding);
    }

    /// <summary>Turns the soldier, at once or within a moment.</summary>
    /// <param name="back">How far he steps back, for what is too low to be seen from close by.</param>
    private void Face(Vector3 direction, bool atOnce = false, float back = 0)
    {
        (_direction, _back) = (direction, back);
        if (atOnce)
            PlaceSoldier(direction, back);
    }

    private void TurnSoldier()
    {
        if (_turned == _direction && _steppedBack == _back)
            return;
        var isThere = Vector3.DistanceSquared(_turned, _direction) < 0.01f && MathF.Abs(_steppedBack - _back) < 0.001f;
        var share = isThere ? 1 : Math.Min(PlainSpeed * Time.Delta, 1);
        PlaceSoldier(Vector3.Lerp(_turned, _direction, share), float.Lerp(_steppedBack, _back, share));
    }

    private void PlaceSoldier(Vector3 direction, float back)
    {
        soldierObj.LocalPosition += new Vector3(0, 0, back - _steppedBack);
        soldierObj.LocalEuler = direction;
        (_turned, _steppedBack) = (direction, back);
    }

    /// <summary>In front of a piece of gear, for the sparks of its purchase. For each piece, he stands elsewhere and turns another way.</summary>
    /// <returns>In the stage's space.</returns>
    private Vector3 InFrontOf(int slot)
    {
        const float ToEye = 0.4f, ToBrow = 0.17f;
        var (joint, up) = slot switch
        {
            MENU_HEAD => (Joint.Head, ToBrow),
            MENU_KNEE => (Joint.LeftLeg, 0),
            MENU_SKIN => (Joint.RightHand, 0),
            _ => (Joint.Spine2, 0),
        };
        var gear = soldierObj.Find(Skeleton.Paths[(int)joint])!.ToWorld(new(0, up, 0));
        return stage.ToLocal(Vector3.Lerp(gear, eye.Position, ToEye));
    }

    private void ShowArmour() => armourObj.Mesh = ArmourMesh.Get(upgrade_helmetIndex, upgrade_packIndex, upgrade_kneeIndex);

    /// <summary>Back on the main page he crouches once the camera has turned away from his gear.</summary>
    private void StepDelayedCrouch()
    {
        const float Delay = 0.5f;
        if (standAnimErrorTimer < 0)
            return;
        standAnimErrorTimer += Time.Delta;
        if (standAnimErrorTimer <= Delay)
            return;
        Pose(isStanding: false, 0.1f);
        standAnimErrorTimer = -1;
    }

    /// <summary>On the gear page, a crouch waits until he has stood for a second.</summary>
    private void StepStancePose()
    {
        if (!gearPageOn)
            return;
        playCrouchStanceCounter += Time.Delta;
        if (indexOfHit != MENU_STANCE || playCrouchStanceCounter <= 1 || !playCrouchAnim)
            return;
        CrouchDown(StandFade);
        playCrouchAnim = false;
        playCrouchStanceCounter = 0;
    }
}
