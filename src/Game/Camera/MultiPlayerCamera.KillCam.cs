using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// The kill cam: the last few units of the killing bullet's flight, and the victim's fall.
public sealed partial class MultiPlayerCamera
{
    private const string LastStyleKey = "bulletcamindex";
    private const float SpinSpeed = 550;

    /// <summary>Where the view behind the bullet ends: all of the victim is seen from there.</summary>
    private const float FarthestBehind = 2.4f, HighestBehind = 0.35f;

    private const float SecondsOfFall = 0.7f;

    /// <summary>How far the view has followed the victim to the ground.</summary>
    private float _fall;

    /// <summary>The victim's fall, simulated before the kill cam begins: the camera has to know where he will lie.</summary>
    private Ragdoll? _ragdoll;

    /// <summary>The view from beside the victim looks the other way along the map, where there is something to see.</summary>
    private bool _isTurned;

    /// <summary>The kill cam is on.</summary>
    public bool cameraCloseAnim;

    public int whichBulletCamToChoose;

    /// <summary>The kill cam's next frame is its first.</summary>
    public bool doOnceForwardCalcForCloseCam = true;

    public SceneObject bulletObj = null!;
    public Trail bulletTrailRenderer = null!;
    public float effectTimer;
    public float bulletfxtransitiontime;
    public float bulletfov = 60;
    public float killCamBulletAngle;

    /// <summary>The bullet has not arrived yet.</summary>
    public bool dooncebloodanim = true;

    public bool gobackafterkill;

    /// <summary>The killing shot has been fired and has not yet struck.</summary>
    internal bool IsBulletFlying => cameraCloseAnim && (doOnceForwardCalcForCloseCam || dooncebloodanim);
    public float rightchangeVal;
    public float yCamVal;
    public float zCamVal;
    public float zposbulletcam2;
    public bool toggleCam2 = true;
    public bool toggleCam3;

    /// <summary>The time scale that slow motion returns to.</summary>
    public float variableDeltaTimeSpeed = 1;

    public float xnearpos = 10;
    public float znearpos = -15;
    public bool xpositive = true;
    public float _camPosTowardsBullet = 10;
    public float moveYPosCameraUp;

    /// <summary>Speed of the bullet beside which the camera flies, which has the longest way: the victim is to lie before the last view.</summary>
    public float bulletMovementSpeed = 1.2f;

    private SceneObject? Victim => Main.MissionBasedGamePlay ? CMissionGameManager.instance.currentTarget?.Object : multiplayerScriptRef.soldierEnemyObj;

    private static float LastFieldOfView => Main.MissionBasedGamePlay ? CMissionGameManager.instance.GetFOV() : 15;

    /// <summary>Which way along the map the bullet comes from.</summary>
    private static int Side => Main.playerServerStatus ? -1 : 1;

    public void SetCameraCloseAnimParameters()
    {
        cameraCloseAnim = true;
        var last = Stored.GetInt(LastStyleKey);
        whichBulletCamToChoose = last >= 2 ? 0 : last + 1;
        Stored.SetInt(LastStyleKey, whichBulletCamToChoose);
        // Among hostages, only the view from the side finds a place from which he is seen.
        if (Main.MissionBasedGamePlay && Victim is { } victim
            && CMissionGameManager.instance.Characters.Any(person => person != victim && Vector3.Distance(person.Position, victim.Position) < 4))
            whichBulletCamToChoose = 0;
        // A frame before the kill cam, whose first frame has enough to do.
        _ragdoll = Main.MissionBasedGamePlay ? CMissionGameManager.instance.currentTarget?.MakeFall() : multiplayerScriptRef.MakeFall(MultiplayerScript.Opponent);
    }

    public void SetCameraCloseAnim(bool value)
    {
        cameraCloseAnim = value;
        bulletObj.Position = Vector3.Zero;
    }

    private void StepKillCam()
    {
        var kind = mainScriptRef.isGloryModeOn && multiplayerScriptRef.headShot
            ? KillCamKind.Short
            : whichBulletCamToChoose switch
            {
                0 => KillCamKind.Side,
                1 => KillCamKind.Chase,
                _ => KillCamKind.Trailing,
            };
        var style = KillCamStyle.Of(kind);
        if (doOnceForwardCalcForCloseCam)
            BeginKillCam(kind, style);

        var target = multiplayerScriptRef.bulletHitPoint;
        var bullet = FlyBullet(kind, target);
        MoveBeside(kind, bullet, target);
        _camera.FieldOfView = bulletfov;
        if (kind == KillCamKind.Trailing)
            Time.Scale = effectTimer <= 0.2f ? 0.1f : variableDeltaTimeSpeed;

        var body = bulletObj.Child(0)!;
        body.LocalEuler = new Vector3(0, 0, killCamBulletAngle);
        killCamBulletAngle += SpinSpeed * Time.Delta;
        if (gobackafterkill && effectTimer >= style.Settles)
        {
            HoldLastView(kind, style, bullet);
            StepInFrontOfWalls(bullet);
            return;
        }

        if (gobackafterkill)
            RiseOverCover(isFalling: true);
        // Behind the bullet the camera looks along with it, at whoever it will hit.
        Object.LookAt((kind, gobackafterkill) switch
        {
            (KillCamKind.Trailing, false) => Vector3.Lerp(bullet, FarAhead(target), 0.5f),
            (_, true) => Falling(bullet),
            _ => bullet,
        });
        StepInFrontOfWalls(bullet);
        if (kind == KillCamKind.Trailing)
        {
            if (_camPosTowardsBullet < FarthestBehind)
                _camPosTowardsBullet += (_camPosTowardsBullet < 0.5f ? 1 : 2) * Time.Delta;
            if (Vector3.Distance(bullet, target) <= 5)
                _camera.Near = 0.1f;
        }

        var rest = Vector3.Distance(bullet, target);
        if (rest <= 0.15f && bulletTrailRenderer.IsEnabled)
            bulletTrailRenderer.Clear();
        if (rest <= 0.1f && dooncebloodanim)
        {
            multiplayerScriptRef.playHeadShotVO();
            multiplayerScriptRef.playBloodFX(MultiplayerScript.Opponent);
            Strike();
            if (kind == KillCamKind.Trailing)
                Time.Scale = 0.5f;
        }
        if (gobackafterkill)
            multiplayerScriptRef.setEnemyAnimSpeed(1);

        effectTimer += Time.Delta;
        BendTime(kind);
        bulletObj.LookAt(target);
    }

    private void BeginKillCam(KillCamKind kind, KillCamStyle style)
    {
        effectTimer = 0;
        killCamBulletAngle = 0;
        multiplayerScriptRef.HideAllShadows();
        playInhaleSoundStatus = false;
        multiplayerScriptRef.bulletTrail.SetActive(kind == KillCamKind.Short);
        multiplayerScriptRef.setEnemyAnimSpeed(0.1f);
        bulletfov = style.FieldOfView;
        doOnceForwardCalcForCloseCam = false;
        dooncebloodanim = true;
        bulletfxtransitiontime = 0;
        bulletObj.SetActive(true);
        bulletTrailRenderer.IsEnabled = kind == KillCamKind.Short;
        bulletTrailRenderer.Clear();
        gobackafterkill = false;
        multiplayerScriptRef.SetCurrentViewId(multiplayerScriptRef.BINOCULOR_VIEW);

        yCamVal = style.Height;
        zCamVal = style.Depth;
        zposbulletcam2 = multiplayerScriptRef.GetOpponentPosition().Z + (kind == KillCamKind.Chase ? 10 * Side : 0);
        rightchangeVal = World.Random.Range(style.Across.Min, style.Across.Max + 1);
        if (kind == KillCamKind.Chase)
            rightchangeVal = Alternate(ref toggleCam2, rightchangeVal);
        else if (kind != KillCamKind.Trailing)
            rightchangeVal = Alternate(ref toggleCam3, rightchangeVal);
        rightchangeVal = FindClearView(style, rightchangeVal);

        var (slowest, fastest) = kind == KillCamKind.Trailing ? (0.7f, 1f) : (0.6f, 0.9f);
        variableDeltaTimeSpeed = mainScriptRef.isGloryModeOn && kind != KillCamKind.Short ? 1.5f : World.Random.Range(slowest, fastest);

        _camera.Near = 0.01f;
        if (kind == KillCamKind.Short)
            mainScriptRef.shortCameraOn = true;
        xpositive = World.Random.Range(1, 4) == 3;
        xnearpos = xpositive ? 1 : -1;
        znearpos = -2;
        _isTurned = kind == KillCamKind.Side && ComesOutOfNothing();
        _camPosTowardsBullet = 0.18f;
        moveYPosCameraUp = 0;
        _wayShare = 1;
        _fall = 0;
        _rise = 0;

        static float Alternate(ref bool toggle, float value)
        {
            toggle = !toggle;
            return toggle ? value : -value;
        }
    }

    private Vector3 FlyBullet(KillCamKind kind, Vector3 target)
    {
        var start = target with { Y = target.Y + 1 };
        start.Z = kind switch
        {
            KillCamKind.Chase => multiplayerScriptRef.GetOpponentPosition().Z + (Main.playerServerStatus ? -20 : 15),
            KillCamKind.Short => target.Z + 3 * Side,
            _ => target.Z + 10 * Side,
        };
        var speed = kind switch
        {
            KillCamKind.Chase => 8 * bulletMovementSpeed,
            KillCamKind.Trailing => effectTimer <= 0.1f ? 2.7f : 6.3f,
            _ => 7,
        };
        var way = target - start;
        var share = Math.Min(bulletfxtransitiontime / way.Length(), 1);
        var bullet = start + way * share;
        var style = KillCamStyle.Of(kind);
        bulletObj.LocalScale = Vector3.Lerp(style.FirstSize, style.LastSize, share);
        bulletTrailRenderer.Width = 0.025f * bulletObj.LocalScale.X;
        bulletfxtransitiontime += speed * Time.Delta;
        if (!gobackafterkill)
            bulletObj.Position = bullet;
        return bullet;
    }

    private void MoveBeside(KillCamKind kind, Vector3 bullet, Vector3 target)
    {
        if (kind == KillCamKind.Chase && !(gobackafterkill && effectTimer > 3))
        {
            // Whichever side the shot comes from, the camera has the victim in front of it.
            Object.Position = bullet + new Vector3(xnearpos, 0.2f, -Side * znearpos);
            CloseIn();
        }
        else if (kind == KillCamKind.Trailing && !gobackafterkill)
        {
            Trail(bullet, target);
        }
        else
        {
            if (_isTurned && !gobackafterkill)
                zCamVal = Side * (bullet.Z - zposbulletcam2) + BehindBullet;
            Object.Position = Beside(bullet);
            if (kind == KillCamKind.Trailing)
                bulletfov = LastFieldOfView;
        }
        if (kind == KillCamKind.Chase)
            Object.LookAt(bullet);
    }

    private Vector3 Beside(Vector3 bullet) =>
        new(bullet.X + Side * rightchangeVal, bullet.Y + yCamVal, zposbulletcam2 + Side * zCamVal);

    private static Vector3 HipsOf(SceneObject victim) => victim.Find(Skeleton.Paths[(int)Joint.Hips])!.Position;

    /// <summary>Where the camera looks to stay with the victim as he falls: first the wound, in the end his hips.</summary>
    private Vector3 Falling(Vector3 wound)
    {
        _fall = Math.Min(_fall + Time.Delta / SecondsOfFall, 1);
        return Victim is { } victim ? Vector3.Lerp(wound, HipsOf(victim), _fall * _fall) : wound;
    }

    /// <summary>Halfway between the hit and the victim's middle, so that he is in the frame whatever part of him is hit.</summary>
    private Vector3 FarAhead(Vector3 target) => target with { Y = (target.Y + multiplayerScriptRef.GetOpponentPosition().Y + 1) / 2 };

    private void CloseIn()
    {
        if (xpositive ? xnearpos < 0.5f : xnearpos > -0.5f)
            return;
        var step = 0.75f * Time.Delta;
        if (MathF.Abs(xnearpos) != 0.5f)
            xnearpos -= xpositive ? step : -step;
        znearpos = znearpos >= -0.5f ? -0.5f : znearpos + step;
    }

    private void Trail(Vector3 bullet, Vector3 target)
    {
        if (effectTimer >= 0.1f)
            moveYPosCameraUp = Math.Min(moveYPosCameraUp + 0.7f * Time.Delta, HighestBehind);
        if (effectTimer >= 0.4f)
            ShowTrail();
        if (effectTimer >= 0.6f)
            bulletfov = Narrow(bulletfov, 60);
        var way = target - bullet;
        var direction = way.LengthSquared() > 1e-6f ? Vector3.Normalize(way) : Vector3.UnitZ * -Side;
        // A little beside its path: from right behind, a bullet is a disc.
        var beside = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, direction)) * (0.15f + 0.1f * _camPosTowardsBullet);
        Object.Position = bullet - direction * _camPosTowardsBullet + beside + new Vector3(0, 0.05f + moveYPosCameraUp, 0);
    }

    private void Strike()
    {
        gobackafterkill = true;
        bulletTrailRenderer.IsEnabled = false;
        bulletObj.SetActive(false);
        bulletObj.Position = Vector3.Zero;
        dooncebloodanim = false;
        if (Main.MissionBasedGamePlay)
            CMissionGameManager.instance.currentTarget?.Fall(_ragdoll);
        else
            multiplayerScriptRef.PlayDeathAnimation(MultiplayerScript.Opponent, _ragdoll);
        multiplayerScriptRef.opponentDead = false;
    }

    private void BendTime(KillCamKind kind)
    {
        var t = effectTimer;
        switch (kind)
        {
            case KillCamKind.Chase:
                if (t is > 0.2f and < 0.7f)
                    ShowTrail();
                if (t is <= 0.9f or > 1)
                    bulletfov = Narrow(bulletfov, 60);
                // Never sped up, not even in Glory.
                if (t > 1)
                    Time.Scale = Math.Min(variableDeltaTimeSpeed, 1);
                break;
            case KillCamKind.Side:
                if (t is >= 0.2f and <= 0.6f)
                {
                    ShowTrail();
                    bulletfov = Narrow(bulletfov, 20);
                }
                else if (t > 1.2f)
                    bulletfov = Math.Min(bulletfov + 10 * Time.Delta, 30);
                EaseTime();
                break;
            case KillCamKind.Short:
                EaseTime();
                break;
        }
    }

    /// <summary>A slow motion that comes and goes gently.</summary>
    private void EaseTime()
    {
        if (effectTimer is >= 0.6f and <= 0.9f)
            Time.Scale = Math.Max(Time.Scale - Time.Delta, 0.4f);
        else if (effectTimer > 1.2f)
            Time.Scale = Math.Min(Time.Scale + Time.Delta, variableDeltaTimeSpeed);
    }

    private void HoldLastView(KillCamKind kind, KillCamStyle style, Vector3 bullet)
    {
        Time.Scale = 1;
        rightchangeVal = style.LastAcross(rightchangeVal);
        zCamVal = Math.Min(zCamVal + Time.Delta, style.EndDepth);
        yCamVal = Math.Min(yCamVal + Time.Delta, style.EndHeight);
        if (kind == KillCamKind.Trailing)
            Object.Position = LastPlaceBehind(multiplayerScriptRef.GetOpponentPosition(), bullet);
        else
        {
            bulletfov = Math.Min(bulletfov + 10 * Time.Delta, kind == KillCamKind.Chase ? 45 : LastFieldOfView);
            // A cut that takes two frames is seen as a flicker.
            (Object.Position, _camera.FieldOfView) = (Beside(bullet), bulletfov);
        }
        RiseOverCover(isFalling: false);
        Object.LookAt(Falling(FarAhead(bullet)));
        if (Main.MissionBasedGamePlay)
            CMissionUIManager.instance.showMissionResultScreen();
    }

    private void ShowTrail()
    {
        if (bulletTrailRenderer.IsEnabled)
            return;
        bulletTrailRenderer.IsEnabled = true;
        bulletTrailRenderer.Clear();
    }

    private float Narrow(float field, float end) => field > end ? field - 50 * Time.Delta : end;
}
