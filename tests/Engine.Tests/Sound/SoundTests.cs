using System.Numerics;

namespace Vostrel.Engine.Tests;

public sealed class SoundTests
{
    private const int Rate = 1000;

    private readonly World _world = new(seed: 1);
    private readonly AudioSource _source;
    private readonly float[] _heard = new float[2 * Rate];

    public SoundTests()
    {
        var ramp = new AudioClip("ramp", () => [.. Enumerable.Range(0, Rate).Select(i => (short)(8000 + i))], Rate);
        _source = new SceneObject("horn").Add<AudioSource>(source => source.Clip = ramp);
    }

    [Fact]
    public void ASourceKeepsTimeWithoutADeviceWhateverTheGamesSpeed()
    {
        _world.Time.Scale = 0.1f;
        _source.PlayDelayed(0.2f);
        Steps(2);
        Assert.Equal(0, _source.Time, 0.01f);
        _source.Mute = true;
        Steps(5);
        Assert.Equal(0.5f, _source.Time, 0.01f);
        _source.Play();
        Assert.Equal(0, _source.Time);
        // A frame in which a map loads takes long.
        _world.Step(3);
        Steps(8);
        Assert.True(_source.IsPlaying);
        Steps(2);
        Assert.False(_source.IsPlaying);

        _source.Loop = true;
        _source.Play();
        Steps(14);
        Assert.Equal(0.4f, _source.Time, 0.01f);
        _source.Object.SetActive(false);
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void WhatStartsWhileAllSoundIsPausedIsHeardFromItsBeginningAfterwards()
    {
        _world.Sound.IsPaused = true;
        _source.Loop = true;
        _source.Play();
        Steps(20);
        Assert.True(_source.IsPlaying);
        Assert.Equal(0, Loudest(Mix(200)));
        _world.Sound.IsPaused = false;
        Steps(1);
        Mix(800);
        Assert.Equal(8500 / 32768f, _heard[1000], 0.001f);

        // It falls silent with the next pause, too.
        _world.Sound.IsPaused = true;
        Steps(1);
        Mix(500);
        Assert.Equal(0, _heard[998]);
    }

    [Fact]
    public void TheMixerKeepsItsOwnPaceAndPlaysASoundOnce()
    {
        _source.Play();
        Steps(2);
        Mix(300);
        Assert.Equal(8000 / 32768f, _heard[0], 0.0001f);
        Assert.Equal(8299 / 32768f, _heard[598], 0.0001f);
        Mix(300);
        Assert.Equal(8300 / 32768f, _heard[0], 0.0001f);

        // For the scripts the sound is over, while the audio device still has the rest of it to play.
        Steps(10);
        Assert.False(_source.IsPlaying);
        Mix(500);
        Assert.Equal(8999 / 32768f, _heard[798], 0.0001f);
        Assert.Equal(0, _heard[800]);
        Steps(5);
        Assert.Equal(0, Loudest(Mix(500)));
    }

    [Fact]
    public void VolumeChangesAndStopsMakeNoClicks()
    {
        _world.Sound.Volume = 0.5f;
        _source.Loop = true;
        _source.Play();
        Steps(1);
        Mix(500);
        Assert.Equal([4000, 4000, 4249.5f, 4249.5f], new[] { 0, 1, 998, 999 }.Select(at => _heard[at] * 32768));
        _source.Mute = true;
        Steps(1);
        Smooth(Mix(500));
        Assert.Equal(0, _heard[998]);
        _source.Mute = false;
        Steps(1);
        Smooth(Mix(500));
        _source.Stop();
        Steps(1);
        Smooth(Mix(500));
        Assert.Equal(0, _heard[998]);
    }

    [Fact]
    public void SoundsArePannedAndFadeWithDistance()
    {
        var ear = new SceneObject("camera") { Tag = "MainCamera", Position = new Vector3(0, 0, 100), Euler = new Vector3(0, 90, 0) };
        ear.Add<Camera>();
        _source.Spatial = 1;
        _source.Object.Position = new Vector3(0, 0, 80);
        _source.Play();
        Steps(1);
        Mix(100);
        Assert.True(_heard[1] > _heard[0] * 2);
        Assert.Equal(8000 / 32768f / 2, _heard[1], 0.001f);
        _source.Object.Position = new Vector3(0, 0, 120);
        Steps(1);
        Mix(400);
        Assert.True(_heard[798] > _heard[799] * 2);
        Assert.Equal(8499 / 32768f / 2, _heard[798], 0.001f);
        _source.Object.Position = new Vector3(600, 0, 100);
        Steps(1);
        Mix(400);
        Assert.Equal(0, _heard[798]);
    }

    [Fact]
    public void AStereoSoundDiffersFromEarToEarAndIsWholeInMono()
    {
        short[] mid = [.. Enumerable.Range(0, Rate).Select(i => (short)(8000 + i))];
        _source.Clip = new AudioClip("stereo", () => (mid, [.. mid.Where((_, i) => i % 2 == 0).Select(sample => (short)(sample / 4))]), Rate);
        _source.Play();
        Steps(1);
        Mix(500);
        Assert.Equal(8400 / 32768f * 1.25f, _heard[800], 0.001f);
        Assert.Equal(8400 / 32768f, (_heard[800] + _heard[801]) / 2, 0.0001f);

        // A loop that is stopped fades out slowly.
        _source.Loop = true;
        _source.Stop();
        Steps(1);
        Smooth(Mix(500));
        Assert.InRange(_heard[998], 0.2f, 0.4f);
        for (var i = 0; i < 24; i++)
            Smooth(Mix(500));
        Assert.Equal(0, _heard[998]);

        // And it fades in as slowly: it has no attack.
        _source.Play();
        Steps(1);
        Mix(500);
        Assert.InRange(_heard[998], 0.01f, 0.02f);
    }

    [Fact]
    public void AStereoSoundOfAnOddLengthIsStereoToItsEnd()
    {
        const int Length = Rate - 1;
        _source.Clip = new AudioClip("stereo", () => ([.. Enumerable.Repeat((short)8000, Length)], [.. Enumerable.Repeat((short)2000, Length / 2)]), Rate);
        _source.Play();
        Steps(1);
        Mix(Rate);
        Assert.Equal((10000 / 32768f, 0), (_heard[2 * (Length - 1)], _heard[2 * Length]));
    }

    [Fact]
    public void ManyLoudSoundsStayWithinBoundsAndASingleOneGoesWithItsObject()
    {
        for (var i = 0; i < 40; i++)
            _world.Sound.PlayOnce(_source.Clip!, Vector3.Zero);
        Steps(1);
        Assert.InRange(Loudest(Mix(500)), 0.9f, 1);
        Steps(16);
        Assert.Null(_world.FindNamed("ramp"));
        Assert.Empty(_world.Sound.Voices);
    }

    private void Steps(int count)
    {
        for (var i = 0; i < count; i++)
            _world.Step(0.1f);
    }

    private Span<float> Mix(int pairs)
    {
        var part = _heard.AsSpan(0, pairs * 2);
        _world.Sound.Mix(part, Rate);
        return part;
    }

    private static float Loudest(ReadOnlySpan<float> samples)
    {
        var loudest = 0f;
        foreach (var sample in samples)
            loudest = MathF.Max(loudest, MathF.Abs(sample));
        return loudest;
    }

    private static void Smooth(ReadOnlySpan<float> samples)
    {
        for (var i = 2; i < samples.Length; i += 2)
            Assert.InRange(MathF.Abs(samples[i] - samples[i - 2]), 0, 0.04f);
    }
}
