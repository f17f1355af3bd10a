using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// Hits on both sides: where they struck, and how much health is left.
public sealed partial class InGameMenu
{
    private const float TooltipDelay = 0.5f, TopBarTime = 3, ShotShownFor = 4, HitStatusTime = 1.2f;

    /// <summary>How far the top bar moves up when its time is over.</summary>
    private const float TopBarAway = 200, TopBarSpeed = 9;

    /// <summary>How fast the lost part of a health bar shrinks, in bar lengths a second.</summary>
    private const float LossSpeed = 0.5f;

    public SceneObject silhouttesObj = null!;
    public SceneObject playerSlihouetteObj = null!;
    public SceneObject enemySlihouetteObj = null!;

    // Filled from the feet up with the damage taken.
    public Image playerSilFill = null!;
    public Image enemySilFill = null!;

    /// <summary>Parent of the hit areas on both silhouettes.</summary>
    public SceneObject hitareaObj = null!;

    public SceneObject phitarea_head = null!;
    public SceneObject phitarea_torso = null!;
    public SceneObject phitarea_Pelvis = null!;
    public SceneObject phitarea_Lf_Chest = null!;
    public SceneObject phitarea_Rt_Chest = null!;
    public SceneObject phitarea_Lf_Thighs = null!;
    public SceneObject phitarea_Rt_Thighs = null!;
    public SceneObject phitarea_Lf_Shin = null!;
    public SceneObject phitarea_Rt_Shin = null!;
    public SceneObject phitarea_Lf_Shoe = null!;
    public SceneObject phitarea_Rt_Shoe = null!;
    public SceneObject phitarea_Lf_Shoulder = null!;
    public SceneObject phitarea_Rt_Shoulder = null!;
    public SceneObject phitarea_Lf_Forarm = null!;
    public SceneObject phitarea_Rt_Forarm = null!;
    public SceneObject phitarea_Lf_Wrist = null!;
    public SceneObject phitarea_Rt_Wrist = null!;

    public SceneObject ehitarea_head = null!;
    public SceneObject ehitarea_torso = null!;
    public SceneObject ehitarea_Pelvis = null!;
    public SceneObject ehitarea_Lf_Chest = null!;
    public SceneObject ehitarea_Rt_Chest = null!;
    public SceneObject ehitarea_Lf_Thighs = null!;
    public SceneObject ehitarea_Rt_Thighs = null!;
    public SceneObject ehitarea_Lf_Shin = null!;
    public SceneObject ehitarea_Rt_Shin = null!;
    public SceneObject ehitarea_Lf_Shoe = null!;
    public SceneObject ehitarea_Rt_Shoe = null!;
    public SceneObject ehitarea_Lf_Shoulder = null!;
    public SceneObject ehitarea_Rt_Shoulder = null!;
    public SceneObject ehitarea_Lf_Forarm = null!;
    public SceneObject ehitarea_Rt_Forarm = null!;
    public SceneObject ehitarea_Lf_Wrist = null!;
    public SceneObject ehitarea_Rt_Wrist = null!;

    public SceneObject playerSilTooltipObj = null!;
    public SceneObject enemySilTooltipObj = null!;
    public Text playerSilTooltipVal = null!;
    public Text enemySilTooltipVal = null!;
    public Text playerSilHitAreaText = null!;
    public Text enemySilHitAreaText = null!;

    public Canvas hurtCanvas = null!;
    public Canvas healthCanvas = null!;
    public SceneObject playerHealthBarObj = null!;
    public SceneObject enemyHealthBarObj = null!;

    // From 0 to 100.
    public Slider playerHealthBarSlider = null!;
    public Slider opponentHealthBarSlider = null!;
    public Text playerWonRoundText = null!;
    public Text opponentWonRoundText = null!;

    /// <summary>A hit was reported and is still to be shown.</summary>
    public bool showHitArea;

    /// <summary>The reported hit may be shown now.</summary>
    public bool hitAreaRevealStatus;
    public float showHitAreaTimer;

    /// <summary>1 the player, 2 the opponent, -1 nobody yet.</summary>
    public int whoGotHit = -1;

    // The damage taken, as both silhouettes show it. Never read.
    public float pgrowToVal;
    public float egrowToVal;

    /// <summary>1 while the top bar shows, 0 while the silhouettes may.</summary>
    public int silhoutteState;
    public float showTopBarTimer;
    public bool shotFireTrigger;
    public bool showTopBarStatus;
    public Vector3 ingametopbarPos;

    public bool showHurtCanvas;
    public float hurtCanvasTimer;
    public float firefeedbackTimer;

    private float _seenTopBarHeight = TopBarAway;

    internal Image hurtImage = null!;

    /// <summary>The red flash of a hit inside the scope, whose dark tube stays dark.</summary>
    internal Image hurtLens = null!;

    /// <summary>The health bars of both sides.</summary>
    internal CanvasGroup Health = null!;

    /// <summary>The part that a health bar has just lost, which shrinks behind it.</summary>
    internal Image playerHealthLoss = null!, opponentHealthLoss = null!;

    /// <summary>The visible part of the top bar, which follows the bar smoothly.</summary>
    internal UiRect topBarSlide = null!;

    /// <summary>Reports a hit. An unknown area lights nothing.</summary>
    /// <param name="_whichOne">0 when the player was hit, else the opponent.</param>
    public void setHitBodyArea(int _whichOne, string _name)
    {
        var isPlayer = _whichOne == 0;
        showHitAreaTimer = 0;
        showHitArea = true;
        whoGotHit = isPlayer ? 1 : 2;
        if (FindArea(_name) is var (ofPlayer, ofOpponent, term))
        {
            var area = isPlayer ? ofPlayer : ofOpponent;
            Show(area);
            PopIn(area, 0.8f);
            playerSilHitAreaText.Value = enemySilHitAreaText.Value = term;
        }
        else
            playerSilHitAreaText.Value = enemySilHitAreaText.Value = "";
        (isPlayer ? enemySilHitAreaText : playerSilHitAreaText).Value = "";
    }

    /// <summary>Notes that either side has fired.</summary>
    public void triggerTopBar()
    {
        shotFireTrigger = true;
        showTopBarTimer = 0;
    }

    /// <summary>Lets the reported hit be shown.</summary>
    public void triggerHitAreaStatus() => hitAreaRevealStatus = true;

    public void updateSilhouttes()
    {
        if (showTopBarStatus)
        {
            showTopBarStatus = false;
            PlaceTopBar(0);
        }
        SlideTopBar();
        if (showHitArea && hitAreaRevealStatus)
        {
            Show(playerSlihouetteObj, enemySlihouetteObj, hitareaObj);
            if (showHitAreaTimer < TooltipDelay)
            {
                showHitAreaTimer += Time.Delta;
                return;
            }
            RevealHit();
        }

        if (silhoutteState == 0)
        {
            Show(silhouttesObj);
            PlaceTopBar(TopBarAway);
        }
        else
        {
            if (showTopBarTimer >= TopBarTime)
                silhoutteState = 0;
            else
                showTopBarTimer += Time.Delta;
            Hide(silhouttesObj);
            if (!IsGlory)
                Show(ingameTopBarObj);
        }

        if (!shotFireTrigger)
            return;
        if (showTopBarTimer < ShotShownFor)
        {
            showTopBarTimer += Time.Delta;
            return;
        }
        shotFireTrigger = false;
        HideBodies();
        Hide(hitareaObj);
    }

    /// <summary>Fills both silhouettes with the damage taken, and hides them.</summary>
    public void resetSilhoutes()
    {
        FillBodies();
        hitAreaRevealStatus = false;
        HideBodies();
        Hide(hitareaObj);
    }

    /// <summary>Clears the round's hits, and hides the silhouettes and the top bar.</summary>
    public void resetSilhouttes()
    {
        showTopBarStatus = shotFireTrigger = showHitArea = hitAreaRevealStatus = false;
        silhoutteState = 0;
        showTopBarTimer = showHitAreaTimer = 0;
        PlaceTopBar(0);
        HideBodies();
        hideAllHitAreas();
        Hide(ingameTopBarObj);
    }

    public void hideAllHitAreas()
    {
        foreach (var name in Content.BodyShape.Pieces.Keys)
        {
            if (FindArea(name) is var (ofPlayer, ofOpponent, _))
                Hide(ofPlayer, ofOpponent);
        }
    }

    /// <summary>Starts the red flash of a hit, which fades within a second.</summary>
    public void triggerHurtCanvas()
    {
        hurtCanvas.IsEnabled = true;
        showHurtCanvas = true;
        hurtCanvasTimer = 0;
        ShowPain(1);
    }

    public void updateHurtCanvas()
    {
        if (!showHurtCanvas)
            return;
        // The kill cam needs a clear view.
        if (hurtCanvasTimer >= 1 || MultiPlayerCamera.instance.Alive() is { cameraCloseAnim: true } && !Main.cameraOnPlayer)
        {
            showHurtCanvas = hurtCanvas.IsEnabled = hurtLens.IsEnabled = false;
            return;
        }
        hurtCanvasTimer += Time.Delta;
        ShowPain(Math.Max(1 - hurtCanvasTimer * hurtCanvasTimer, 0));
    }

    private void ShowPain(float strength)
    {
        hurtLens.IsEnabled = inGameScope.Object.IsActive && !ShowsKill;
        hurtImage.IsEnabled = !hurtLens.IsEnabled;
        hurtImage.Color = hurtLens.Color = Color.White.WithAlpha(strength);
    }

    /// <remarks>A kill is known before its bullet arrives, and the bars must not give it away.</remarks>
    public void DrawHealthBars()
    {
        var isBulletFlying = MultiPlayerCamera.instance.Alive() is { IsBulletFlying: true };
        Health.Alpha = isBulletFlying ? 0 : 1;
        if (isBulletFlying)
            return;
        ShowHealth(playerHealthBarSlider, playerHealthLoss, Main.playerHealth, Main.playerMaxHealth);
        ShowHealth(opponentHealthBarSlider, opponentHealthLoss, Main.opponentHealth, Main.opponentMaxHealth);
        playerWonRoundText.Value = multiplayerScriptRef.winRoundCount.ToString();
        opponentWonRoundText.Value = Math.Max(multiplayerScriptRef.opponentWinRoundCount, 0).ToString();
    }

    /// <summary>Keeps the player marked as hit for a moment. It runs twice a frame while the scope is up, where the mark goes in half the time.</summary>
    public void showFireFeedback()
    {
        if (Main.showBloodForPlayer)
        {
            Main.showBloodForPlayer = false;
            if (!Main.showFireHitStatus)
            {
                Main.showFireHitStatus = true;
                firefeedbackTimer = 0;
            }
        }
        if (!Main.showFireHitStatus)
            return;
        firefeedbackTimer += Time.Delta;
        if (firefeedbackTimer > HitStatusTime)
            Main.showFireHitStatus = false;
    }

    public void hideHealthCanvas() => healthCanvas.IsEnabled = false;

    private static float Damage(int health, int maxHealth) => 1 - (float)health / Math.Max(maxHealth, 1);

    private void ShowHealth(Slider bar, Image loss, int health, int maxHealth)
    {
        var share = 1 - Damage(health, maxHealth);
        bar.Value = share * 100;
        loss.FillAmount = Math.Max(loss.FillAmount - LossSpeed * Time.Delta, share);
    }

    private void RevealHit()
    {
        FillBodies();
        var isPlayer = whoGotHit == 1;
        playerSilTooltipObj.SetActive(isPlayer);
        enemySilTooltipObj.SetActive(!isPlayer);
        var left = (int)MathF.Round(100 - (isPlayer ? playerSilFill : enemySilFill).FillAmount * 100);
        (isPlayer ? playerSilTooltipVal : enemySilTooltipVal).Value = left <= 0 ? ScriptLocalization.Dead : Numbers.Percent(left);
        PopIn(playerSilTooltipObj, 0.8f);
        PopIn(enemySilTooltipObj, 0.8f);
        hitAreaRevealStatus = showHitArea = false;
    }

    private void FillBodies()
    {
        playerSilFill.FillAmount = pgrowToVal = Damage(Main.playerHealth, Main.playerMaxHealth);
        enemySilFill.FillAmount = egrowToVal = Damage(Main.opponentHealth, Main.opponentMaxHealth);
    }

    private void HideBodies() =>
        Hide(playerSilTooltipObj, enemySilTooltipObj, playerSlihouetteObj, enemySlihouetteObj, silhouttesObj);

    private void PlaceTopBar(float height)
    {
        ingametopbarPos.Y = height;
        topBarRectTransform.AnchoredPosition = new Vector2(0, height);
        topBarSlide.AnchoredPosition = new Vector2(0, _seenTopBarHeight - height);
    }

    private void SlideTopBar()
    {
        _seenTopBarHeight += (ingametopbarPos.Y - _seenTopBarHeight) * Math.Min(Time.Delta * TopBarSpeed, 1);
        topBarSlide.AnchoredPosition = new Vector2(0, _seenTopBarHeight - ingametopbarPos.Y);
    }

    /// <summary>A hit area on both silhouettes, and its name.</summary>
    private (SceneObject OfPlayer, SceneObject OfOpponent, string Term)? FindArea(string name) => name switch
    {
        "Head" => (phitarea_head, ehitarea_head, ScriptLocalization.Headshot),
        "Torso" => (phitarea_torso, ehitarea_torso, ScriptLocalization.Abdomen),
        "Pelvis" => (phitarea_Pelvis, ehitarea_Pelvis, ScriptLocalization.Pelvis),
        "Lf_Chest" => (phitarea_Lf_Chest, ehitarea_Lf_Chest, ScriptLocalization.Heart),
        "Rt_Chest" => (phitarea_Rt_Chest, ehitarea_Rt_Chest, ScriptLocalization.Lungs),
        "Lf_Thighs" => (phitarea_Lf_Thighs, ehitarea_Lf_Thighs, ScriptLocalization.Thigh),
        "Rt_Thighs" => (phitarea_Rt_Thighs, ehitarea_Rt_Thighs, ScriptLocalization.Thigh),
        "Lf_Shin" => (phitarea_Lf_Shin, ehitarea_Lf_Shin, ScriptLocalization.Shin),
        "Rt_Shin" => (phitarea_Rt_Shin, ehitarea_Rt_Shin, ScriptLocalization.Shin),
        "Lf_Shoe" => (phitarea_Lf_Shoe, ehitarea_Lf_Shoe, ScriptLocalization.Feet),
        "Rt_Shoe" => (phitarea_Rt_Shoe, ehitarea_Rt_Shoe, ScriptLocalization.Feet),
        "Lf_Shoulder" => (phitarea_Lf_Shoulder, ehitarea_Lf_Shoulder, ScriptLocalization.Upper_Arm),
        "Rt_Shoulder" => (phitarea_Rt_Shoulder, ehitarea_Rt_Shoulder, ScriptLocalization.Upper_Arm),
        "Lf_Forarm" => (phitarea_Lf_Forarm, ehitarea_Lf_Forarm, ScriptLocalization.Lower_Arm),
        "Rt_Forarm" => (phitarea_Rt_Forarm, ehitarea_Rt_Forarm, ScriptLocalization.Lower_Arm),
        "Lf_Wrist" => (phitarea_Lf_Wrist, ehitarea_Lf_Wrist, ScriptLocalization.Fist),
        "Rt_Wrist" => (phitarea_Rt_Wrist, ehitarea_Rt_Wrist, ScriptLocalization.Fist),
        _ => null,
    };
}
