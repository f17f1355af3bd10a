using System.Collections.Concurrent;
using System.Text;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

// The narrator. tools/voices/make.py writes the files that are read here.
public static partial class Sounds
{
    /// <summary>Decibels over each line's loudest tenth of a second: clear over the wind, and well below the player's shot.</summary>
    private const float VoiceLoudness = -13.5f;

    private static readonly ConcurrentDictionary<string, IReadOnlyDictionary<string, AudioClip>> Speakers = new();

    /// <summary>
    /// All that the narrator says in a language ("English", "Hindi", ...), by clip id ("HEADSHOT_1", "TIP_SCOPE", ...).
    /// A language without a narrator gets the English one.
    /// </summary>
    public static IReadOnlyDictionary<string, AudioClip> Narrator(string language) => Speakers.GetOrAdd(language, ReadNarrator);

    private static IReadOnlyDictionary<string, AudioClip> ReadNarrator(string language)
    {
        using Stream? stream = typeof(Sounds).Assembly.GetManifestResourceStream(language + ".vox");
        if (stream is null)
            return Narrator("English");

        using var reader = new BinaryReader(stream, Encoding.ASCII);
        int rate = reader.ReadInt32();
        int count = reader.ReadInt32();
        var lines = new Dictionary<string, AudioClip>(count);
        for (int i = 0; i < count; i++)
        {
            string name = reader.ReadString();
            int samples = reader.ReadInt32();
            byte[] packed = reader.ReadBytes((samples + 1) / 2);
            lines[name] = new AudioClip($"{language} {name}", () => Level(AdpcmDecoder.Decode(packed, samples), rate), rate);
        }
        return lines;
    }

    private static short[] Level(short[] line, int rate) =>
        new Wave(Array.ConvertAll(line, sample => sample / 32768f), rate).ToLoudness(VoiceLoudness);
}
