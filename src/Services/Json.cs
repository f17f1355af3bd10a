using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Vostrel.Services;

/// <summary>What the leaderboard server itself needs of game-data document 5.</summary>
internal sealed class LeagueDocument
{
    public List<CLeagueHelper> allLeagueData = [];
    public List<COrvikGloryModeScoreHelper> gloryScores = [];

    /// <summary>Seconds.</summary>
    public double gloryMatchDuration = 900;
}

[JsonSerializable(typeof(CZozadiTime))]
[JsonSerializable(typeof(CPlayerProfile))]
[JsonSerializable(typeof(CPlayerProfileGetResponse))]
[JsonSerializable(typeof(CSessionParentData))]
[JsonSerializable(typeof(CUserScore))]
[JsonSerializable(typeof(CPostScore))]
[JsonSerializable(typeof(LeaderboardData))]
[JsonSerializable(typeof(PVPLeaderboardData))]
[JsonSerializable(typeof(NotificationParentData))]
[JsonSerializable(typeof(LeagueDocument))]
internal sealed partial class JsonTypes : JsonSerializerContext;

internal static class Json
{
    /// <summary>Leaves names in other alphabets unescaped, and writes the quotes of texts within texts as \" instead of \u0022.</summary>
    private static readonly JsonSerializerOptions Format = new()
    {
        IncludeFields = true,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = JsonTypes.Default.WithAddedModifier(DemandWholeProfile),
    };

    public static JsonTypeInfo<T> Of<T>() => (JsonTypeInfo<T>)Format.GetTypeInfo(typeof(T));

    /// <summary>Makes every field of a profile required: a number left out would be stored as 0, and the player would lose it.</summary>
    private static void DemandWholeProfile(JsonTypeInfo type)
    {
        if (type.Type != typeof(CPlayerProfile))
            return;

        foreach (var member in type.Properties)
            member.IsRequired = true;
    }
}
