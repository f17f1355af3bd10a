using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// One frame of the match.
public sealed partial class MultiplayerScript
{
    // Requests of the HUD for the next frame.
    public bool fireButtonClicked;
    public bool backButtonClicked;

    /// <summary>A finger or the left button is down.</summary>
    public bool touchDownStatus;

    /// <summary>The opponent's first shot of the round has been remarked upon.</summary>
    public bool dooncespottedbyenemy;

    public float playBulletHitAnimCounter;

    // Set by nobody; the HUD and the camera ask for them.
    public bool startCameraJerkAfterShoot;
    public bool scopeAnimAfterFire;

    /// <summary>The point aimed at, at the opponent's distance.</summary>
    public SceneObject gosoundObj = null!;

    // Where the marks of the scope are, in the world.
    public Vector3 windOffsetScopePos;
    public Vector3 distanceOffsetScopePos;

    // The moment after a press in which no other counts.
    public bool showFireFeedback;
    public float showFireFeedbackTimer;

    public bool playerInScope;
    public bool lockCameraOnPlayer;

    public void SetCameraJerkAfterShoot(bool value) => startCameraJerkAfterShoot = value;
}
