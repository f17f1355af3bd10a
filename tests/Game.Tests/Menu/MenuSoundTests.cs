using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game.Tests;

public sealed class MenuSoundTests : IDisposable
{
    private readonly GameRun _run = new(prepare: settings => settings.SetInt("tutorialOn", 1));

    private static logicScript Menu => logicScript.instance!;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void TheOpeningGivesWayToTheMenusMusicOnceInARun()
    {
        Open();
        Play(4);
        Assert.Equal((true, false), (Menu.startImpactMusic.IsPlaying, Menu.menuMusic.IsPlaying));
        Play(5);
        Assert.Equal((false, true), (Menu.startImpactMusic.IsPlaying, Menu.menuMusic.IsPlaying));

        Open();
        Play(1);
        Assert.Equal((false, true), (Menu.startImpactMusic.IsPlaying, Menu.menuMusic.IsPlaying));
    }

    [Fact]
    public void TheOpeningLetsTheNarratorSpeak()
    {
        Open();
        Play(2);
        Menu.indexOfHit = logicScript.MENU_SCOPE;
        Menu.updateButtonTipSounds();
        Play(1);
        Assert.Equal((true, true), (Menu.tip_sfx.IsPlaying, Menu.startImpactMusic.Volume < 0.5f));
        Play(3);
        Assert.Equal((false, 1), (Menu.tip_sfx.IsPlaying, Menu.startImpactMusic.Volume));
    }

    [Fact]
    public void ATipOfTheGunIsHeardOnceInARunAndThatOfTheArmourOnceInAVisit()
    {
        Open();
        Assert.Equal([logicScript.MENU_BULLET, logicScript.MENU_BODY, logicScript.MENU_SCOPE, logicScript.MENU_CLIP, logicScript.MENU_BARREL], Heard());
        Assert.Empty(Heard());
        Open();
        Assert.Equal([logicScript.MENU_BODY], Heard());

        static List<int> Heard()
        {
            var heard = new List<int>();
            foreach (var slot in (int[])[logicScript.MENU_BULLET, logicScript.MENU_BODY, logicScript.MENU_SCOPE, logicScript.MENU_CLIP, logicScript.MENU_BARREL, logicScript.MENU_KNEE])
            {
                Menu.tip_sfx.Stop();
                Menu.indexOfHit = slot;
                Menu.updateButtonTipSounds();
                if (Menu.tip_sfx.IsPlaying)
                    heard.Add(slot);
            }
            return heard;
        }
    }

    [Fact]
    public void ALessonIsHeardWhileItIsTypedAndItsBarIsShown()
    {
        Open();
        // Broken off by the next one, which takes longer than a second.
        Menu.Teach("Tutorial_10");
        Menu.Teach("Tutorial_14");
        Play(1);
        Assert.True(IsHeard(Sounds.Typing));
        Menu.tutorialBarCanvas.Object.SetActive(false);
        Assert.False(IsHeard(Sounds.Typing));
        Menu.Teach("Tutorial_14");
        Play(10);
        Assert.False(IsHeard(Sounds.Typing));
    }

    [Fact]
    public void TheFanfareOfANewLeaguePlaysUntilItsPageIsClosed()
    {
        Open();
        Play(10);
        Menu.SetUpPromotion(isPromotion: true, 4, "Silver 1");
        Play(4);
        Assert.Equal((true, true, true), (IsHeard(Sounds.RankUp), Menu.menuMusic.Mute, Menu.startImpactMusic.Mute));
        Menu.handleOkForPromotion();
        Assert.Equal((false, false, false), (IsHeard(Sounds.RankUp), Menu.menuMusic.Mute, Menu.startImpactMusic.Mute));
    }

    [Fact]
    public void EachPressIsHeardOnce()
    {
        Open();
        var driver = new MenuDriver(_run);
        driver.Wait(3);
        // A price that the player can't pay leads to the store.
        Main.SetTotalCoins(0);
        foreach (var name in (string[])["Armory", "Back", "Upgrades", "Back", "Gear", "Back", "Gear", "Price", "Back", "Duel", "Back"])
        {
            driver.Click(name);
            var (clicks, times) = (0, new[] { float.MaxValue, float.MaxValue });
            driver.Until(() =>
            {
                // A click sound that restarts before its end counts as a second one.
                var before = times;
                times = [.. ((AudioSource[])[Menu.primaryClickSound, Menu.secondClickSound]).Select(sound => sound.IsPlaying ? sound.Time : float.MaxValue)];
                clicks += times.Where((time, sound) => time < before[sound]).Count();
                return false;
            }, 1);
            Assert.Equal((name, 1), (name, clicks));
        }
    }

    private bool IsHeard(AudioClip clip) => _run.World.Sound.Voices.Any(voice => voice.IsPlaying && voice.Clip == clip);

    private void Play(int seconds)
    {
        for (var frame = 0; frame < seconds * 10; frame++)
            _run.World.Step(0.1f);
    }

    private void Open()
    {
        _run.World.UsesBackgroundWork = false;
        GameRun.GreetPlayer();
        if (logicScript.instance.Alive() == null)
            GameProgram.Start(_run.World, MenuScene.Name);
        else
            _run.World.Scenes.Load(MenuScene.Name);
        _run.Step(3);
    }
}
