using System.Globalization;
using System.Numerics;

namespace Vostrel.Game;

/// <summary>
/// A message between the two players of a duel: fields separated by tildes, the first of which names the message. It is read as
/// a whole and checked before anything is done with it, because it comes from another player's machine.
/// A game ignores what it doesn't know, so each change here raises <see cref="RoomPlayer.PresentProtocol"/>.
/// </summary>
internal abstract record DuelMessage
{
    public const char Separator = '~';

    /// <summary>The other player has loaded the level. From the master, also the time at which play begins.</summary>
    public sealed record Loaded(double Start) : DuelMessage
    {
        public override string Write() => Write("Le", Start.ToString("G15", CultureInfo.InvariantCulture));
    }

    /// <summary>The other player has shot.</summary>
    /// <param name="Health">What this player has left after the shot; -1 for a miss.</param>
    public sealed record Hit(int Health, string Area) : DuelMessage
    {
        public override string Write() => Write("H", Whole(Health), Area);
    }

    public sealed record Kill(int Milliseconds, string Area) : DuelMessage
    {
        public float Time => Milliseconds / 1000f;

        public override string Write() => Write("K", Whole(Milliseconds), Area);
    }

    /// <summary>Where the other soldier spawns in each round.</summary>
    /// <param name="Start">When both load the match; null once they have, for positions that were picked again.</param>
    public sealed record Positions(Vector3[] Places, float? Start) : DuelMessage
    {
        public override string Write()
        {
            var places = Places.SelectMany(place => new[] { place.X, place.Y, place.Z }).Select(Number);
            return Start is { } start ? Write("I", places.Prepend(Number(start))) : Write("EP", places);
        }
    }

    public sealed record Rematch : DuelMessage
    {
        public override string Write() => Write("Re", "True");
    }

    public sealed record Unknown : DuelMessage
    {
        public override string Write() => "";
    }

    /// <returns>Null for a malformed message.</returns>
    public static DuelMessage? Read(string text)
    {
        var fields = new DuelFields(text.Split(Separator));
        DuelMessage message = fields.Tag switch
        {
            "R" => DuelHello.Read(ref fields),
            "I" => new Positions(ReadPlaces(ref fields, 2), (float)fields.Number(1, 0, 60)),
            "EP" => new Positions(ReadPlaces(ref fields, 1), null),
            "Le" => new Loaded(fields.Number(1, 0, double.MaxValue)),
            "H" => new Hit(fields.Whole(1, -1, DuelHello.MaxHealth), fields.HitArea(2)),
            "K" => new Kill(fields.Whole(1, 0, int.MaxValue), fields.HitArea(2)),
            "Re" => ReadRematch(ref fields),
            _ => new Unknown(),
        };
        return message is Unknown || fields.AreValid ? message : null;
    }

    public abstract string Write();

    protected static string Write(string tag, params IEnumerable<string> fields) => string.Join(Separator, fields.Prepend(tag));

    protected static string Whole(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static string Number(float number) => number.ToString("G7", CultureInfo.InvariantCulture);

    private static Rematch ReadRematch(ref DuelFields fields)
    {
        fields.Text(1, "True".Length);
        return new Rematch();
    }

    private static Vector3[] ReadPlaces(ref DuelFields fields, int first)
    {
        // Farther away than any map reaches.
        const double Edge = 5000;
        var places = new Vector3[Main.NumPositions];
        for (var i = 0; i < places.Length; i++)
        {
            var at = first + 3 * i;
            places[i] = new((float)fields.Number(at, -Edge, Edge), (float)fields.Number(at + 1, -Edge, Edge), (float)fields.Number(at + 2, -Edge, Edge));
        }
        return places;
    }
}

/// <summary>The fields of a message, each read with its bounds. One that is missing or out of bounds makes the whole message invalid.</summary>
internal struct DuelFields(string[] fields)
{
    private bool _isSpoilt;
    private int _last;

    public readonly string Tag => fields[0];

    /// <summary>All fields were asked for and none was wrong.</summary>
    public readonly bool AreValid => !_isSpoilt && _last == fields.Length - 1;

    public string Text(int index, int longest)
    {
        _last = Math.Max(_last, index);
        if (index < fields.Length && fields[index].Length <= longest && !fields[index].Any(char.IsControl))
            return fields[index];
        _isSpoilt = true;
        return "";
    }

    public int Whole(int index, int min, int max)
    {
        if (int.TryParse(Text(index, 11), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) && number >= min && number <= max)
            return number;
        _isSpoilt = true;
        return min;
    }

    public double Number(int index, double min, double max)
    {
        // NaN fails both comparisons.
        if (double.TryParse(Text(index, 32), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && number >= min && number <= max)
            return number;
        _isSpoilt = true;
        return min;
    }

    /// <summary>A list in which every item ends with a comma.</summary>
    public int[] List(int index, int count, int max)
    {
        var items = Text(index, 64).Split(',');
        var numbers = new int[count];
        _isSpoilt |= items.Length != count + 1 || items[^1].Length > 0;
        for (var i = 0; i < count && !_isSpoilt; i++)
            _isSpoilt = !int.TryParse(items[i], NumberStyles.None, CultureInfo.InvariantCulture, out numbers[i]) || numbers[i] > max;
        return numbers;
    }

    /// <summary>The id of a level that has duels.</summary>
    public int Level(int index)
    {
        var level = Whole(index, 0, int.MaxValue);
        _isSpoilt |= !Main.instance.levelIDs().Contains(level);
        return level;
    }

    /// <summary>The hitbox that was hit, or a blank for none.</summary>
    public string HitArea(int index)
    {
        var area = Text(index, 16);
        _isSpoilt |= area != " " && Ballistics.AreaOf(area) == null;
        return area;
    }
}
