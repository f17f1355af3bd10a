using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>A switch for sound, as the player has set it. It stays on this device.</summary>
internal sealed class SoundSwitch(string key)
{
    public static readonly SoundSwitch Music = new("MusicSoundIsOn");
    public static readonly SoundSwitch Effects = new("SFXSoundIsOn");
    public static readonly SoundSwitch Voices = new("VOSoundIsOn");

    /// <summary>Hindi voices in a match, whatever the language and the switch for voices.</summary>
    public static readonly SoundSwitch HindiVoices = new("HindiVos");

    public string Key => key;

    /// <summary>Until it is first stored, a switch is neither on nor turned off.</summary>
    public bool IsOn
    {
        get => Stored.GetBool(key);
        set => Stored.SetBool(key, value);
    }

    public bool IsTurnedOff => Stored.GetInt(key, 1) == 0;

    /// <summary>Turns on music, effects and voices at the first start.</summary>
    public static void CreateMissing()
    {
        if (!Stored.Has(Music.Key))
            Voices.IsOn = Effects.IsOn = Music.IsOn = true;
    }
}
