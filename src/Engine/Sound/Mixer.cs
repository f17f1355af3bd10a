using System.Runtime.InteropServices;

namespace Vostrel.Engine;

/// <summary>How one source should sound at this moment.</summary>
/// <param name="Start">A new number for each start, by which the mixer recognises a voice.</param>
/// <param name="StartedAt">Seconds into the clip where this start began.</param>
internal readonly record struct VoiceOrder(
    long Start, short[] Samples, short[]? Side, int Rate, float StartedAt, float Time, float Pitch, float Left, float Right, bool Loops, bool IsPaused);

/// <summary>
/// Mixes the sources that the game wants to hear, on the sound device's thread. The two threads share only the list of orders,
/// which is copied under a lock.
/// </summary>
internal sealed class Mixer
{
    /// <summary>Samples from silence to full volume: too quick to notice, too slow to click.</summary>
    private const float Ramp = 400;

    /// <summary>The same for music and ambience, the only stereo sounds, which would begin and end abruptly.</summary>
    private const float SlowRamp = 11000;

    /// <summary>Seconds. A sound that started less than this ago is played from its start; an older one joins in partway through.</summary>
    private const float MaxStartLag = 0.25f;

    /// <summary>Soft clipping: up to here the mix stays as it is, and louder peaks are rounded off below 1.</summary>
    private const float Knee = 0.7f;

    private readonly Lock _lock = new();
    private readonly List<VoiceOrder> _shared = [];
    private readonly List<VoiceOrder> _orders = [];
    private readonly List<Voice> _voices = [];
    private float _sharedVolume = 1;

    public void Order(List<VoiceOrder> orders, float volume)
    {
        lock (_lock)
        {
            _shared.Clear();
            _shared.AddRange(orders);
            _sharedVolume = volume;
        }
    }

    public void Mix(Span<float> stereo, int rate)
    {
        float volume;
        lock (_lock)
        {
            _orders.Clear();
            _orders.AddRange(_shared);
            volume = _sharedVolume;
        }
        Follow(volume);

        stereo.Clear();
        var voices = CollectionsMarshal.AsSpan(_voices);
        foreach (ref var voice in voices)
            voice.AddTo(stereo, rate);
        _voices.RemoveAll(static voice => !voice.IsWanted && (voice.HasEnded || voice.IsSilent));

        foreach (ref var sample in stereo)
        {
            var size = MathF.Abs(sample);
            if (size > Knee)
                sample = MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh((size - Knee) / (1 - Knee)), sample);
        }
    }

    private void Follow(float volume)
    {
        foreach (ref var voice in CollectionsMarshal.AsSpan(_voices))
            voice.IsWanted = false;

        foreach (var order in _orders)
        {
            var index = -1;
            for (var i = 0; i < _voices.Count && index < 0; i++)
            {
                if (_voices[i].Order.Start == order.Start)
                    index = i;
            }
            if (index < 0)
            {
                index = _voices.Count;
                _voices.Add(new Voice(order, order.Time - order.StartedAt < MaxStartLag ? order.StartedAt : order.Time, volume));
            }
            ref var voice = ref CollectionsMarshal.AsSpan(_voices)[index];
            voice.Order = order;
            voice.Volume = volume;
            voice.IsWanted = true;
        }
    }

    private struct Voice
    {
        public VoiceOrder Order;
        public float Volume;
        public bool IsWanted;
        public bool HasEnded;
        private double _cursor;
        private float _left;
        private float _right;

        public Voice(in VoiceOrder order, float time, float volume)
        {
            Order = order;
            _cursor = time * (double)order.Rate;
            // A sound that is played from its first sample has its own attack, which a ramp would blunt.
            // A loop of music or ambience has none: its first sample is in the middle of the notes that its end began.
            if (time == 0 && !order.IsPaused && !(order.Loops && order.Side != null))
                (_left, _right) = (order.Left * volume, order.Right * volume);
        }

        public readonly bool IsSilent => _left == 0 && _right == 0;

        public void AddTo(Span<float> stereo, int rate)
        {
            var samples = Order.Samples;
            var isSilenced = Order.IsPaused || !IsWanted;
            var (left, right) = isSilenced ? (0, 0) : (Order.Left * Volume, Order.Right * Volume);
            var ramp = Order.Side != null ? SlowRamp : Ramp;
            var step = Order.Rate * (double)Order.Pitch / rate;
            for (var i = 0; i + 1 < stereo.Length && !HasEnded; i += 2)
            {
                _left += Math.Clamp(left - _left, -1 / ramp, 1 / ramp);
                _right += Math.Clamp(right - _right, -1 / ramp, 1 / ramp);
                if (isSilenced && IsSilent)
                    return;

                if (_cursor >= samples.Length)
                {
                    HasEnded = !Order.Loops || samples.Length == 0;
                    if (HasEnded)
                        return;
                    _cursor %= samples.Length;
                }
                var mid = Read(samples, _cursor);
                // The side has half as many samples, rounded down, and may start over just before the mid does.
                var side = Order.Side is { Length: > 0 } sides ? Read(sides, _cursor / 2 % sides.Length) : 0;
                stereo[i] += (mid + side) * _left;
                stereo[i + 1] += (mid - side) * _right;
                _cursor += step;
            }
        }

        private readonly float Read(short[] samples, double cursor)
        {
            var index = (int)cursor;
            var next = index + 1 < samples.Length ? samples[index + 1] : Order.Loops ? samples[0] : (short)0;
            return (samples[index] + (next - samples[index]) * (float)(cursor - index)) / 32768;
        }
    }
}
