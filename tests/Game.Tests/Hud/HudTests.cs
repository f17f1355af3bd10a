using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Tests;

public sealed class HudTests
{
    [Theory]
    [InlineData(3, 60, 30)]
    [InlineData(5, 60, 30)]
    [InlineData(11, 30, 15)]
    public void EveryRoundHasACircleOnBothSides(int rounds, float cell, float gap)
    {
        using var range = new ShootingRange();
        range.Hud.SetUpRoundsPanel(5);
        range.Hud.SetUpRoundsPanel(rounds);
        range.Hud.PlayerWinRound(rounds);
        range.Hud.PlayerWinRound(rounds + 1);
        range.Hud.opponentwinround(0);

        Assert.Equal((new Vector2(cell), new Vector2(gap, 0)), (range.Hud.PlayerRounds.CellSize, range.Hud.PlayerRounds.Spacing));
        Assert.Equal(Enumerable.Range(1, rounds).Select(round => round == rounds), Won(range.Hud.PlayerRounds));
        Assert.Equal(new bool[rounds], Won(range.Hud.OpponentRounds));

        static IEnumerable<bool> Won(GridLayout row) =>
            row.Object.Children.ToArray().Select(circle => circle.Get<Roundscript>()!.FillCircle.IsActiveSelf);
    }

    [Fact]
    public void TheFirstLookThroughTheScopeHasNoGiantReticle()
    {
        using var played = new QuietMatch();
        played.Hud.handleScopeButton();
        played.Until(() => played.Match.scopeStatus);
        Assert.InRange(played.Match.scopeQuadObj.LocalScale.X, 0, 1);
    }

    [Fact]
    public void ARoundBeginsWithItsOwnHealthBars()
    {
        using var played = new QuietMatch();
        played.Hud.playerHealthBarSlider.Value = 0;
        played.Match.SetRoundStarted(true);
        Assert.Equal(100, played.Hud.playerHealthBarSlider.Value);
    }

    [Fact]
    public void ALaterRoundsBarsAndButtonsDoNotFlashUpBeforeTheyGrow()
    {
        using var played = new QuietMatch();
        (Main.youKilledOpponent, Main.playerShotTime) = (true, 3);
        played.Until(() => played.Match.roundCount == 2);
        Assert.False(played.Hud.playerHealthBarObj.IsActive || played.Hud.panelScopeButtonObj.IsActive);
        played.Until(() => played.Match.Phase == MatchPhase.Play);
        Assert.True(played.Hud.playerHealthBarObj.IsActive && played.Hud.panelScopeButtonObj.IsActive);
        Assert.InRange(played.Hud.playerHealthBarObj.LocalScale.X, 0, 0.2f);
    }

    [Fact]
    public void TheRadarStripAlsoFadesInAfterAResult()
    {
        using var played = new QuietMatch();
        played.Hud.intelCanvas.Object.SetActive(false);
        Main.enemyFirstShotFired = true;
        played.Play(0.02f);
        Assert.True(played.Hud.intelCanvas.IsEnabled);
        Assert.InRange(played.Hud.intelSlider.Get<CanvasGroup>()!.Alpha, 0, 0.5f);
    }

    [Theory]
    [InlineData(1280, 1024)]
    [InlineData(1920, 1080)]
    [InlineData(3440, 1440)]
    public void ReadingsAndLessonsLieBesideTheGlass(int width, int height)
    {
        using var range = new ShootingRange();
        range.World.Screen.SetSize(width, height);
        range.Step(0.02f);
        Assert.All([range.Hud.windDistanceAnimObj, range.Hud.tutorialMajorImage], part =>
        {
            var bounds = part.Rect!.WorldBounds;
            Assert.True(Vector2.Distance(new Vector2(bounds.Z, bounds.W), range.World.Screen.Center) > 0.46f * height);
        });
    }

    [Theory]
    [InlineData(1280, 960)]
    [InlineData(1920, 1080)]
    public void TheFirstLessonsWordsCoverNeitherTheCrosshairNorTheOpponentNorTheGlass(int width, int height)
    {
        using var played = new QuietMatch();
        played.World.Screen.SetSize(width, height);
        Main.tutorialOn = true;
        var player = new ScriptedPlayer(played.World) { Target = null };
        // At first, the panel slides in from the edge.
        Assert.True(player.Until(() => played.Hud.tutorialId != played.Hud.TUT_TEXT_VIEW, 9));
        var sides = new HashSet<bool>();
        player.Target = "Head";
        Assert.True(player.Until(() => HaveRoom() && played.Hud.tutorialId == played.Hud.TUT_SCOPE_VIEW, 30));
        player.Target = null;
        // The player sweeps across the opponent.
        for (var frame = 0; frame < 240; frame++)
        {
            played.World.Input.MovePointer(played.World.Screen.Center, new Vector2(frame is < 60 or >= 180 ? 6 : -6, 0));
            played.Play(1 / 60f);
            HaveRoom();
        }
        Assert.Equal(2, sides.Count);

        player.Target = "Head";
        Assert.True(player.Until(() => played.Match.scopeStatus, 5));
        played.Play(1 / 60f);
        var (words, middle) = (Words(), played.World.Screen.Center);
        Assert.True(Vector2.Distance(Vector2.Clamp(middle, new(words.X, words.Y), new(words.Z, words.W)), middle) > 0.46f * height, $"{words} cover the glass.");

        Vector4 Words()
        {
            played.World.Interface.Prepare();
            return played.Hud.tutorialMajorText.Object.Parent!.Rect!.WorldBounds;
        }

        bool HaveRoom()
        {
            var (words, opponent, middle) = (Words(), played.Hud.OpponentOnScreen, played.World.Screen.Center);
            sides.Add(words.X > middle.X);
            Assert.True(words.X > 0 && words.Z < middle.X || words.X > middle.X && words.Z < 2 * middle.X, $"{words} leave the window or cover the crosshair.");
            Assert.False(words.X < opponent.Z && opponent.X < words.Z && words.Y < opponent.W && opponent.Y < words.W, $"{words} cover the opponent, {opponent}.");
            return true;
        }
    }

    [Fact]
    public void TheFirstLessonsWordsHaveRoomInATallWindow()
    {
        using var played = new QuietMatch();
        played.World.Screen.SetSize(1080, 1920);
        Main.tutorialOn = true;
        played.Play(4);
        played.World.Interface.Prepare();

        var words = played.Hud.tutorialMajorText;
        Assert.InRange(words.Layout.Size.Y, 1, words.Object.Rect!.Size.Y);
    }

    [Fact]
    public void TheWindLessonSpeaksBesideTheGlassBeforeTheFirstShot()
    {
        using var played = new QuietMatch(wins: 5);
        // Like most laptops.
        played.World.Screen.SetSize(1680, 1050);
        Main.showWindDistancetutorial = true;
        played.RaiseScope();
        Assert.True(played.Hud.tutorialMajorCanvas.IsActive);
        Assert.InRange(played.Hud.tutorialMajorText.Object.Parent!.Rect!.WorldBounds.Z, 0, 840 - 0.48f * 1050);
        Assert.True(IsTyping());

        played.Hud.handleScopeOutButton();
        played.Play(0.1f);
        Assert.False(played.Hud.tutorialMajorCanvas.IsActive || IsTyping());

        bool IsTyping() => played.World.Sound.Voices.Any(voice => voice.IsPlaying && voice.Clip == Content.Sounds.Typing);
    }

    [Fact]
    public void AWoundIsRevealedOnceItsVictimReacts()
    {
        using var played = new QuietMatch();
        var hud = played.Hud;
        played.Until(() => hud.silhoutteState == 0);
        (Main.playerMaxHealth, Main.playerHealth) = (160, 40);
        (Main.opponentMaxHealth, Main.opponentHealth) = (200, 72);
        hud.setHitBodyArea(1, "Rt_Shin");
        hud.setHitBodyArea(1, "Lf_Chest");
        played.Play(2);
        Assert.False(hud.enemySlihouetteObj.IsActive);

        hud.triggerHitAreaStatus();
        played.Play(0.4f);
        Assert.True(hud.enemySlihouetteObj.IsActive && hud.ehitarea_Lf_Chest.IsActive && hud.ehitarea_Rt_Shin.IsActive);
        Assert.False(hud.enemySilTooltipObj.IsActive);
        played.Play(0.3f);
        Assert.True(hud.enemySilTooltipObj.IsActive);
        Assert.Equal(("36%", "Heart", ""), (hud.enemySilTooltipVal.Value, hud.enemySilHitAreaText.Value, hud.playerSilHitAreaText.Value));
        Assert.Equal((25, 36), (hud.playerHealthBarSlider.Value, hud.opponentHealthBarSlider.Value));

        hud.triggerTopBar();
        played.Play(4.2f);
        Assert.False(hud.enemySlihouetteObj.IsActive);

        hud.setHitBodyArea(0, "Lf_Shoe");
        hud.triggerHitAreaStatus();
        played.Play(0.7f);
        Assert.Equal(("25%", "Foot", ""), (hud.playerSilTooltipVal.Value, hud.playerSilHitAreaText.Value, hud.enemySilHitAreaText.Value));
    }

    [Fact]
    public void AHitWithoutAPlaceLightsNothing()
    {
        using var range = new ShootingRange();
        range.Hud.hideAllHitAreas();
        range.Hud.enemySilHitAreaText.Value = "Thigh";
        range.Hud.setHitBodyArea(0, " ");
        Assert.Equal((1, ""), (range.Hud.whoGotHit, range.Hud.enemySilHitAreaText.Value));
        Assert.All(range.Hud.hitareaObj.GetAllBelow<Image>(), area => Assert.False(area.Object.IsActiveSelf));
    }

    [Theory]
    [InlineData(7.9f, "00:07")]
    [InlineData(59.99f, "00:59")]
    [InlineData(60, "01:00")]
    [InlineData(83, "01:23")]
    [InlineData(600, "10:00")]
    [InlineData(3700, "61:40")]
    public void TheBannerTellsWhenTheKillWasUntilTheOpponentLeaves(float time, string text)
    {
        using var played = new QuietMatch();
        Main.playerShotTime = time;
        played.Match.playerWon = played.Match.displayWinMessage = true;
        played.Play(1.2f);
        Assert.True(played.Hud.targetEliminatedObject.IsActive);
        Assert.Equal(text, played.Hud.targetEliminatedText.Value);

        Main.displayOpponentDisconnectedMsg = true;
        played.Play(0.1f);
        Assert.Equal((false, true), (played.Hud.targetEliminatedObject.IsActive, played.Hud.multiplayerDisconnectedObj.IsActive));
    }

    [Fact]
    public void ANewTextEndsTheTypingOfTheOneBefore()
    {
        using var range = new ShootingRange();
        var label = Ui.Label(Ui.Canvas("Page").Object, "before");
        InGameMenu.setText_Animated(label, "The first", 0.02f);
        range.Step(0.1f);
        Assert.Equal("The ", label.Value);

        InGameMenu.setText_Animated(label, "A 🎯", 0.02f);
        var seen = new HashSet<string>();
        for (var frame = 0; frame < 60; frame++)
        {
            range.Step(0.005f);
            seen.Add(label.Value);
        }
        Assert.Equal(["The ", "", "A", "A ", "A 🎯"], seen);
    }
}
