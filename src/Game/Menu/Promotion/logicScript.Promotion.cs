using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

// Tells the player of a promotion or demotion to another league, or to another step of the same one.
public sealed partial class logicScript
{
    private const int StepsInLeague = 3;

    public Text promotionText = null!;
    public Text promotionDescText = null!;
    public Text promotionLeagueName = null!;

    /// <summary>The emblems, from the lowest step of the ladder to the highest.</summary>
    public SceneObject[] promotionIcons = [];

    public SceneObject promotionCanvas = null!;
    public SceneObject PromotionPagePreAnim = null!;
    public SceneObject DemotionPagePreAnim = null!;

    /// <param name="num">The step on the whole ladder, from 1.</param>
    /// <param name="Medalname">The league as the server spells it.</param>
    public void SetUpPromotion(bool isPromotion, int num, string Medalname)
    {
        promotionText.Value = ScriptLocalization.Get(isPromotion ? "PromotionText" : "Demotion");
        promotionDescText.Value = ScriptLocalization.Get(isPromotion ? "PromotionOfferText" : "You have been demoted to");
        promotionLeagueName.Value = LeagueNames.League(Medalname);
        var isOnLadder = num >= 1 && num <= promotionIcons.Length;
        if (isOnLadder)
            promotionLeagueName.Value += string.Create(CultureInfo.InvariantCulture, $" {(num - 1) % StepsInLeague + 1}");
        for (var step = 0; step < promotionIcons.Length; step++)
            promotionIcons[step].SetActive(step == num - 1);
        (isPromotion ? PromotionPagePreAnim : DemotionPagePreAnim).SetActive(true);
    }

    public void handleOkForPromotion() => promotionCanvas.SetActive(false);
}
