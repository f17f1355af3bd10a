namespace Vostrel.Desktop;

/// <summary>What the player may say on the command line.</summary>
internal sealed record Options
{
    /// <summary>Each profile has its own saved game, so that two windows on one desktop can duel.</summary>
    public string Profile { get; init; } = "default";

    public int Width { get; init; } = 1280;
    public int Height { get; init; } = 720;

    /// <summary>The scene to begin with; null is the game's own start.</summary>
    public string? Scene { get; init; }

    /// <summary>Saves a picture after some seconds, then ends.</summary>
    public string? Screenshot { get; init; }

    public float After { get; init; } = 1;

    public static Options Parse(string[] arguments)
    {
        var options = new Options();
        for (var i = 0; i + 1 < arguments.Length; i += 2)
        {
            var value = arguments[i + 1];
            options = arguments[i] switch
            {
                "--profile" => options with { Profile = value },
                "--scene" => options with { Scene = value },
                "--screenshot" => options with { Screenshot = value },
                "--after" when float.TryParse(value, out var seconds) => options with { After = seconds },
                "--size" when value.Split('x') is [var w, var h] && int.TryParse(w, out var width) && int.TryParse(h, out var height) =>
                    options with { Width = width, Height = height },
                var unknown => throw new ArgumentException($"Unknown option: {unknown} {value}"),
            };
        }
        return options;
    }
}
