using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;
using Vostrel.Services;

const string usage =
    """
    Runs Vostrel's servers for several players: profiles, leaderboards and rooms.

      --address 0.0.0.0    address to listen on: with 0.0.0.0, other machines can connect, and with ::
                           also over IPv6; by default, only this one can
      --port 5180          port to listen on; 0 picks any free one
      --certificate FILE   PEM file with the certificate, its chain and its key, for HTTPS; without it,
                           games on other machines warn their players
      --data FOLDER        folder for the players' database; by default, one in your user's application data
      --game-data FOLDER   folder with the game's balance, ServerData1.json to ServerData5.json;
                           by default, the files that come with the servers
      --maintenance 1      shows the maintenance page to players who start the game
      --help               shows this list

    The settings can also come from the environment: VOSTREL_ADDRESS, VOSTREL_PORT, VOSTREL_CERTIFICATE,
    VOSTREL_DATA, VOSTREL_GAME_DATA and VOSTREL_MAINTENANCE.
    """;

if (args.Contains("--help"))
{
    Console.WriteLine(usage);
    return 0;
}

string[] names = ["address", "port", "certificate", "data", "game-data", "maintenance"];
var settings = names.ToDictionary(
    name => "--" + name,
    name => Environment.GetEnvironmentVariable("VOSTREL_" + name.Replace('-', '_').ToUpperInvariant()) is { Length: > 0 } value ? value : null);
for (var i = 0; i < args.Length; i += 2)
{
    if (i + 1 == args.Length || args[i + 1].Length == 0 || !settings.ContainsKey(args[i]))
        return Refuse($"Unknown option or missing value: {args[i]}");

    settings[args[i]] = args[i + 1];
}

if (!IPAddress.TryParse(settings["--address"] ?? "127.0.0.1", out var address))
    return Refuse($"Not an IP address: {settings["--address"]}");
if (!ushort.TryParse(settings["--port"] ?? "5180", CultureInfo.InvariantCulture, out var port))
    return Refuse($"Not a port: {settings["--port"]}");
if (settings["--maintenance"] is not (null or "0" or "1"))
    return Refuse($"Maintenance is 1 or 0: {settings["--maintenance"]}");

var gameDataFolder = settings["--game-data"] ?? Path.Combine(AppContext.BaseDirectory, "GameData");
var gameData = ServiceOptions.DocumentsIn(gameDataFolder);
var data = settings["--data"] ?? Path.Combine(
    Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Vostrel", "services");
try
{
    if (Enumerable.Range(1, 5).All(number => gameData(number) == null))
        return Refuse($"No ServerData1.json to ServerData5.json in {gameDataFolder}");

    await using var host = await ServiceHost.StartAsync(new ServiceOptions
    {
        Address = address,
        Port = port,
        Certificate = settings["--certificate"] is { } file ? ServerCertificate.Load(file) : null,
        DataFolder = data,
        GameData = gameData,
        Maintenance = settings["--maintenance"] == "1",
        Fault = fault => Console.Error.WriteLine(fault),
    });
    Console.WriteLine($"Vostrel's servers listen on {host.Address} and keep the players' data in {data}");

    var stop = new TaskCompletionSource();
    void Stop(PosixSignalContext signal)
    {
        signal.Cancel = true;
        stop.TrySetResult();
    }

    using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
    using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
    await stop.Task;
    return 0;
}
catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or SocketException or SqliteException or CryptographicException or ArgumentException)
{
    // The system doesn't say what it denies.
    var place = fault is SocketException ? $" on {new IPEndPoint(address, port)}" : "";
    Console.Error.WriteLine($"The servers cannot start{place}: {fault.Message}");
    return 1;
}

static int Refuse(string reason)
{
    Console.Error.WriteLine($"{reason}\nRun with --help to see the options.");
    return 2;
}
