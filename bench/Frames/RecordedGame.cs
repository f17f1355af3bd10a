namespace Vostrel.Bench;

/// <summary>A recording, read frame by frame.</summary>
internal sealed class RecordedGame
{
    private readonly BinaryReader _file;
    private readonly string[] _names;

    public RecordedGame(string path)
    {
        _file = new BinaryReader(new MemoryStream(File.ReadAllBytes(path)));
        Frames = _file.ReadInt32();
        _names = new string[_file.ReadInt32()];
        for (var i = 0; i < _names.Length; i++)
            _names[i] = _file.ReadString();
        Sums = _names.ToDictionary(name => name, _ => (ushort)0);
    }

    public int Frames { get; }

    /// <summary>A checksum of what each field holds.</summary>
    public Dictionary<string, ushort> Sums { get; }

    /// <returns>The fields that have changed in the next frame.</returns>
    public List<string> Step()
    {
        var changed = new List<string>();
        var field = -1;
        while (_file.Read7BitEncodedInt() is > 0 and var gap)
        {
            field += gap;
            Sums[_names[field]] = _file.ReadUInt16();
            changed.Add(_names[field]);
        }
        return changed;
    }

    /// <param name="changed">Fields to ignore.</param>
    /// <returns>The first frame that differs, and the fields that do; null when the games are the same. Fields that only one of them has are ignored.</returns>
    public static (int Frame, string[] Fields)? Compare(RecordedGame before, RecordedGame after, string[] changed)
    {
        for (var frame = 1; frame <= Math.Min(before.Frames, after.Frames); frame++)
        {
            var fields = before.Step().Union(after.Step()).Except(changed)
                .Where(name => before.Sums.TryGetValue(name, out var old) && after.Sums.TryGetValue(name, out var now) && old != now).Order(StringComparer.Ordinal).ToArray();
            if (fields.Length > 0)
                return (frame, fields);
        }
        return before.Frames == after.Frames ? null : (Math.Min(before.Frames, after.Frames) + 1, ["one of them has ended"]);
    }
}
