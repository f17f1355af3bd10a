namespace Vostrel.Game.Content;

/// <summary>
/// Speech in four bits a sample (IMA ADPCM): each is the difference from the sample before, in a step that
/// grows and shrinks with the loudness.
/// </summary>
internal static class AdpcmDecoder
{
    private static readonly int[] Steps =
    [
        7, 8, 9, 10, 11, 12, 13, 14, 16, 17, 19, 21, 23, 25, 28, 31, 34, 37, 41, 45, 50, 55, 60, 66, 73, 80, 88, 97, 107,
        118, 130, 143, 157, 173, 190, 209, 230, 253, 279, 307, 337, 371, 408, 449, 494, 544, 598, 658, 724, 796, 876, 963,
        1060, 1166, 1282, 1411, 1552, 1707, 1878, 2066, 2272, 2499, 2749, 3024, 3327, 3660, 4026, 4428, 4871, 5358, 5894,
        6484, 7132, 7845, 8630, 9493, 10442, 11487, 12635, 13899, 15289, 16818, 18500, 20350, 22385, 24623, 27086, 29794, 32767,
    ];

    private static readonly int[] Moves = [-1, -1, -1, -1, 2, 4, 6, 8];

    public static short[] Decode(byte[] packed, int count)
    {
        var samples = new short[count];
        int sample = 0;
        int index = 0;
        for (int i = 0; i < count; i++)
        {
            int code = i % 2 == 0 ? packed[i / 2] & 15 : packed[i / 2] >> 4;
            int step = Steps[index];
            int way = (step >> 3) + ((code & 4) != 0 ? step : 0) + ((code & 2) != 0 ? step >> 1 : 0) + ((code & 1) != 0 ? step >> 2 : 0);
            sample = Math.Clamp((code & 8) != 0 ? sample - way : sample + way, short.MinValue, short.MaxValue);
            index = Math.Clamp(index + Moves[code & 7], 0, Steps.Length - 1);
            samples[i] = (short)sample;
        }
        return samples;
    }
}
