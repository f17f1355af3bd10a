using Vostrel.Engine;
using Vostrel.Game.Tests;

namespace Vostrel.Bench;

/// <summary>Records a game frame by frame: the fields that have changed since the previous frame, each with a checksum of its new value.</summary>
internal sealed class Recording
{
    private readonly StateReader _state = new();
    private readonly MemoryStream _frames = new();
    private readonly BinaryWriter _writer;
    private ulong[] _last = [];

    public Recording() => _writer = new BinaryWriter(_frames);

    public int Frames { get; private set; }

    public void Note(World world)
    {
        var sums = _state.Read(world);
        if (_last.Length < sums.Length)
            Array.Resize(ref _last, sums.Length);
        var written = -1;
        for (var field = 0; field < sums.Length; field++)
        {
            if (sums[field] == _last[field])
                continue;
            _writer.Write7BitEncodedInt(field - written);
            _writer.Write((ushort)sums[field]);
            written = field;
        }
        _writer.Write7BitEncodedInt(0);
        sums.CopyTo(_last);
        Frames++;
    }

    public void Save(string path)
    {
        using var file = new BinaryWriter(File.Create(path));
        file.Write(Frames);
        file.Write(_state.Names.Count);
        foreach (var name in _state.Names)
            file.Write(name);
        _frames.WriteTo(file.BaseStream);
    }
}
