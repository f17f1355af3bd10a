using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Shows for a moment whether the match was won, before the result page.</summary>
public sealed class ResultIntro : UIPage
{
    private const float Seconds = 2, GrowSeconds = 0.45f;

    public bool AnimationPlaying;
    public float AnimationTimer;

    private SceneObject _heading = null!;
    private MultiplayerScript _match = null!;

    public static SceneObject Add(MultiplayerScript match, string term, Color color, int order)
    {
        var page = PageKit.HiddenCanvas(term, order);
        Ui.Backdrop(page, 0.55f);
        page.Add<ResultIntro>(intro =>
        {
            var heading = Ui.Heading(page, "", 220, color, Anchor.Center).Says(term);
            heading.LetterSpacing = 0.1f;
            (intro._heading, intro._match) = (heading.Object, match);
        });
        return page;
    }

    protected override void Enabled()
    {
        (AnimationTimer, AnimationPlaying) = (0, true);
        UIEffects.scaleElementFromZero(_heading, new Vector3(0.3f), Vector3.One, GrowSeconds, 0);
    }

    protected override void Frame()
    {
        if (!AnimationPlaying)
            return;
        if (AnimationTimer > Seconds)
        {
            AnimationPlaying = false;
            Object.SetActive(false);
            _match.resultPanelCanvas.Object.SetActive(true);
        }
        AnimationTimer += Time.Delta;
    }
}
