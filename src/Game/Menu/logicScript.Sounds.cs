using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// Music, clicks and voices of the menu, and the switches that silence them.
public sealed partial class logicScript
{
    private const float OpeningSeconds = 7;
    private const float OpeningFades = 1.2f;

    /// <summary>Volume to which the opening music is ducked while the narrator speaks.</summary>
    private const float Hushed = 0.35f;

    /// <summary>Opening music of the first menu in a run, before the menu's own.</summary>
    public AudioSource startImpactMusic = null!;

    public AudioSource menuMusic = null!;
    public AudioSource primaryClickSound = null!;
    public AudioSource secondClickSound = null!;

    /// <summary>Played when the menu comes into view.</summary>
    public AudioSource menuSweepSound = null!;

    /// <summary>Played when something for the gun or the soldier is bought.</summary>
    public AudioSource purchase_sfx = null!;

    /// <summary>Played when money, energy or the like comes in.</summary>
    public AudioSource purchase_other_sfx = null!;

    private float impactmusictimer;

    /// <summary>The music to play as soon as it is synthesised, which takes longer than a frame.</summary>
    private AudioSource? _nextMusic;

    private Task? _synthesis;

    public void handleHindiVOToggle() => Main.useHindiAudios = SoundSwitch.HindiVoices.IsOn;

    public void handleLogicsMusic() => menuMusic.Mute = startImpactMusic.Mute = !SoundSwitch.Music.IsOn;

    public void handleLogicsSFX() =>
        purchase_sfx.Mute = purchase_other_sfx.Mute = gunSelecSound.Mute = menuSweepSound.Mute = primaryClickSound.Mute = secondClickSound.Mute = !SoundSwitch.Effects.IsOn;

    public void handleLogicsVO() => matchmaking_sfx.Mute = tip_sfx.Mute = !SoundSwitch.Voices.IsOn;

    private void PrepareMusic()
    {
        var language = Localization.CurrentLanguage;
        if (World.UsesBackgroundWork)
            Task.Run(() => Sounds.Narrator(language));
        Play(Main.doonceImpactMusic ? menuMusic : startImpactMusic);
    }

    private void StepMusic()
    {
        if (!Main.doonceImpactMusic)
        {
            impactmusictimer += Time.Delta;
            var isHushed = !tip_sfx.Mute && (matchmaking_sfx.IsPlaying || tip_sfx.IsPlaying);
            startImpactMusic.Volume = Math.Clamp(startImpactMusic.Volume + (isHushed ? -2 : 2) * Time.Delta, Hushed, 1);
            if (impactmusictimer >= OpeningSeconds)
            {
                Main.doonceImpactMusic = true;
                World.Tweens.Value(startImpactMusic.Volume, 0, OpeningFades, volume => startImpactMusic.Volume = volume, startImpactMusic.Object).Then(startImpactMusic.Stop);
                Play(menuMusic);
            }
        }
        if (_nextMusic == null || _synthesis is { IsCompleted: false })
            return;
        _nextMusic.Play();
        (_nextMusic, _synthesis) = (null, null);
    }

    private void GreetWithSound()
    {
        // Starts the opening music again, because its beginning went unheard behind the curtain.
        if (startImpactMusic.IsPlaying)
            startImpactMusic.Play();
        if (playTipSoundAfterLoading)
            return;
        menuSweepSound.Play();
        primaryClickSound.Play();
    }

    private void Play(AudioSource music)
    {
        _nextMusic = music;
        _synthesis = World.UsesBackgroundWork ? Task.Run(() => music.Clip!.Samples) : null;
    }
}
