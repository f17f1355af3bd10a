using Vostrel.Engine;

namespace Vostrel.Game.Tests;

public sealed class ButtonTests
{
    [Fact]
    public void APressDuringThePauseBetweenShotsIsLost()
    {
        using var played = Aiming(magazine: 5);
        played.Hud.handleFireButton();
        played.Until(() => Main.fireRateIsOn);
        played.Play(0.5f);
        Assert.Equal(4, played.Match.gunCapacity);

        played.Hud.handleFireButton();
        played.Until(() => !Main.fireRateIsOn);
        played.Play(1);
        Assert.Equal(4, played.Match.gunCapacity);
    }

    /// <summary>After a kill it goes on in the next round.</summary>
    [Fact]
    public void ThePauseBetweenShotsShowsOnlyInTheScope()
    {
        using var played = new QuietMatch();
        (Main.fireRateIsOn, Main.fireRateCounter) = (true, 5);
        played.Match.SetRoundStarted(true);
        played.Play(0.02f);
        Assert.False(played.Hud.fireRateImage.IsEnabled);

        played.RaiseScope();
        Assert.Equal((false, true), (played.Hud.panelFireButtonObj.IsActive, played.Hud.fireRateImage.IsEnabled));
    }

    [Fact]
    public void AShotThatWaitsForTheLastBulletKeepsItsPlace()
    {
        using var played = Aiming(magazine: 5);
        played.Match.shootBulletStatus = played.Match.doubleTapStatus = true;
        played.Hud.handleFireButton();
        played.Hud.FireButtonUpdateAndDraw();
        Assert.False(Main.fireRateIsOn || played.Match.fireButtonClicked);
    }

    [Fact]
    public void PressesWaitUntilTheViewHasChanged()
    {
        using var played = new QuietMatch();
        Disarm(played, magazine: 5);
        played.Hud.handleScopeButton();
        played.Until(() => played.Match.scopeStatus);
        played.Hud.handleFireButton();
        played.Play(0.8f);
        Assert.False(Main.fireRateIsOn);
        played.Play(0.4f);
        Assert.True(Main.fireRateIsOn);

        played.Hud.handleScopeOutButton();
        played.Until(() => !played.Match.scopeStatus);
        played.Hud.handleScopeButton();
        played.Play(0.8f);
        Assert.False(played.Hud.animPlaying);
        played.Play(2);
        Assert.True(played.Match.scopeStatus);
    }

    [Fact]
    public void LeavingTheScopeAfterTheLastRoundDoesNotLowerItAfterTheReload()
    {
        using var played = Aiming(magazine: 1);
        played.Hud.handleFireButton();
        played.Until(() => played.Match.reload);
        played.Hud.handleScopeOutButton();

        played.Until(() => !played.Match.reload);
        played.Play(3);
        Assert.True(played.Match.scopeStatus);
    }

    [Theory]
    [InlineData('q', false, true)]
    [InlineData('Q', false, true)]
    [InlineData('q', true, false)]
    [InlineData('a', false, false)]
    public void ThePillsKeyIsTheOneWithQOnIt(char letter, bool isRepeat, bool isTaken)
    {
        using var played = Aiming(magazine: 5);
        Main.SetTotalPills(1);
        played.World.Input.Type(letter, isRepeat);
        played.Play(0.1f);

        Assert.Equal(isTaken, Main.steadyPillOn);
    }

    [Fact]
    public void ASteadyPillLastsUntilTheNextShot()
    {
        using var played = Aiming(magazine: 5);
        Main.SetTotalPills(2);
        played.Hud.handleSteadyPillButton();
        played.Hud.handleSteadyPillButton();
        played.Play(10);
        Assert.True(Main.steadyPillOn);
        Assert.Equal(1, Main.GetTotalPills());

        played.Hud.handleFireButton();
        played.Play(0.1f);
        Main.SetTotalPills(0);
        played.Hud.handleSteadyPillButton();
        Assert.False(Main.steadyPillOn);
    }

    [Fact]
    public void AThermalChargeClearsTheFogForItsTime()
    {
        using var played = Aiming(magazine: 1);
        Main.SetTotalThermalOwned(1);
        played.Hud.handleFireButton();
        // That was the last round, so the rifle is being reloaded.
        played.Until(() => played.Hud.thermalButton.IsActive);
        played.Press(Key.E);
        played.Press(Key.E);
        played.Play(Main.thermalTimeCounter - 0.5f);
        Assert.True(Main.thermalActiveStatus);
        Assert.Equal((FogKind.None, 0), (played.World.Atmosphere.Fog, Main.GetTotalThermalOwned()));

        played.Play(1);
        // That was the last charge.
        played.Hud.handleThermalButton();
        Assert.False(Main.thermalActiveStatus);
        Assert.NotEqual(FogKind.None, played.World.Atmosphere.Fog);
        Assert.False(played.Hud.thermalButton.Get<Button>()!.IsInteractable);
    }

    [Fact]
    public void ThermalVisionBegunInTheMomentOfDeathLeavesTheFogAsItWas()
    {
        using var played = new QuietMatch();
        Main.SetTotalThermalOwned(1);
        Main.playerHealth = 1;
        played.Hud.handleThermalButton();
        played.Match.AIHeadShot();
        played.Play(0.1f);

        Assert.NotEqual(FogKind.None, played.World.Atmosphere.Fog);
        // That was the last charge.
        Assert.False(played.Hud.thermalButton.Get<Button>()!.IsInteractable);
    }

    [Fact]
    public void ThermalVisionEndsWithTheMatchThatIsLeft()
    {
        using var played = new QuietMatch();
        Main.SetTotalThermalOwned(1);
        played.Hud.handleThermalButton();
        played.Match.backButtonClicked = true;
        played.Until(() => played.World.FindNamed("Menu") != null);
        Assert.False(Main.thermalOn || Main.thermalActiveStatus);
        Assert.True(played.World.Atmosphere.HasFog);
    }

    [Fact]
    public void AShotAtThePlayerSoundsAsItMissesOrHits()
    {
        using var played = new QuietMatch();
        var match = played.Match;
        match.AIMissedShot();
        played.Play(0.05f);
        Assert.Equal((true, false), (match.NearMiss.IsPlaying, match.sound_playerhitimpact.IsPlaying));
        played.Play(2);
        match.AILimbsShot();
        played.Play(0.05f);
        Assert.Equal((false, true), (match.NearMiss.IsPlaying, match.sound_playerhitimpact.IsPlaying));
        played.Play(2);
        Main.playerHealth = 1;
        match.AIHeadShot();
        played.Play(0.1f);
        Assert.Equal((true, true, false), (Main.opponentKilledYou, match.sound_playerhitimpact.IsPlaying, match.sound_bodyhit.IsPlaying));
    }

    [Fact]
    public void AnOpponentFiresFromTheShoulder()
    {
        using var played = new QuietMatch();
        var muzzle = played.Match.gunOpponentObject.Find("Muzzle")!;
        played.Match.AIMissedShot();
        played.Play(0.2f);
        var height = muzzle.Position.Y;
        played.Play(2);
        Assert.Equal(muzzle.Position.Y, height, 0.1f);
    }

    [Fact]
    public void EscapeAsksBeforeItLeavesAndFreesThePointer()
    {
        using var played = new QuietMatch();
        played.RaiseScope();
        Press(Key.Escape);
        played.Until(() => !played.Match.scopeStatus && played.Hud.panelBackButtonObj.IsActive);
        Assert.False(played.Hud.quitPopupObject.IsActive);

        Assert.True(played.World.Input.WantsCapture);
        Press(Key.Escape);
        Assert.True(played.Hud.quitPopupObject.IsActive);
        Assert.False(played.World.Input.WantsCapture);

        Press(Key.Escape);
        Assert.False(played.Hud.quitPopupObject.IsActive || played.Match.backButtonClicked);
        Assert.True(played.World.Input.WantsCapture);

        // Enter picks the highlighted answer, which is to stay in the match.
        Press(Key.Escape);
        Press(Key.Enter);
        Assert.False(played.Hud.quitPopupObject.IsActive || played.Match.backButtonClicked);

        Press(Key.Escape);
        played.World.Input.SetKey(Key.Y, true);
        played.Until(() => played.Match.backButtonClicked);

        void Press(Key key) => played.Press(key);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheComputerWaitsWhileThePlayerReads(bool isComputer)
    {
        using var played = new QuietMatch();
        played.Play(1);
        played.Hud.tutorialMajorCanvas.SetActive(true);
        InGameMenu.setText_Animated(played.Hud.tutorialMajorText, new string('a', 100), 0.02f);
        played.Press(Key.Escape);
        Assert.True(played.Hud.quitPopupObject.IsActive);
        Main.isSinglePlayer = isComputer;
        Main.instance.waitingForOpponentForSync = false;
        played.Play(0.05f);

        var time = Main.oneRoundTimeCounter;
        played.Play(3);
        Assert.Equal(isComputer ? 0 : 3, Main.oneRoundTimeCounter - time, 0.1f);
        Assert.DoesNotContain(played.World.Sound.Voices, voice => voice.IsPlaying && voice.Clip == Content.Sounds.Typing);

        played.Press(Key.Escape);
        time = Main.oneRoundTimeCounter;
        played.Play(3);
        Assert.Equal(3, Main.oneRoundTimeCounter - time, 0.1f);
    }

    [Theory]
    [InlineData(Key.N, true)]
    [InlineData(Key.Y, false)]
    public void TheScopeWaitsForTheAnswerWhetherToLeave(Key answer, bool comes)
    {
        using var played = new QuietMatch();
        // Against a human opponent, a dialog doesn't pause the match.
        Main.isSinglePlayer = Main.instance.waitingForOpponentForSync = false;
        played.Hud.handleScopeButton();
        played.Play(0.1f);
        played.Press(Key.Escape);
        played.Play(2);
        Assert.Equal((true, false), (played.Hud.quitPopupObject.IsActive, played.Match.scopeStatus));

        played.Press(answer);
        Assert.Equal((false, comes), (played.Hud.quitPopupObject.IsActive, played.Match.scopeStatus));
        if (!comes)
            return;

        // The second half of a double click on the answer is no shot, nor on the button that closes the settings.
        Assert.Equal(0, ShotsAfterClick());
        played.Hud.OpenSettings();
        played.Play(1);
        played.Press(Key.Enter);
        Assert.Equal(0, ShotsAfterClick());
        Assert.Equal(1, ShotsAfterClick());

        int ShotsAfterClick()
        {
            played.World.Input.SetButton(0, true);
            played.Play(0.1f);
            played.World.Input.SetButton(0, false);
            played.Play(2);
            return played.Match.thisLevelShotsFiredCount;
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnOpponentWhoLeavesAnswersTheQuestionWhetherToLeaveAndClosesTheSettings(bool opensSettings)
    {
        using var played = new QuietMatch();
        Main.isSinglePlayer = Main.instance.waitingForOpponentForSync = false;
        played.Press(Key.Escape);
        Assert.True(played.Hud.quitPopupObject.IsActive);
        if (opensSettings)
        {
            played.Hud.OpenSettings();
            played.Hud.settingsPage.GetAllBelow<Button>().Single(button => button.Object.Name == "Quit").Press();
            played.Play(0.1f);
            Assert.Equal(2, Dialogs());
        }

        Main.opponentIsDisconnected = Main.displayOpponentDisconnectedMsg = true;
        played.Play(0.1f);
        Assert.Equal((false, false), (played.Hud.quitPopupObject.IsActive, played.Match.backButtonPopUp));
        Assert.Equal(0, Dialogs());
        // The question doesn't even flash up.
        played.World.Input.SetKey(Key.Escape, true);
        played.World.Step(1 / 60f);
        Assert.Equal(0, Dialogs());
        // The window closes before the result.
        played.World.TryEnd();
        Assert.Equal(1, Main.playerStats.totalWins);

        // The settings, and the question whether to quit the game.
        int Dialogs() => played.World.Canvases.Count(canvas => canvas.IsRunning && canvas.Object.Name is "Settings" or "Quit");
    }

    [Fact]
    public void TheQuestionWhetherToQuitKeepsThePointerFree()
    {
        using var played = new QuietMatch();
        played.Hud.OpenSettings();
        played.Play(0.5f);

        // A click and Enter within one frame.
        foreach (var name in (ReadOnlySpan<string>)["Quit", "Continue"])
            played.Hud.settingsPage.GetAllBelow<Button>().Single(button => button.Object.Name == name).Press();
        played.Play(0.5f);

        Assert.False(World.Current.Input.WantsCapture);
    }

    [Fact]
    public void BreathAndButtonsFollowTheSwitchForEffects()
    {
        using var played = new QuietMatch();
        played.Hud.OpenSettings();
        var settings = played.Hud.settingsPage.Get<Settings_Canvas>()!;

        foreach (var isMute in (ReadOnlySpan<bool>)[true, false])
        {
            settings.OnSFX_SliderClick();
            Assert.Equal(
                (isMute, isMute, isMute),
                (played.Match.sound_scope.Mute, MultiPlayerCamera.instance.inhale_fast.Mute, played.Hud.primaryClickSound.Mute));
        }
        Assert.True(played.Hud.primaryClickSound.IsPlaying);
    }

    [Fact]
    public void ALessonHasNoButtonToLeaveIt()
    {
        using var played = new QuietMatch();
        Main.showWindDistancetutorial = true;
        played.Match.SetRoundStarted(false);
        Assert.False(played.Hud.panelBackButtonObj.IsActive);
    }

    [Fact]
    public void NoPageOpensOverADeath()
    {
        using var played = new QuietMatch();
        Main.playerHealth = 1;
        played.Match.AIHeadShot();
        played.Until(() => Main.cameraOnPlayer);

        played.Press(Key.Escape);
        Assert.False(played.Hud.quitPopupObject.IsActive || played.Hud.settingsPage.IsActive);
        played.Until(() => played.Match.roundCount == 2 && !played.Match.roundStarted);
        played.Play(1);
        Assert.False(played.Hud.quitPopupObject.IsActive);
    }

    [Fact]
    public void TheMouseRaisesTheScopeFiresAndLowersIt()
    {
        using var played = new QuietMatch();
        Disarm(played, magazine: 5);
        Click(0);
        Click(1);
        played.Until(() => played.Match.scopeStatus && !played.Hud.fromBinoToScope);
        played.Play(1);
        Assert.Equal(5, played.Match.gunCapacity);

        Click(0);
        Assert.Equal(4, played.Match.gunCapacity);
        Click(1);
        Assert.False(played.Match.scopeStatus);
        played.Until(() => played.Hud.panelScopeButtonObj.IsActive);
        Assert.Equal(1, played.Hud.panelScopeButtonObj.LocalScale.X);

        Turn(1);
        played.Until(() => played.Match.scopeStatus && !played.Hud.fromBinoToScope);
        Turn(-0.1f);
        Turn(0.3f);
        Turn(-0.1f);
        Assert.True(played.Match.scopeStatus);
        for (var step = 0; step < 5; step++)
            Turn(-0.1f);
        Assert.False(played.Match.scopeStatus);

        Turn(1);
        played.Until(() => played.Match.scopeStatus && !played.Hud.fromBinoToScope);
        Click(1);
        played.Until(() => played.Hud.panelScopeButtonObj.IsActive);
        Turn(0.1f);
        played.Play(1);
        Assert.False(played.Match.scopeStatus);

        void Turn(float wheel)
        {
            played.World.Input.Turn(wheel);
            played.Play(0.1f);
        }

        void Click(int button)
        {
            played.World.Input.SetButton(button, true);
            played.Play(0.05f);
            played.World.Input.SetButton(button, false);
            played.Play(0.05f);
        }
    }

    private static QuietMatch Aiming(int magazine)
    {
        var played = new QuietMatch();
        played.RaiseScope();
        Disarm(played, magazine);
        return played;
    }

    /// <summary>Makes every shot miss the opponent, and sets the rifle's magazine size.</summary>
    private static void Disarm(QuietMatch played, int magazine)
    {
        played.Match.playerLayer = 0;
        played.Match.gunCapacity = magazine;
    }
}
