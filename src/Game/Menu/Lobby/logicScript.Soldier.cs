using Vostrel.Engine;

namespace Vostrel.Game;

// The player's soldier in the lobby.
public sealed partial class logicScript
{
    /// <summary>What the lobby's places are measured from.</summary>
    public SceneObject stage = null!;

    public SceneObject soldierObj = null!;
    public SceneObject standShadow = null!;
    public SceneObject crouchShadow = null!;

    /// <summary>Seconds until the soldier crouches again after the gear page; -1 when he needn't.</summary>
    private float standAnimErrorTimer = -1;

    public void PlaySoldierStand() => Pose(isStanding: true, 0.1f);

    public void PlaySoldierCrouch() => Pose(isStanding: false, 0.2f);

    /// <param name="share">Of the running movement's length, for the change between the two.</param>
    private void Pose(bool isStanding, float share)
    {
        soldierObj.Get<Animator>()!.CrossFadeShare(isStanding ? "standidle" : "crouchidle", share);
        standShadow.SetActive(isStanding);
        crouchShadow.SetActive(!isStanding);
    }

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

    /// <summary>The gear page shows the stance in which he was rented to fight.</summary>
    private void StepStancePose()
    {
        if (!gearPageOn)
            return;
        playCrouchStanceCounter += Time.Delta;
        if (indexOfHit != MENU_STANCE || playCrouchStanceCounter <= 1 || !playCrouchAnim)
            return;
        Pose(isStanding: false, 0.1f);
        playCrouchAnim = false;
        playCrouchStanceCounter = 0;
    }
}
