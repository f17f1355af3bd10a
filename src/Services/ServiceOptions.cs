using System.Net;

namespace Vostrel.Services;

/// <summary>How the online services run: where they listen, what they keep and what they hand out.</summary>
public sealed record ServiceOptions
{
    /// <summary>The folder that holds the players' database.</summary>
    public required string DataFolder { get; init; }

    /// <summary>Loopback keeps other machines out; <see cref="IPAddress.Any"/> lets them in.</summary>
    public IPAddress Address { get; init; } = IPAddress.Loopback;

    /// <summary>0 takes any free port.</summary>
    public int Port { get; init; }

    /// <summary>For HTTPS, which is then the only protocol; null for plain HTTP.</summary>
    public ServerCertificate? Certificate { get; init; }

    /// <summary>Proves to the other windows that these are the shared servers; null for servers that aren't shared.</summary>
    internal string? Secret { get; init; }

    /// <summary>The text of game-data document 1 to 5, or null when there is none; asked once for each document.</summary>
    public Func<int, string?> GameData { get; init; } = DocumentsIn(Path.Combine(AppContext.BaseDirectory, "GameData"));

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>While set, the response to a time request sends starting players to the maintenance page.</summary>
    public bool Maintenance { get; set; }

    /// <summary>Called with each unexpected exception on the server; the player gets an error status.</summary>
    public Action<Exception>? Fault { get; init; }

    /// <summary>Reads the documents from files named ServerData1.json to ServerData5.json.</summary>
    public static Func<int, string?> DocumentsIn(string folder) => number =>
    {
        var path = Path.Combine(folder, $"ServerData{number}.json");
        return File.Exists(path) ? File.ReadAllText(path) : null;
    };
}
