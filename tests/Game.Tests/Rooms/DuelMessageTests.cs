using System.Numerics;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Vostrel.Game.Tests;

/// <summary>What another player's machine may say, and what it may not.</summary>
public sealed class DuelMessageTests
{
    private const string Hello =
        "R~g1~Bo~~4~9~11~40~6~144~107~3,2,0,1,0,~2,1,0,~1,0,0,~0,1,0,~5~2~1~3~2~highend";

    private static readonly string Places = string.Join('~', Enumerable.Range(0, 33).Select(i => $"{i}.5"));

    private static readonly string[] Messages =
        [Hello, $"I~7~{Places}", $"EP~{Places}", "Le~0", "H~10~Head", "H~-1~ ", "K~61250~Head", "Re~True"];

    [Fact]
    public void AHelloTellsWhatTheOpponentCarries()
    {
        using var run = Meeting();
        // Left over from an earlier opponent's rifle.
        Main.OpponentGunsOwnedData[0, 11] = 1;
        run.Main.processMessage(Hello);

        Assert.Equal(("Bo", 4, 144, 107, 5, 2, Main.SNOW_LEVEL), (Main.opponentName, Main.opponentTotalWins, Main.opponentHealth,
            Main.opponentPower, Main.opponentLevelNumber, Main.opponentSelectedGunId, Main.opponentSelectedEnvironmentId));
        Assert.Equal([4, 3, 1, 2, 1], Enumerable.Range(0, 5).Select(part => Enumerable.Range(0, 12).Sum(level => Main.OpponentGunsOwnedData[part, level])));
        Assert.Equal("321", string.Concat(Enumerable.Range(0, 3).Select(piece => Enumerable.Range(0, 10).Sum(level => Main.OpponentArmorOwnedData[level, piece]))));
    }

    [Fact]
    public void ShotsOfTheOpponentAreFelt()
    {
        using var run = Meeting();
        Main.playerHealth = Main.playerMaxHealth = 100;
        run.Main.processMessage("H~-1~ ");
        Assert.Equal((100, true, " "), (Main.playerHealth, Main.enemyFirstShotFired, Main.playerHitAreaName));
        run.Main.processMessage("H~170~Head");
        Assert.Equal(100, Main.playerHealth);
        run.Main.processMessage("H~10~Head");
        Assert.Equal((10, "Head"), (Main.playerHealth, Main.playerHitAreaName));
        run.Main.processMessage("H~-1~ ");
        Assert.Equal((10, " "), (Main.playerHealth, Main.playerHitAreaName));
        // A negative time would beat every honest kill.
        run.Main.processMessage("K~-1~Torso");
        Assert.False(Main.opponentKilledYou);
        // Late messages from the last match, while this player waits for a rematch.
        Main.readyForRematch = true;
        run.Main.processMessage("H~5~Torso");
        run.Main.processMessage("K~999~Torso");
        Assert.Equal((10, false), (Main.playerHealth, Main.opponentKilledYou));
        // The opponent has accepted, and is in the rematch before this player.
        Main.opponentReadyForRematch = true;
        run.Main.processMessage("K~61250~Torso");
        Assert.Equal((0, 61.25f, true), (Main.playerHealth, Main.opponentKillTime, Main.opponentKilledYou));
        run.Main.processMessage($"EP~{Places}");
        Assert.Equal(new Vector3(30.5f, 31.5f, 32.5f), Main.enemyPositionArray[10]);
    }

    [Fact]
    public void ANameCannotPassForMoreThanAName()
    {
        using var run = Meeting();
        var hello = (DuelHello)DuelMessage.Read(Hello)!;
        var text = (hello with { Name = "A~B\nIsOrvikGloryMessage" }).Write();

        Assert.Equal("AB", ((DuelHello)DuelMessage.Read(text)!).Name);
    }

    /// <summary>
    /// Only the protocol's number keeps two versions apart whose messages differ: between them, hits would go unnoticed.
    /// After a change to a message, raise it, and write the new digest here.
    /// </summary>
    [Fact]
    public void NewMessagesHaveANewProtocol()
    {
        const BindingFlags Sent = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;
        Type[] ofGlory =
        [
            typeof(COrvikGloryModeMessage), typeof(COrvikCloseRoomMessage), typeof(COrvikKillMessage), typeof(COrvikLevelLoaded),
            typeof(COrvikStartGameOnEveryonLevelLoad), typeof(COrvikGloryModeStartMatch), typeof(COrvikGloryModeMatchProperties),
            typeof(COrvikGloryBots), typeof(COrvikBotsTimer), typeof(COrvikGloryModePlayer), typeof(COrvikGloryModeBotPlayerInfo),
        ];
        var fields = typeof(DuelMessage).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(DuelMessage))).Concat(ofGlory)
            .SelectMany(type => type.GetMembers(Sent).Where(member => member is PropertyInfo or FieldInfo).Select(member => $"{type.Name} {member}").Append(type.Name))
            .Order(StringComparer.Ordinal);
        var digest = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', fields))))[..8];

        Assert.Equal((6, "2840f585"), (RoomPlayer.PresentProtocol, digest));
    }

    [Fact]
    public void AMillionMalformedMessagesChangeNothing()
    {
        using var run = Meeting();
        // Values that every kind of field refuses.
        string[] junk = ["\u0001", new string('9', 600), "~", "3~", "\0\0"];
        var random = new Random(7);
        var before = State();
        for (var i = 0; i < 1_000_000; i++)
        {
            var message = Messages[random.Next(Messages.Length)];
            var fields = message.Split('~');
            var at = random.Next(1, fields.Length);
            run.Main.processMessage(random.Next(3) switch
            {
                0 => string.Join('~', fields[..at]),
                1 => $"{message}~{fields[at]}",
                _ => string.Join('~', [.. fields[..at], junk[random.Next(junk.Length)], .. fields[(at + 1)..]]),
            });
        }
        Assert.Equal(before, State());
        Assert.Equal(0, run.World.ErrorCount);
    }

    /// <summary>Starts a game with an opponent in the room, whose every message could count.</summary>
    private static GameRun Meeting()
    {
        var run = new GameRun();
        Main.SetSinglePlayer(false);
        Main.multiPlayerMatchOn = Main.gamePlayOn = true;
        Main.SetResultScreenOn(false);
        return run;
    }

    /// <summary>The match state that the game's parts share.</summary>
    private static string State()
    {
        const BindingFlags All = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        var fields = typeof(Main).GetFields(All).Select(field => (field.Name, Value: field.GetValue(Main.instance)))
            .Concat(typeof(Main).GetProperties(All).Where(field => field.PropertyType.IsByRef).Select(field => (field.Name, Value: field.GetValue(Main.instance))))
            .Where(field => field.Value is string or int[] || field.Value?.GetType().IsPrimitive == true);
        return JsonSerializer.Serialize(fields.Select(field => $"{field.Name} {JsonSerializer.Serialize(field.Value, Numbers)}"))
            + string.Join(' ', Main.enemyPositionArray) + string.Join(' ', Main.OpponentGunsOwnedData.Cast<int>());
    }

    private static readonly JsonSerializerOptions Numbers = new() { NumberHandling = System.Text.Json.Serialization.JsonNumberHandling.AllowNamedFloatingPointLiterals };
}
