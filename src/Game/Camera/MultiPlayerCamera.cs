using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The player's eye in a match. Each frame it works out from the match's state what it has to show.</summary>
public sealed partial class MultiPlayerCamera : Behaviour
{
    public static MultiPlayerCamera instance = null!;

    /// <summary>Draws nothing. With the main camera's field of view, it places the rings around an opponent in the binoculars.</summary>
    public Camera scopeCam = null!;

    public Main mainScriptRef = null!;
    public MultiplayerScript multiplayerScriptRef = null!;

    /// <summary>The kill cam or the death cam is on.</summary>
    internal bool ShowsKill => Main.cameraOnPlayer || cameraCloseAnim;

    /// <summary>Pitch; positive looks down.</summary>
    public float camRotX;

    /// <summary>The negated yaw: larger turns to the left.</summary>
    public float camRotY;

    private Camera _camera = null!;

    /// <summary>Makes the camera and all that it carries and moves.</summary>
    public static Camera Build(SceneObject eye)
    {
        var view = eye.Add<Camera>();
        var scope = new SceneObject("Scope camera", eye).Add<Camera>(camera => camera.IsEnabled = false);
        scope.Object.Add<fovAssigner>(follower => follower.fovCam = view);
        eye.Add<MultiPlayerCamera>(camera =>
        {
            camera._camera = view;
            camera.scopeCam = scope;
            camera.inhale_fast = Breath(Sounds.InhaleFast);
            camera.inhale_slow = Breath(Sounds.InhaleSlow);
            camera.exhale_fast = Breath(Sounds.ExhaleFast);
            camera.exhale_slow = Breath(Sounds.ExhaleSlow);
            (camera.bulletObj, camera.bulletTrailRenderer) = KillCamBullet.Build();
        });
        return view;

        AudioSource Breath(AudioClip clip) => new SceneObject(clip.Name, eye).Add<AudioSource>(source => source.Clip = clip);
    }

    /// <summary>Only the main camera draws during play, so its depth changes nothing that is seen.</summary>
    public void setScopeCamStatus(bool _status)
    {
        _camera.Depth = _status ? 0 : -1;
        if (!_status)
            _camera.Viewport = new Vector4(0, 0, 1, 1);
    }

    protected override void Created() => instance = this;

    protected override void FirstFrame()
    {
        handleSFxMC();
        mainScriptRef = World.FindTagged("MainScript")!.Get<Main>()!;
        multiplayerScriptRef = World.FindTagged("Player")!.Get<MultiplayerScript>()!;
        rotVal = 190;
        SetScopeFOV();
        SetStabilityMatches();
        bulletTrailRenderer.Clear();
        bulletTrailRenderer.IsEnabled = false;
    }

    protected override void Frame()
    {
        if (multiplayerStartPosError)
        {
            if (Main.MissionBasedGamePlay)
                StepMissionStart();
            else
                updatemultiplayerStartPosError();
            return;
        }

        ChooseNearPlane();
        // A mission is played from one place, and only the hand moves the view.
        if (!Main.MissionBasedGamePlay)
            SetCameraPositionsForLevels();
        UpdateCameraJerkAfterShoot();
        // Without an effect: the desert's fog is linear, so its density isn't used.
        if (Main.GetIsResultScreenOn() && mainScriptRef.GetLevelEnvironmentId() == Main.DESERT_LEVEL)
            World.Atmosphere.FogDensity = 0.03f;

        if (Main.cameraOnPlayer)
        {
            HideGun();
            UpdateCameraOnPlayer();
            touchDownStatus = false;
        }
        else if (cameraCloseAnim)
        {
            HideGun();
            StepKillCam();
            touchDownStatus = false;
        }
        else
        {
            doOnceForwardCalcForCloseCam = true;
            bulletObj.SetActive(false);
            processDeviceCamNavigation();
            UpdateFOV();
        }
        ShowOpponentBesideResult();
        StepRecoil();
    }

    private void ChooseNearPlane()
    {
        // The kill cam has its own.
        if (!cameraCloseAnim)
            _camera.Near = multiplayerScriptRef.scopeStatus ? 2 : 0.1f;
    }

    private void HideGun() => multiplayerScriptRef.animGun.Alive()?.Object.SetActive(false);

    private void Turn(float pitch, float yaw)
    {
        Object.Euler = new Vector3(pitch, yaw, 0);
        ReadAngles();
    }

    private void ReadAngles()
    {
        var euler = Object.Euler;
        camRotX = euler.X;
        camRotY = -euler.Y;
    }
}
