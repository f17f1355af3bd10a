namespace Vostrel.Game;

/// <summary>The first message of a duel: who the player is and what he carries.</summary>
internal sealed record DuelHello : DuelMessage
{
    public const int MaxHealth = 1000;

    private const int MaxIdLength = 64, MaxNameLength = 24, MaxLinkLength = 512;
    private const int MaxPower = 10000, MaxTurns = 99;

    /// <summary>Marks a Glory message. It is cut out of players' names, so that no name can pass for one.</summary>
    internal const string GloryMark = "IsOrvikGloryMessage";

    public required string Id { get; init; }
    public required string Name { get; init; }
    public required string Picture { get; init; }
    public required int Wins { get; init; }
    public required int Games { get; init; }
    public required int Kills { get; init; }
    public required int Shots { get; init; }
    public required int HeadShots { get; init; }
    public required int Health { get; init; }
    public required int Power { get; init; }

    /// <summary>The best level of each part of the gun: barrel, scope, bullet, clip and skin. Empty without a gun.</summary>
    public required int[] GunParts { get; init; }

    /// <summary>The best level for head, body and limbs, counted from 0. The number after the last level means no armour.</summary>
    public required int[] Armour { get; init; }

    public required int[] Stances { get; init; }
    public required int[] Accessories { get; init; }
    public required int Rank { get; init; }
    public required int Gun { get; init; }
    public required int Level { get; init; }
    public required int HelpMatches { get; init; }
    public required int AreaTurn { get; init; }
    public required string DeviceClass { get; init; }

    public static DuelHello Read(ref DuelFields fields) => new()
    {
        Id = fields.Text(1, MaxIdLength),
        Name = fields.Text(2, MaxNameLength),
        Picture = fields.Text(3, MaxLinkLength),
        Wins = fields.Whole(4, 0, int.MaxValue),
        Games = fields.Whole(5, 0, int.MaxValue),
        Kills = fields.Whole(6, 0, int.MaxValue),
        Shots = fields.Whole(7, 0, int.MaxValue),
        HeadShots = fields.Whole(8, 0, int.MaxValue),
        Health = fields.Whole(9, 1, MaxHealth),
        Power = fields.Whole(10, 1, MaxPower),
        GunParts = fields.Text(11, MaxIdLength).Length == 0 ? [] : fields.List(11, 5, 11),
        Armour = fields.List(12, 3, Main.NUM_HEALTH_UPGRADES),
        Stances = fields.List(13, 3, 1),
        Accessories = fields.List(14, 3, 1),
        Rank = fields.Whole(15, 0, Main.achievements.LevelNames.Length - 1),
        Gun = fields.Whole(16, 0, Main.NumGuns - 1),
        Level = fields.Level(17),
        HelpMatches = fields.Whole(18, 0, int.MaxValue),
        AreaTurn = fields.Whole(19, 0, MaxTurns),
        DeviceClass = fields.Text(20, 16),
    };

    public override string Write() => Write("R",
    [
        Clean(Id, MaxIdLength), Clean(Name, MaxNameLength), Clean(Picture, MaxLinkLength),
        Whole(Wins), Whole(Games), Whole(Kills), Whole(Shots), Whole(HeadShots), Whole(Health), Whole(Power),
        List(GunParts), List(Armour), List(Stances), List(Accessories),
        Whole(Rank), Whole(Gun), Whole(Level), Whole(HelpMatches), Whole(AreaTurn), DeviceClass,
    ]);

    private static string List(int[] numbers) => string.Concat(numbers.Select(number => $"{Whole(number)},"));

    /// <summary>A name must not look like two fields, nor like another kind of message.</summary>
    private static string Clean(string text, int longest)
    {
        var clean = string.Concat(text.Where(letter => letter != Separator && !char.IsControl(letter))).Replace(GloryMark, "");
        return clean.Length > longest ? clean[..longest] : clean;
    }
}
