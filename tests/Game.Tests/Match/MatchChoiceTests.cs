namespace Vostrel.Game.Tests;

public sealed class MatchChoiceTests
{
    /// <summary>The last match was a Glory match between friends.</summary>
    [Theory]
    [InlineData("duel")]
    [InlineData("mission")]
    [InlineData("wind lesson")]
    [InlineData("first lesson")]
    public void NothingOfTheLastChoiceStays(string way)
    {
        using var run = new GameRun(starts: false);
        OnlineObjects.BuildWithoutStart();
        Main.SkipLessons();
        run.Main.StartMain();
        GameRun.GreetPlayer();
        (Main.firstTimeForMenu, Main.DoneLoadingNotifications) = (false, true);
        GameProgram.Start(run.World, MenuScene.Name);
        run.Step(300);
        run.Main.ChooseMatch(isGlory: true, PhotonNetworkManager.RoomTypes.CreateRoom);

        if (way == "duel")
            logicScript.instance!.FightFromPage();
        else if (way == "mission")
            MissionStart.Prepare();
        else if (way == "wind lesson")
            logicScript.instance!.OnWindDistanceTut();
        else
            logicScript.instance!.handleResetProfileButton();
        run.Step(120);

        Assert.Equal((false, false, way == "mission"), (run.Main.isGloryModeOn, run.Main.isPlayingWithFriend(), Main.MissionBasedGamePlay));
    }
}
