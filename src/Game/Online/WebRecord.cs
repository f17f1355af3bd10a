using System.Diagnostics.CodeAnalysis;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Vostrel.Game;

/// <summary>Turns the records that travel to and from the servers into JSON and back: public fields, under their own names.</summary>
public static class WebRecord
{
    private static readonly JsonSerializerOptions Format = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new TextNeverNull(), new FiniteNumber() },
        TypeInfoResolver = JsonTypeInfoResolver.Combine(WebRecordTypes.Default, new DefaultJsonTypeInfoResolver()),
    };

    public static string ToText<T>(T record) where T : class => JsonSerializer.Serialize(record, Format);

    /// <returns>False for a text that is no such record.</returns>
    public static bool TryParse<T>(string text, [NotNullWhen(true)] out T? record) where T : class
    {
        try
        {
            record = JsonSerializer.Deserialize<T>(text, Format);
        }
        catch (JsonException)
        {
            record = null;
        }
        return record != null;
    }

    /// <summary>Reads a number that is too large for a float as 0.</summary>
    private sealed class FiniteNumber : JsonConverter<float>
    {
        public override float Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType != JsonTokenType.Number ? throw new JsonException()
            : reader.TryGetSingle(out var number) && float.IsFinite(number) ? number : 0;

        public override void Write(Utf8JsonWriter writer, float value, JsonSerializerOptions options) =>
            writer.WriteNumberValue(value);
    }

    private sealed class TextNeverNull : JsonConverter<string>
    {
        public override bool HandleNull => true;

        public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType is JsonTokenType.String or JsonTokenType.Null ? reader.GetString() ?? "" : throw new JsonException();

        public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) =>
            writer.WriteStringValue(value ?? "");

        // The built-in way to write a dictionary's keys is only there in a program that has also used reflection for JSON.
        public override string ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.GetString() ?? "";

        public override void WriteAsPropertyName(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WritePropertyName(value);
    }
}

/// <summary>Metadata of the records, made at build time. With reflection, the first result of a run would cause a hitch.</summary>
[JsonSourceGenerationOptions(GenerationMode = JsonSourceGenerationMode.Metadata)]
[JsonSerializable(typeof(CPlayerProfile))]
[JsonSerializable(typeof(CPlayerProfileGetResponse))]
[JsonSerializable(typeof(CPlayerDataToUpdate))]
[JsonSerializable(typeof(CSessionParentData))]
[JsonSerializable(typeof(CUserScore))]
[JsonSerializable(typeof(List<COrvikNetworkManager.DueScore>))]
[JsonSerializable(typeof(LeaderboardData))]
[JsonSerializable(typeof(PVPLeaderboardData))]
[JsonSerializable(typeof(NotificationParentData))]
[JsonSerializable(typeof(COrvikGloryModeMessage))]
[JsonSerializable(typeof(COrvikKillMessage))]
[JsonSerializable(typeof(COrvikLevelLoaded))]
[JsonSerializable(typeof(COrvikStartGameOnEveryonLevelLoad))]
internal sealed partial class WebRecordTypes : JsonSerializerContext;
