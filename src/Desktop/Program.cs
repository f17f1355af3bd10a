using System.Globalization;
using Vostrel.Desktop;
using Vostrel.Game;

// One culture for the whole process: saved dates and messages to other players must read the same everywhere.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

// Energy and upgrades go on while a laptop is closed.
GameClock.Elapsed = SuspendAwareClock.Seconds;

// On other systems, the runtime prints the exception to the console.
if (OperatingSystem.IsWindows())
    AppDomain.CurrentDomain.UnhandledException += (_, fault) => ConsoleMessage.PrintError($"{GameTitle.Name} has to close. {fault.ExceptionObject}");

if (args.Contains("--help"))
{
    ConsoleMessage.Print(Options.Help);
    return 0;
}

var isPlaying = false;
try
{
    var options = Options.Parse(args);
    using var window = new GameWindow(options);
    using var events = AnalyticsLog.Open();
    using var world = window.World;
    GameProgram.Start(world, options.Scene);
    if (options.Shows is { } shown && !world.Scenes.Has(shown))
        throw new ArgumentException($"There is no scene \"{shown}\".");
    isPlaying = true;
    window.Run();
    return 0;
}
catch (OperationCanceledException) when (!isPlaying)
{
    // The player quit before the game had started.
    return 0;
}
catch (Exception failure) when (isPlaying || failure is ArgumentException or InvalidOperationException)
{
    // A crash shows its stack trace, so that the player can report it. By now no full-screen window hides the message.
    ConsoleMessage.PrintError(isPlaying ? $"{GameTitle.Name} has to close. {failure}" : failure.Message);
    return 1;
}
