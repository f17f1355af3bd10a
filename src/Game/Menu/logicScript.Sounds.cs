using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// Music and clicks of the menu, and the switches that silence them.
public sealed partial class logicScript
{
    public AudioSource menuMusic = null!;
    public AudioSource primaryClickSound = null!;
    public AudioSource secondClickSound = null!;
    public AudioSource purchase_sfx = null!;

    private Task? _music;

    public void handleMusicToggle()
    {
        Click();
        handleLogicsMusic();
    }

    public void handleSFxToggle()
    {
        Click();
        handleLogicsSFX();
    }

    public void handleVOToggle()
    {
        Click();
        handleLogicsVO();
    }

    public void handleHindiVOToggle()
    {
        Click();
        Main.useHindiAudios = Stored.GetInt("HindiVos") == 1;
    }

    public void handleLogicsMusic() => menuMusic.Mute = Stored.GetInt("MusicSoundIsOn") != 1;

    public void handleLogicsSFX() =>
        primaryClickSound.Mute = secondClickSound.Mute = gunSelecSound.Mute = purchase_sfx.Mute = Stored.GetInt("SFXSoundIsOn") != 1;

    public void handleLogicsVO() => matchmaking_sfx.Mute = Stored.GetInt("VOSoundIsOn") != 1;

    /// <summary>Writing the music takes longer than a frame.</summary>
    private void PrepareMusic()
    {
        if (World.UsesBackgroundWork)
            _music = Task.Run(() => Sounds.MenuMusic.Samples);
    }

    private void StartMusic()
    {
        if (_music is not { IsCompletedSuccessfully: true })
            return;
        _music = null;
        menuMusic.Play();
    }
}
