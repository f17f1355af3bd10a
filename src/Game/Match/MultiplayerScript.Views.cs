using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// Normal view, binoculars and scope; the soldiers' shadows; where the player looks when a round begins.
public sealed partial class MultiplayerScript
{
    private static readonly string[] ShadowNames = ["ProneShadow", "StandShadow", "CrouchShadow", "SoldierRoundShadow"];

    public readonly int NORMAL_VIEW = 0;
    public readonly int BINOCULOR_VIEW = 1;
    public readonly int SCOPE_VIEW = 2;

    public int currentViewId = 1;
    public bool scopeStatus;
    public bool binoCularStatus;

    /// <summary>Carries the reticle.</summary>
    public SceneObject scopeQuadObj = null!;
    public bool setScopeQuadOn;

    public void SetCurrentViewId(int view)
    {
        currentViewId = view;
        setScopeQuadOn = view == SCOPE_VIEW;
        scopeQuadObj.SetActive(view == SCOPE_VIEW);
        binoCularStatus = view == BINOCULOR_VIEW;
        // The HUD sets up a view once, each time that the player returns to it.
        if (view != BINOCULOR_VIEW)
            inGameMenuRefScript.doOnceBinocularView = true;
        if (view != SCOPE_VIEW)
            inGameMenuRefScript.doOnceScopeView = true;

        if (view == SCOPE_VIEW)
            SetScopeStatus(true);
        else
        {
            scopeStatus = false;
            setGunLightsStatus(true);
        }
    }

    public void SetScopeStatus(bool raised)
    {
        scopeStatus = raised;
        if (raised)
            GetPlayerGunModel()?.SetActive(false);
        setGunLightsStatus(!raised);
    }

    /// <summary>Puts a shadow back under its soldier.</summary>
    public void ResetShadows(SceneObject shadow)
    {
        shadow.LocalScale = Vector3.One;
        if (shadow.Get<FollowObject>() is { } follow)
            follow.IsEnabled = true;
        if (shadow.Child(0) is not { } blob)
            return;
        blob.Get<Animator>()?.Play("Idle");
        blob.LocalScale = Vector3.One;
    }

    /// <summary>Shows a soldier's blob shadow.</summary>
    public void HideShadows(int soldier)
    {
        if (soldier == Player && soldierPlayerObj.Get<Animator>() is { } animator)
            animator.Speed = 1;
        if (BodyOf(soldier).Find("SoldierRoundShadow") is not { } shadow)
            return;
        shadow.SetActive(true);
        // The paving of the ruins lies a little higher than what soldiers stand on.
        if (mainScriptRef.GetLevelEnvironmentId() == Main.RUINS_LEVEL)
            shadow.LocalPosition = shadow.LocalPosition with { Y = 0.08f };
    }

    public void HideAllShadows()
    {
        foreach (var name in ShadowNames)
        {
            soldierPlayerObj.Find(name)?.SetActive(false);
            soldierEnemyObj.Find(name)?.SetActive(false);
        }
    }

    /// <summary>Chooses where the player looks when a round begins: the more help, the nearer to the opponent.</summary>
    public void SetCameraRotation()
    {
        // A mission sets the starting view together with the player's place.
        if (Main.MissionBasedGamePlay)
            return;
        var isFirstSide = isSinglePlayer || Main.playerServerStatus;
        if (Main.thirtythreeOn)
        {
            if (Levels.Of(mainScriptRef.GetLevelEnvironmentId()).StartYaws(isFirstSide, Main.areaIdForAngles) is { } yaws)
                Main.cameraAreaAngle = World.Random.Range(yaws.From, yaws.To);
        }
        else if (isFirstSide)
            Main.cameraAreaAngle = Main.sixtySixOn ? World.Random.Range(-30, 20) : World.Random.Range(-50, 50);
        else
            Main.cameraAreaAngle = Main.sixtySixOn ? World.Random.Range(150, 210) : World.Random.Range(140, 220);

        if (isSinglePlayer && !Main.playerServerStatus)
            Main.cameraAreaAngle += 180;
        MultiPlayerCamera.instance.SetStartRotationAngle(Main.cameraAreaAngle);
    }
}
