using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// What can be heard in a match.
public sealed partial class MultiplayerScript
{
    // Ambience, weather and wildlife of the maps: the music switch silences them.
    public AudioSource sound_mountain_ambience = null!;
    public AudioSource sound_ambience_mountains_winds_01 = null!;
    public AudioSource sound_ambience_mountains_winds_02 = null!;
    public AudioSource sound_ambience_mountains_winds_03 = null!;
    public AudioSource sound_mountains_birds_01 = null!;
    public AudioSource sound_mountains_birds_02 = null!;
    public AudioSource sound_mountains_birds_03 = null!;
    public AudioSource sound_mountains_wolves = null!;
    public AudioSource sound_dock_ambience_waves_01 = null!;
    public AudioSource sound_dock_ambience_waves_02 = null!;
    public AudioSource sound_dock_ambience_waves_03 = null!;
    public AudioSource sound_dock_ambience_waves_04 = null!;
    public AudioSource sound_dock_ambience = null!;
    public AudioSource sound_desertlow = null!;
    public AudioSource sound_deserthigh = null!;
    public AudioSource sound_docklow = null!;
    public AudioSource sound_dockhigh = null!;
    public AudioSource sound_mountainhigh = null!;
    public AudioSource sound_mountainlow = null!;
    public AudioSource sound_ambience_desertnormal = null!;
    public AudioSource sound_ambience_desertwinds = null!;

    // Single sounds, from gunshots to dogs: the effects switch silences them.
    public AudioSource opponentgunshot = null!;
    public AudioSource checkwindSound = null!;
    public AudioSource gunshot = null!;
    public AudioSource sound_binocular = null!;
    public AudioSource sound_bodyhit = null!;
    public AudioSource sound_scope = null!;
    public AudioSource sound_scorezoom = null!;
    public AudioSource sound_dogbark1 = null!;
    public AudioSource sound_dogbark2 = null!;
    public AudioSource sound_dogbark3 = null!;
    public AudioSource sound_dogbark4 = null!;
    public AudioSource sound_gamewin = null!;
    public AudioSource sound_gamelose = null!;
    public AudioSource sound_dock_ship_bell = null!;
    public AudioSource sound_dock_ship_horn = null!;
    public AudioSource sound_dock_signal_buzzer = null!;
    public AudioSource sound_dock_vehicle = null!;
    public AudioSource sound_playerhitimpact = null!;
    public AudioSource sound_reload_start = null!;
    public AudioSource sound_reload_end = null!;
    public AudioSource sound_gun1_bullet = null!;
    public AudioSource sound_gun2_bullet = null!;
    public AudioSource sound_gun3_bullet = null!;
    public AudioSource sound_gun4_bullet = null!;
    public AudioSource sound_gun5_bullet = null!;
    public AudioSource sound_dock_construction_sound = null!;

    /// <summary>A shot of the opponent that goes past, and one of the player's that strikes the land.</summary>
    internal AudioSource NearMiss = null!, Impact = null!;

    /// <summary>More sounds of a reload, besides sound_reload_start and sound_reload_end.</summary>
    internal AudioSource BoltOpen = null!, MagazineIn = null!;

    // Timers of the quiet loop, the gusts and the random sounds. A limit is the time from one to the next.
    public float desertLowTimer;
    public float windSoundTimer;
    public float windSoundLimit = 7;
    public float dogSoundTimer;
    public float dogSoundLimit = 5;

    // The quiet loop starts five seconds into a round, and the loud one with the first shot.
    public bool playLowSound;
    public bool dooncePlayLow;
    public bool playHighSound;
    public bool dooncePlayHigh;

    /// <summary>Counts the barks, so that each comes from another dog.</summary>
    private int _barks;

    /// <summary>The wind has been pointed out in this match.</summary>
    public ref bool doonce_checkwind => ref _progress.doonce_checkwind;

    private AudioSource[] MusicSources =>
    [
        sound_mountain_ambience, sound_ambience_mountains_winds_01, sound_ambience_mountains_winds_02, sound_ambience_mountains_winds_03,
        sound_mountains_birds_01, sound_mountains_birds_02, sound_mountains_birds_03, sound_mountains_wolves,
        sound_dock_ambience_waves_01, sound_dock_ambience_waves_02, sound_dock_ambience_waves_03, sound_dock_ambience_waves_04,
        sound_dock_ambience, sound_desertlow, sound_deserthigh, sound_docklow, sound_dockhigh, sound_mountainhigh, sound_mountainlow,
        sound_ambience_desertnormal, sound_ambience_desertwinds,
    ];

    private AudioSource[] EffectSources =>
    [
        opponentgunshot, checkwindSound, gunshot, sound_binocular, sound_bodyhit, sound_scope, sound_scorezoom, sound_dogbark1,
        sound_dogbark2, sound_dogbark3, sound_dogbark4, sound_gamewin, sound_gamelose, sound_dock_ship_bell, sound_dock_ship_horn,
        sound_dock_signal_buzzer, sound_dock_vehicle, sound_playerhitimpact, sound_reload_start, sound_reload_end, sound_gun1_bullet,
        sound_gun2_bullet, sound_gun3_bullet, sound_gun4_bullet, sound_gun5_bullet, sound_dock_construction_sound, NearMiss, Impact,
        BoltOpen, MagazineIn,
    ];

    /// <summary>The sounds of a map: its loops before and after the first shot, its gusts, and five equally likely events.</summary>
    internal readonly record struct SoundSet(AudioSource Low, AudioSource High, AudioSource[] Gusts, AudioSource[] Events);

    private SoundSet? _levelSounds;

    /// <summary>One step to the side from which the wind blows.</summary>
    private Vector3 Windward => View.Right * -MathF.Sign(windOffset);

    /// <summary>Null on a map without sounds of its own.</summary>
    internal SoundSet? LevelSounds => _levelSounds ??= FindLevelSounds();

    private SoundSet? FindLevelSounds() => Levels.Of(mainScriptRef.GetLevelEnvironmentId()).Neighbours switch
    {
        Neighbours.Village => new(sound_desertlow, sound_deserthigh,
            [sound_ambience_desertwinds],
            [sound_dogbark1, sound_dogbark2, sound_dogbark3, sound_dogbark4, sound_dogbark4]),
        Neighbours.Wilderness => new(sound_mountainlow, sound_mountainhigh,
            [sound_ambience_mountains_winds_01, sound_ambience_mountains_winds_02, sound_ambience_mountains_winds_03, sound_ambience_mountains_winds_03],
            [sound_mountains_birds_01, sound_mountains_birds_02, sound_mountains_birds_03, sound_mountains_wolves, sound_mountains_wolves]),
        Neighbours.Port => new(sound_docklow, sound_dockhigh,
            [sound_dock_ambience_waves_01, sound_dock_ambience_waves_02, sound_dock_ambience_waves_03, sound_dock_ambience_waves_04],
            [sound_dock_construction_sound, sound_dock_ship_bell, sound_dock_ship_horn, sound_dock_signal_buzzer, sound_dock_vehicle]),
        // Between towers the wind howls as over rock.
        Neighbours.City => new(sound_docklow, sound_dockhigh,
            [sound_ambience_mountains_winds_01, sound_ambience_mountains_winds_02, sound_ambience_mountains_winds_03],
            [sound_dock_construction_sound, sound_dock_construction_sound, sound_dock_vehicle, sound_dock_vehicle, sound_dock_signal_buzzer]),
        _ => null,
    };

    /// <summary>Follows the player's choice of effects, music and voices.</summary>
    private void ApplySoundSwitches()
    {
        handleMultiplayerSFxSound();
        handleMultiplayerMusicSound();
        handleMultiplayerVOSound();
    }

    public void handleMultiplayerSFxSound()
    {
        var isMute = !SoundSwitch.Effects.IsOn;
        foreach (var source in EffectSources)
            source.Mute = isMute;
        inGameMenuRefScript.primaryClickSound.Mute = inGameMenuRefScript.secondaryClick.Mute = isMute;
        if (SoundSwitch.Music.IsOn)
            rankUpCanvas.rankUpSound.Mute = isMute;
    }

    public void handleMultiplayerMusicSound()
    {
        var isMute = !SoundSwitch.Music.IsOn;
        foreach (var source in MusicSources)
            source.Mute = isMute;
    }

    public void handleMultiplayerVOSound() => narrator.Mute = !Main.useHindiAudios && SoundSwitch.Voices.IsTurnedOff;

    /// <summary>Steps the ambience: the background loop, gusts and the map's random sounds.</summary>
    public void updateSounds()
    {
        if (Main.GetIsResultScreenOn() || loadingCanvas.Object.IsActiveSelf)
            return;

        var sounds = LevelSounds;
        StepLoops(sounds);

        if (windSoundTimer < windSoundLimit)
            windSoundTimer += Time.Delta;
        else
        {
            if (sounds is { } set)
                PlayAt(set.Gusts[World.Random.Range(0, set.Gusts.Length)], Windward);
            windSoundLimit = World.Random.Range(20, 40);
            windSoundTimer = 0;
        }

        if (dogSoundTimer < dogSoundLimit)
            dogSoundTimer += Time.Delta;
        else
        {
            var which = World.Random.Range(0, 10) / 2;
            if (sounds is { } set)
            {
                if (set.Events[which] == sound_dogbark1 || set.Events[which] == sound_dogbark2)
                    set.Events[which].Clip = Sounds.Dogs[_barks++ % Sounds.Dogs.Count];
                PlayAt(set.Events[which], new Vector3(World.Random.Range(-2, 2), 0, World.Random.Range(-2, 2)));
            }
            dogSoundLimit = World.Random.Range(5, 20);
            dogSoundTimer = 0;
        }
    }

    public void StopEnvironmentSound()
    {
        if (LevelSounds is not { } set)
            return;
        set.Low.Stop();
        set.High.Stop();
    }

    private void StepLoops(SoundSet? sounds)
    {
        if (desertLowTimer >= 5)
            playLowSound = true;
        if (playLowSound && !dooncePlayLow)
        {
            dooncePlayLow = true;
            Change(sounds?.High, sounds?.Low);
        }
        else
            desertLowTimer += Time.Delta;

        if (playHighSound && !dooncePlayHigh)
        {
            dooncePlayHigh = true;
            Change(sounds?.Low, sounds?.High);
        }

        static void Change(AudioSource? from, AudioSource? to)
        {
            from?.Stop();
            if (to is { IsPlaying: false })
                to.Play();
        }
    }

    /// <summary>Stops both loops; the quiet one starts again in five seconds.</summary>
    private void ResetEnvironmentSound()
    {
        StopEnvironmentSound();
        desertLowTimer = 0;
        playLowSound = playHighSound = dooncePlayLow = dooncePlayHigh = false;
    }

    /// <summary>A one-shot for what the HUD shows; it cuts off no other sound.</summary>
    internal void PlayOnce(AudioClip clip, float volume = 1)
    {
        if (SoundSwitch.Effects.IsOn)
            World.Sound.PlayOnce(clip, default, volume);
    }

    private static void PlayAt(AudioSource source, Vector3 fromCamera)
    {
        source.Object.Position = Camera.Main!.Object.Position + fromCamera;
        source.Play();
    }
}
