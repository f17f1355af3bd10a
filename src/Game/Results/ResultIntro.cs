using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Shows for a moment whether the match was won, before the result page. The page leaves the word where it stands.</summary>
public sealed class ResultIntro : UIPage
{
    private const float Seconds = 2, GrowSeconds = 0.45f;

    public bool AnimationPlaying;
    public float AnimationTimer;

    private Text _word = null!, _wins = null!;
    private MultiplayerScript _match = null!;

    public static SceneObject Add(MultiplayerScript match, string term, Color color, int order)
    {
        var page = PageKit.HiddenCanvas(term, order);
        page.Add<ResultIntro>(intro =>
        {
            intro._match = match;
            (intro._word, intro._wins) = ResultPage.AddHead(ResultPage.Frame(page));
            intro._word.Says(term).Color = color;
        });
        return page;
    }

    protected override void Enabled()
    {
        (AnimationTimer, AnimationPlaying) = (0, true);
        _wins.Value = ResultHandlerScript.WinsOf(_match);
        UIEffects.scaleElementFromZero(_word.Object, new Vector3(0.3f), Vector3.One, GrowSeconds, 0);
        UIEffects.scaleElementFromZero(_wins.Object, Vector3.UnitZ, Vector3.One, GrowSeconds, GrowSeconds);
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
