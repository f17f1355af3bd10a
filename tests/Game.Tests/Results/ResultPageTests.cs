using Vostrel.Engine;

namespace Vostrel.Game.Tests;

public sealed class ResultPageTests : IDisposable
{
    private readonly QuietMatch _played = new();

    private MultiplayerScript Match => _played.Match;
    private ResultHandlerScript Page => Match.resultHandler;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheOpponentIsSeenBesideThePage(bool isWon)
    {
        End(isWon);
        _played.Play(0.5f);
        AssertIsBesidePage(Match.soldierEnemyObj);
    }

    [Fact]
    public void ItsPartsArriveOneAfterTheOtherOrAtAClickAndOnlyOnce()
    {
        End(isWon: true);
        Assert.False(HasArrived());
        _played.Play(1);
        Assert.False(HasArrived());
        _played.World.Input.SetButton(0, true);
        _played.Play(1 / 60f);
        Assert.True(HasArrived());
        // A picture that is shared at once shows the whole result.
        Assert.Equal((Numbers.Grouped(Match.finalScore), "15 / 20 XP"), (Page.newScoreFinalScoreText.Value, Page.ExperienceReading.Value));

        // The leaderboard has been opened and closed.
        Page.Object.SetActive(false);
        Page.Object.SetActive(true);
        _played.Play(0.1f);
        Assert.True(HasArrived());

        bool HasArrived() => Page.RankLine.LocalScale.X > 0.9f;
    }

    public void Dispose() => _played.Dispose();

    internal static void AssertIsBesidePage(SceneObject soldier)
    {
        var seen = Camera.Main!.ToScreen(soldier.FindBelow("Pelvis")!.Position);
        Assert.InRange(seen.X / World.Current.Screen.Width, 0.7f, 0.85f);
        Assert.InRange(seen.Y / World.Current.Screen.Height, 0.3f, 0.6f);
        Assert.True(seen.Z > 0);
    }

    private void End(bool isWon)
    {
        if (isWon)
        {
            (Match.winRoundCount, Main.youKilledOpponent, Main.playerShotTime) = (1, true, 3);
            Match.bulletHitPoint = Match.GetOpponentPosition();
            MultiPlayerCamera.instance.SetCameraCloseAnimParameters();
        }
        else
            (Match.roundCount, Main.opponentKilledYou, Main.cameraOnPlayer, Main.opponentKillTime) = (2, true, true, 3);
        _played.Until(() => Page.Object.IsActive);
    }
}
