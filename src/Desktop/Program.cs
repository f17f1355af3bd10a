using System.Globalization;
using Raylib_cs;
using Vostrel.Desktop;
using Vostrel.Engine;
using Vostrel.Game;

// One culture for the whole process: saved dates and messages to other players must read the same everywhere.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

// Energy and upgrades go on while a laptop is closed.
GameClock.Elapsed = WakingClock.Seconds;

// Elsewhere the console tells.
if (OperatingSystem.IsWindows())
    AppDomain.CurrentDomain.UnhandledException += (_, fault) => Words.TellFailure($"{GameTitle.Name} has to close. {fault.ExceptionObject}");

if (args.Contains("--help"))
{
    Words.Tell(Options.Help);
    return 0;
}

try
{
    var options = Options.Parse(args);
    using var window = new GameWindow(options);
    using var events = EventLog.Open();
    using var world = window.World;
    GameProgram.Start(world, options.Scene);
    window.Run();
    return 0;
}
catch (OperationCanceledException)
{
    // The player closed the window before there was a game in it.
    return 0;
}
catch (Exception failure) when (failure is ArgumentException or InvalidOperationException)
{
    Words.TellFailure(failure.Message);
    return 1;
}
