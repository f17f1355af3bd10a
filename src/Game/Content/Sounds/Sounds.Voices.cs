using System.Collections.Concurrent;
using System.Text;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

// The narrator. tools/voices/make.py writes the files that are read here.
public static partial class Sounds
{
    /// <summary>The most that a voice may reach: decibels over its loudest tenth of a second.</summary>
    private const float VoiceLoudness = -14.5f;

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
            lines[name] = new AudioClip($"{language} {name}", () => Soften(AdpcmDecoder.Decode(packed, samples), rate), rate);
        }
        return lines;
    }

    /// <summary>Lowers a loud line, so that a voice stays well below the shot that it speaks of.</summary>
    private static short[] Soften(short[] line, int rate)
    {
        var level = MathF.Pow(10, VoiceLoudness / 20) / Wave.LoudnessOf(Array.ConvertAll(line, sample => sample / 32768f), rate);
        return Array.ConvertAll(line, sample => (short)(sample * MathF.Min(level, 1)));
    }
}
