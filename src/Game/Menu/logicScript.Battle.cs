namespace Vostrel.Game;

// The way from the menu into a duel.
public sealed partial class logicScript
{
    private bool fightButtonClicked;

    /// <summary>Once in a visit to the menu, however often the button is pressed.</summary>
    public void OnAfterBattleClick()
    {
        if (fightButtonClicked)
            return;
        fightButtonClicked = true;
        World.Tweens.Cancel(Object);
        loadingCanvas.Alpha = 1;
        loadingCanvas.Object.SetActive(true);
        DuelStart.AgainstComputer();
    }
}
