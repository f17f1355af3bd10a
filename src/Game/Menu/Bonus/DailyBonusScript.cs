using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The panel of the daily bonus. It hides the top bar while it is open.</summary>
public sealed class DailyBonusScript : Behaviour
{
    protected override void Enabled() => ShowTopBar(false);

    protected override void Disabled()
    {
        // At the start of a run, the lobby fills the bar only some frames later.
        logicScript.instance.Alive()?.drawTopBar();
        ShowTopBar(true);
    }

    private static void ShowTopBar(bool isShown) => logicScript.instance.Alive()?.topBarCanvas.Alive()?.Object.SetActive(isShown);
}
