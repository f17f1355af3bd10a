namespace Vostrel.Desktop;

/// <summary>The game's command-line options.</summary>
internal sealed record Options
{
    public const string Help =
        """
        --profile NAME      plays another saved game
        --server ADDRESS    joins a friend's server, such as http://192.168.1.20:5180
        --size 1280x720     window size
        --scene NAME        opens a single page or scene, such as Settings, in the profile "scenes"
        --screenshot FILE   takes a screenshot, then quits
        --after SECONDS     waits this long before the screenshot
        --shows NAME        counts the wait from when this scene is up; the menu and its pages are mainScene
        --help              shows this list
        """;

    private const int MaxSide = 16384;

    /// <summary>Each profile has its own saved game, so that two windows on one desktop can duel.</summary>
    public string Profile { get; init; } = "default";

    /// <summary>Address of the game's servers; null for the local ones, which this user's windows share.</summary>
    public Uri? Server { get; init; }

    /// <summary>The window's size in pixels; null for the usual one.</summary>
    public (int Width, int Height)? Size { get; init; }

    /// <summary>The scene to begin with; null for the usual one.</summary>
    public string? Scene { get; init; }

    /// <summary>File for a screenshot, after which the game quits; null for none.</summary>
    public string? Screenshot { get; init; }

    public float After { get; init; } = 1;

    /// <summary><see cref="After"/> counts from when a scene whose name begins with this is up; null counts from the program's start.</summary>
    public string? Shows { get; init; }

    public static Options Parse(string[] arguments)
    {
        var options = new Options();
        if (Environment.GetEnvironmentVariable("VOSTREL_SERVER") is { Length: > 0 } server)
            options = options with { Server = ServerAddress(server) };
        for (var i = 0; i < arguments.Length; i += 2)
        {
            if (i + 1 == arguments.Length)
                throw new ArgumentException($"Unknown option or missing value: {arguments[i]}. --help lists the options.");
            var value = arguments[i + 1];
            options = arguments[i] switch
            {
                "--profile" => options with { Profile = value },
                "--server" => options with { Server = ServerAddress(value) },
                "--scene" => options with { Scene = value },
                "--screenshot" => Directory.Exists(Path.GetDirectoryName(Path.GetFullPath(value)))
                    ? options with { Screenshot = value }
                    : throw new ArgumentException($"The screenshot's folder doesn't exist: {value}"),
                "--shows" => options with { Shows = value },
                "--after" => float.TryParse(value, out var seconds)
                    ? options with { After = seconds }
                    : throw new ArgumentException($"Not a number of seconds: {value}"),
                "--size" => value.Split('x') is [var w, var h] && IsSide(w, out var width) && IsSide(h, out var height)
                    ? options with { Size = (width, height) }
                    : throw new ArgumentException($"Not a window size: {value}. Write it like 1280x720."),
                var unknown => throw new ArgumentException($"Unknown option: {unknown}. --help lists the options."),
            };
        }
        // A page that opens alone makes up its player, and must not do that in somebody's own saved game.
        return options.Scene != null && !arguments.Contains("--profile") ? options with { Profile = "scenes" } : options;
    }

    private static bool IsSide(string text, out int pixels) => int.TryParse(text, out pixels) && pixels is > 0 and <= MaxSide;

    private static Uri ServerAddress(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var address) && address.Scheme is ("http" or "https")
            ? address
            : throw new ArgumentException($"Not a server address: {text}. Write it like http://192.168.1.20:5180.");
}
