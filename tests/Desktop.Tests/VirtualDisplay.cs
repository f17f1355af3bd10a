using System.Diagnostics;

namespace Vostrel.Desktop.Tests;

/// <summary>A display to open windows on: the machine's own, or a virtual one for as long as the tests run.</summary>
public sealed class VirtualDisplay : IDisposable
{
    private const string Program = "Xvfb";

    private readonly Process? _server;

    public VirtualDisplay() : this(isSeparate: false)
    {
    }

    /// <param name="isSeparate">Always a virtual one: on the machine's own, somebody may be using the mouse.</param>
    internal VirtualDisplay(bool isSeparate)
    {
        Name = Environment.GetEnvironmentVariable("DISPLAY");
        if (HasOwn && !isSeparate)
        {
            // Stays open until the tests end: once its last visitor leaves, Xvfb by itself starts anew, and refuses the next window meanwhile.
            if (OperatingSystem.IsLinux())
                _ = new Hand(Name!);
            return;
        }

        // The server picks a free number itself and writes it to its standard output.
        _server = Process.Start(new ProcessStartInfo(Program, "-displayfd 1 -screen 0 1280x720x24 -nolisten tcp -noreset")
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        Name = ":" + _server.StandardOutput.ReadLine();
    }

    public static bool IsPossible => HasOwn || HasProgram;

    public static bool HasProgram =>
        Environment.GetEnvironmentVariable("PATH")!.Split(Path.PathSeparator).Any(folder => File.Exists(Path.Combine(folder, Program)));

    public string? Name { get; }

    /// <summary>The machine has a display already.</summary>
    private static bool HasOwn => !OperatingSystem.IsLinux() || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"));

    public void Dispose()
    {
        _server?.Kill();
        _server?.Dispose();
    }
}
