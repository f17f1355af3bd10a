using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// Zoom: the field of view of the scope, the binoculars and the bare eye.
public sealed partial class MultiPlayerCamera
{
    /// <summary>Rate, per second, at which the scope's zoom approaches its target.</summary>
    private const float ZoomRate = 0.9f * 4;

    /// <summary>Slowest speed of the scope's rings, in degrees a second.</summary>
    private const float RingSpeed = 30;

    /// <summary>Longest step of the scope's zoom and sway in one frame. After a stall, a longer one would turn the view over.</summary>
    private const float LongestScopeStep = 0.1f;

    /// <summary>Frame time for the scope's zoom and sway: slow motion slows them down, but a mission's fast-forward doesn't speed them up.</summary>
    private float ScopeDelta => Math.Min(Time.Delta, Math.Min(Time.RealDelta, LongestScopeStep));

    public UiRect? ScopeCircle1;
    public UiRect? ScopeCircle2;

    /// <summary>Works out the scope's field of view. Won matches wear the scope and widen it; better scopes wear more slowly.</summary>
    public void SetScopeFOV()
    {
        var gun = Main.currentGunId;
        if (ScopeWear.ZoomLimits(gun) is { } limits)
        {
            Main.minFovSS = Main.minMaxFOVForGuns[2 * gun];
            Main.maxFovSS = Main.minMaxFOVForGuns[2 * gun + 1];
            Main.maxFovMatches = limits[Main.BestLevel(gun, Main.SCOPE, limits.Length - 1)];
            ref var wear = ref Main.numMatchesFovSS[Main.currentEquippedGunId];
            wear = Math.Min(wear, Main.maxFovMatches);
            Main.currentFovSS = Lessons.SteadyRifle ? 2 : ScopeWear.FieldOfView(gun, Main.maxFovMatches, wear);
        }
        if (mainScriptRef is { isGloryModeOn: true })
            Main.currentFovSS = mainScriptRef.gloryRules.Settings.currentFov;
    }

    private void UpdateFOV()
    {
        if (multiplayerScriptRef.scopeStatus)
            ZoomScope();
        else if (multiplayerScriptRef.binoCularStatus)
            ZoomBinoculars();
        else
            _camera.FieldOfView = Main.MissionBasedGamePlay ? CMissionGameManager.instance.GetFOV() : Widen(multiplayerScriptRef.matchOver ? 60 : 20);
    }

    private void ZoomScope()
    {
        var quad = multiplayerScriptRef.scopeQuadObj;
        if (Main.steadyPillOn)
        {
            var target = Main.currentFovSS * 0.5f;
            Main.currentFovSS = Math.Max(Main.currentFovSS, 1);
            _camera.FieldOfView += ScopeDelta * (target - _camera.FieldOfView) * ZoomRate;
            SizeQuad(quad, 0.13f);
            ScopeCircleLogic(target);
            return;
        }

        var screen = World.Screen;
        var opponent = _camera.ToScreen(multiplayerScriptRef.GetOpponentPosition());
        var (edgeX, edgeY) = (screen.Width / 4, screen.Height / 4);
        if (opponent.X >= edgeX && opponent.X <= screen.Width - edgeX && opponent.Y >= edgeY && opponent.Y <= screen.Height - edgeY)
            multiplayerScriptRef.playerInScope = true;

        var gun = Main.currentGunId;
        var upgrades = ScopeWear.ZoomLimits(gun) is { } limits ? limits.Length - 1 : 0;
        var isBest = upgrades > 0 && Main.GunsOwnedData[gun, Main.SCOPE, upgrades - 1] == 1;
        if (!isBest)
            SizeQuad(quad, 0.13f);
        SetScopeFOV();
        ScopeCircleLogic(Main.currentFovSS);
        _camera.FieldOfView += ScopeDelta * (Main.currentFovSS - _camera.FieldOfView) * ZoomRate;
        if (multiplayerScriptRef.setScopeQuadOn && _camera.FieldOfView < Main.currentFovSS + 1)
        {
            quad.SetActive(true);
            multiplayerScriptRef.setScopeQuadOn = false;
        }
        if (isBest)
            SizeQuad(quad, 0.135f);
        quad.LocalPosition = new Vector3(0, 0, 8);
    }

    /// <summary>Scales the reticle with the field of view.</summary>
    private void SizeQuad(SceneObject quad, float factor)
    {
        var size = (_camera.FieldOfView - 1) * factor + 0.15f;
        quad.LocalScale = new Vector3(size, size, 1);
    }

    private void ZoomBinoculars()
    {
        if (Main.MissionBasedGamePlay && Main.thirtythreeOn)
        {
            _camera.FieldOfView = CMissionGameManager.instance.GetFOV();
            return;
        }
        var target = Main.thirtythreeOn ? 15f : Main.sixtySixOn ? 20 : 25;
        if (Main.deviceAspectRatio == Main._IPAD)
            target += 5;

        var field = _camera.FieldOfView;
        _camera.FieldOfView = target < 20 && field > target ? Math.Max(field - 100 * Time.Delta, target) : target >= 20 ? Widen(target) : target;
    }

    private float Widen(float target) => Math.Min(_camera.FieldOfView + 100 * Time.Delta, target);

    private void ScopeCircleLogic(float _currentFovSS)
    {
        var turn = Math.Max(Time.Delta * (_currentFovSS - _camera.FieldOfView) * 100 * ZoomRate, RingSpeed * Time.RealDelta);
        ScopeCircle1?.Object.LocalEuler += new Vector3(0, 0, turn);
        ScopeCircle2?.Object.LocalEuler -= new Vector3(0, 0, turn);
    }
}
