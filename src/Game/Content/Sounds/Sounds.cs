using System.Runtime.CompilerServices;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>
/// Every sound of the game, named by what it is. Each is made when its samples are first used,
/// so a scene that wants no hitch preloads the ones it needs behind its loading screen.
/// Levels are set against each other here: played at full volume they sit right together.
/// </summary>
public static partial class Sounds
{
    private const int Half = Wave.HalfRate;

    private static AudioClip Short(float peak, Func<Wave> make, [CallerMemberName] string name = "") =>
        new(name, () => make().ToSamples(peak));

    // Half the sample rate, and so half the memory: for what is long or has little treble.
    private static AudioClip Long(float peak, Func<Wave> make, [CallerMemberName] string name = "") =>
        new(name, () => make().ToSamples(peak), Half);

    private static AudioClip Stereo(float peak, Func<StereoWave> make, [CallerMemberName] string name = "") =>
        new(name, () => make().ToSamples(peak), Half);
}
