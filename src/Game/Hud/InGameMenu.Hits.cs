using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// Who was hit, where, and what is left of them.
public sealed partial class InGameMenu
{
    public SceneObject silhouttesObj = null!;
    public SceneObject playerSlihouetteObj = null!;
    public SceneObject enemySlihouetteObj = null!;

    // Filled from the feet up with the damage taken.
    public Image playerSilFill = null!;
    public Image enemySilFill = null!;

    /// <summary>Holds the lit regions of both bodies.</summary>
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

    /// <summary>A hit was reported and waits to be revealed.</summary>
    public bool showHitArea;

    /// <summary>The one who was hit has shown it, so everybody may know.</summary>
    public bool hitAreaRevealStatus;
    public float showHitAreaTimer;

    /// <summary>1 the player, 2 the opponent, -1 nobody yet.</summary>
    public int whoGotHit = -1;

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

    /// <summary>Reports a hit.</summary>
    /// <param name="_whichOne">0 when the player was hit, else the opponent.</param>
    public void setHitBodyArea(int _whichOne, string _name)
    {
    }

    /// <summary>A shot was fired by either side.</summary>
    public void triggerTopBar()
    {
    }

    /// <summary>Lets the reported hit be shown.</summary>
    public void triggerHitAreaStatus()
    {
    }

    public void updateSilhouttes()
    {
    }

    /// <summary>Takes over the health of both sides and hides the silhouettes.</summary>
    public void resetSilhoutes()
    {
    }

    /// <summary>Forgets the hits of the round.</summary>
    public void resetSilhouttes()
    {
    }

    public void hideAllHitAreas()
    {
    }

    public void triggerHurtCanvas()
    {
    }

    public void updateHurtCanvas()
    {
    }

    public void DrawHealthBars()
    {
    }

    /// <summary>Keeps the player marked as hit for a moment.</summary>
    public void showFireFeedback()
    {
    }

    public void hideHealthCanvas() => healthCanvas.IsEnabled = false;
}
