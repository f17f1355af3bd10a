using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using System.Text;
using System.Text.Json;

namespace Vostrel.Game;

/// <summary>The fewest entries that the game's tables need from a list of a game-data document.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AtLeastAttribute(int count) : Attribute
{
    public int Count { get; } = count;
}

/// <summary>Reads the game-data documents. An incomplete one is refused, so that no document is ever half applied.</summary>
public static class GameDataDocument
{
    /// <summary>Many times the largest real document.</summary>
    private const int MaxTextLength = 1 << 20;

    private static readonly JsonSerializerOptions Format = new() { IncludeFields = true };

    /// <summary>The copy that ships inside the game.</summary>
    /// <param name="number">1 to 5.</param>
    public static string Shipped(int number)
    {
        using var stream = typeof(GameDataDocument).Assembly.GetManifestResourceStream($"GameData/ServerData{number}.json")
            ?? throw new ArgumentOutOfRangeException(nameof(number), number, "There are five game-data documents.");
        using var reader = new StreamReader(stream, Encoding.UTF8);
        return reader.ReadToEnd();
    }

    public static T ReadShipped<T>(int number) where T : class =>
        TryParse<T>(Shipped(number), out var document, out var fault) ? document : throw new InvalidOperationException(fault);

    /// <param name="fault">What keeps the text from being a whole document.</param>
    public static bool TryParse<T>(string text, [NotNullWhen(true)] out T? document, out string? fault)
        where T : class
    {
        document = null;
        if (text.Length > MaxTextLength)
        {
            fault = $"the text is {text.Length} characters long";
            return false;
        }

        try
        {
            document = JsonSerializer.Deserialize<T>(text, Format);
        }
        catch (JsonException failure)
        {
            fault = failure.Message;
            return false;
        }

        fault = FindFault(document, typeof(T).Name);
        if (fault != null)
            document = null;
        return document != null;
    }

    /// <returns>The first place at which a record lacks something, or null when it is whole.</returns>
    public static string? FindFault(object? record, string place)
    {
        if (record == null)
            return $"{place} is missing";

        foreach (var field in record.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
        {
            var type = field.FieldType;
            if (type.IsValueType)
                continue;

            var name = $"{place}.{field.Name}";
            var value = field.GetValue(record);
            if (value is IList list)
            {
                var needed = field.GetCustomAttribute<AtLeastAttribute>()?.Count ?? 0;
                if (list.Count < needed)
                    return $"{name} has {list.Count} of {needed} entries";
                for (var i = 0; i < list.Count && !type.GenericTypeArguments[0].IsValueType; i++)
                {
                    if (FindFault(list[i], $"{name}[{i}]") is { } deeper)
                        return deeper;
                }
            }
            else if (value is not string && FindFault(value, name) is { } deeper)
            {
                return deeper;
            }
        }
        return null;
    }
}
