namespace Vostrel.Game;

/// <summary>Starts a duel against the computer straight away, without the versus screen.</summary>
public static class DuelStart
{
    public static void AgainstComputer()
    {
        // A player who goes straight to a duel does without the lessons.
        Main.tutorialOn = Main.tutorialFirstPlayOn = Main.tutorialFirstPlayOnEnd = false;
        Main.buyRifleTutorialOn = Main.buyUpgradeTutorialOn = Main.showWindDistancetutorial = false;
        Main.instance.ChooseMatch();

        BotProfile.Write();
        Main.isLoadingOn = true;
        Main.SetSinglePlayer(true);
        Main.logEvent("SingleplayerMatch");
        SceneChange.To(MatchScene.Name);
    }
}
