using System.Reflection;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game.Tests;

public class SoundsTests
{
    private static readonly string[] Languages = ["English", "German", "French", "Spanish", "Italian", "Russian", "Japanese", "Korean", "Hindi"];

    private static IEnumerable<AudioClip> Clips(object? found) => found switch
    {
        AudioClip clip => [clip],
        Soundscape place => [place.Ambience, .. place.RifleShots, place.IncomingShot],
        IEnumerable<object> many => many.SelectMany(Clips),
        _ => [],
    };

    private static IEnumerable<AudioClip> Catalogue() =>
        typeof(Sounds).GetProperties(BindingFlags.Public | BindingFlags.Static).SelectMany(property => Clips(property.GetValue(null)));

    [Fact]
    public void EverySoundIsHeardAndNoneIsClippedOrEndsInAClick()
    {
        AudioClip[] all = [.. Catalogue(), .. Languages.SelectMany(language => Sounds.Narrator(language).Values)];
        Assert.True(all.Length > 400);

        Parallel.ForEach(all, clip =>
        {
            short[] samples = clip.Samples;
            Assert.True(samples.Max(sample => Math.Abs((int)sample)) > 2500, clip.Name + " is too quiet");

            int atLimit = 0;
            foreach (short sample in samples)
            {
                atLimit = Math.Abs((int)sample) >= short.MaxValue ? atLimit + 1 : 0;
                Assert.True(atLimit < 4, clip.Name + " is clipped");
            }

            // A one-shot ends in silence; a loop goes on at its start with no bigger step than it takes elsewhere.
            int seam = Math.Abs(samples[^1] - samples[0]);
            int biggestStep = samples.Zip(samples.Skip(1), (a, b) => Math.Abs(a - b)).Max();
            Assert.True(Math.Abs((int)samples[^1]) < 300 || seam <= biggestStep / 2, clip.Name + " clicks at its end");
        });
    }

    [Fact]
    public void NoVoiceAndNoClickComesNearThePlayersShot()
    {
        double quietestShot = Levels.All.SelectMany(level => level.Sound.RifleShots).Min(Decibels);
        AudioClip[] others = [Sounds.BoltOpen, Sounds.BoltHome, Sounds.MagazineIn, Sounds.MagazineOut, .. Languages.SelectMany(language => Sounds.Narrator(language).Values)];
        Assert.InRange(quietestShot - others.Max(Decibels), 4, 8);

        static double Decibels(AudioClip clip) =>
            20 * Math.Log10(Wave.LoudnessOf(Array.ConvertAll(clip.Samples, sample => sample / 32768f), clip.Rate));
    }

    [Fact]
    public void TheNarratorHasALineForEveryMomentInEveryLanguage()
    {
        IEnumerable<string> english = Sounds.Narrator("English").Keys.Order();
        foreach (string language in Languages.Except(["Hindi"]))
            Assert.Equal(english, Sounds.Narrator(language).Keys.Order());

        Assert.Same(Sounds.Narrator("English")["START_1"], Sounds.Narrator("Portuguese")["START_1"]);
        Assert.Equal(22, Sounds.Narrator("Hindi").Count);
    }
}
