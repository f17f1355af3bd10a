using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Vostrel.Game;

/// <summary>Makes the game-data documents 1 to 4 out of the built-in tables and the <see cref="Balance"/>. The fifth is written by hand.</summary>
internal static partial class ShippedDocuments
{
    public const string Command = "documents";
    public const string Writer = $"dotnet run --project bench {Command}";

    private const BindingFlags Statics = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static;

    /// <summary>Reads the tables as they are, so no document may have been applied to them yet.</summary>
    public static IEnumerable<(int Number, string Text)> Make()
    {
        object[] documents =
        [
            Balance.Choose(FromTables<CZozadiData1>()), Balance.Choose(FromTables<CZozadiData2>()), GunGains(), Balance.Choose(Prices()),
        ];
        return documents.Select((document, index) => (index + 1, ToText(document)));
    }

    public static void Write()
    {
        foreach (var (number, text) in Make())
            File.WriteAllText(Path.Combine(SourceFolder(), $"ServerData{number}.json"), text);
    }

    /// <summary>A document whose fields are named like the tables they come from.</summary>
    private static T FromTables<T>() where T : new()
    {
        var document = new T();
        foreach (var field in typeof(T).GetFields())
        {
            var source = typeof(Main).GetField(field.Name, Statics) ?? typeof(UpgradeTimers).GetField(field.Name, Statics);
            if (source?.GetValue(null) is not { } value)
                continue;
            field.SetValue(document, value switch
            {
                int[] numbers => numbers.ToList(),
                float[] numbers => numbers.ToList(),
                _ => value,
            });
        }
        return document;
    }

    private static CZozadiData3 GunGains() => new()
    {
        gundata = new CGunData
        {
            m_lstOfGuns = List(Main.NumGuns, gun => new CGun
            {
                m_lstOfItems = List(Main.NumUpgradeableParts, part => new CItems
                {
                    ItemsName = (CItems.eItems)part,
                    m_lstOfItems = List(Main.MaxUpgradeLevels, level => new CUpgrades
                    {
                        m_lstOFSubitems = List(Main.NumParameters, parameter => Main.GunParameters[gun, part, level, parameter]),
                    }),
                }),
            }),
        },
    };

    private static CZozadiData4 Prices() => new()
    {
        GunsUpgradeCostData = new()
        {
            Gun = List(Main.NumGuns, gun => new CGunLevels
            {
                Level = List(Main.NumParts, part => new CLevelUpgradeCostData
                {
                    m_UpgradeCost = List(Main.MaxUpgradeLevels, level => Main.GunsUpgradeCostData[gun, part, level]),
                }),
            }),
        },
        ArmorData = new() { m_lstOfArmor = Rows(Main.ArmorData, level => new CArmor { m_data = level }) },
        ArmorCost = new() { m_lstOfArmor = Rows(Main.ArmorCost, level => new CCost { m_data = level }) },
        GunDefaultValues = new() { m_lstOfGuns = Rows(Main.GunDefaultValues, gun => new CDefaultValues { Values = gun }) },
        GunSkinPercentage = Skins(Main.GunSkinPercentage),
        GunSkinTimer = Skins(Main.GunSkinTimer),
    };

    private static CGunSkin Skins(int[,] table) => new() { m_keys = Rows(table, gun => new CGunSkinData { m_values = gun }) };

    private static List<TRow> Rows<T, TRow>(T[,] table, Func<List<T>, TRow> row) =>
        List(table.GetLength(0), number => row(List(table.GetLength(1), column => table[number, column])));

    private static List<T> List<T>(int count, Func<int, T> entry) => [.. Enumerable.Range(0, count).Select(entry)];

    private static string ToText(object document)
    {
        var text = JsonSerializer.Serialize(document, new JsonSerializerOptions
        {
            IncludeFields = true,
            WriteIndented = true,
            NewLine = "\n",
            Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        });
        return NumberList().Replace(text, list => Space().Replace(list.Value, "").Replace(",", ", ")) + "\n";
    }

    private static string SourceFolder([CallerFilePath] string source = "") => Path.GetDirectoryName(source)!;

    [GeneratedRegex(@"\[[\s\d.,eE+-]+\]")]
    private static partial Regex NumberList();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Space();
}
