using Vostrel.Engine;

namespace Vostrel.Game;

// What can be heard in a match.
public sealed partial class MultiplayerScript
{
    // Air, weather and life of the maps: the music switch silences them.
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

    // Guns, hands, hits and signals: the effects switch silences them.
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

    // Seconds until something else is heard.
    public float desertLowTimer;
    public float windSoundTimer;
    public float windSoundLimit = 7;
    public float dogSoundTimer;
    public float dogSoundLimit = 5;

    // The quiet loop runs until the first shot of a round, the loud one from then on.
    public bool playLowSound;
    public bool dooncePlayLow;
    public bool playHighSound;
    public bool dooncePlayHigh;

    /// <summary>The wind has been pointed out in this match.</summary>
    public bool doonce_checkwind;
}
