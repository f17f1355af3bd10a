using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;
using Vostrel.Services;

const string usage =
    """
    Runs Vostrel's data server and leaderboard server for several players.

      --address 0.0.0.0    where to listen; only this machine when left out
      --port 5180          0 takes any free port
      --certificate FILE   PEM file with certificate, its chain and key, for HTTPS: without it games
                           on other machines warn their players
      --data FOLDER        where the players' database lives
      --game-data FOLDER   the five game-data documents, ServerData1.json to ServerData5.json
      --maintenance 1      sends starting players to the maintenance page

    Each can be set in the environment too: VOSTREL_ADDRESS, VOSTREL_PORT, VOSTREL_CERTIFICATE,
    VOSTREL_DATA, VOSTREL_GAME_DATA and VOSTREL_MAINTENANCE.
    """;

string[] names = ["address", "port", "certificate", "data", "game-data", "maintenance"];
var settings = names.ToDictionary(
    name => "--" + name,
    name => Environment.GetEnvironmentVariable("VOSTREL_" + name.Replace('-', '_').ToUpperInvariant()));
for (var i = 0; i < args.Length; i += 2)
{
    if (i + 1 == args.Length || !settings.ContainsKey(args[i]))
        return Explain();

    settings[args[i]] = args[i + 1];
}

if (!IPAddress.TryParse(settings["--address"] ?? "127.0.0.1", out var address) ||
    !ushort.TryParse(settings["--port"] ?? "5180", CultureInfo.InvariantCulture, out var port))
{
    return Explain();
}

var gameData = settings["--game-data"] ?? Path.Combine(AppContext.BaseDirectory, "GameData");
var data = settings["--data"] ?? Path.Combine(
    Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Vostrel", "services");
try
{
    await using var host = await ServiceHost.StartAsync(new ServiceOptions
    {
        Address = address,
        Port = port,
        Certificate = settings["--certificate"] is { } file ? ServerCertificate.Load(file) : null,
        DataFolder = data,
        GameData = ServiceOptions.DocumentsIn(gameData),
        Maintenance = settings["--maintenance"] == "1",
        Fault = fault => Console.Error.WriteLine(fault),
    });
    Console.WriteLine($"Vostrel services listen on {host.Address} and keep their players in {data}");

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
catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or SocketException or SqliteException or CryptographicException)
{
    Console.Error.WriteLine($"The services cannot start: {fault.Message}");
    return 1;
}

static int Explain()
{
    Console.Error.WriteLine(usage);
    return 2;
}
