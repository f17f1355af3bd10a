using System.Diagnostics;

namespace Vostrel.Desktop.Tests;

/// <summary>Somewhere to open a window: the machine's own display, or a virtual one for as long as the tests run.</summary>
public sealed class VirtualDisplay : IDisposable
{
    private readonly Process? _server;

    public VirtualDisplay()
    {
        Name = Environment.GetEnvironmentVariable("DISPLAY");
        if (!OperatingSystem.IsLinux() || !string.IsNullOrEmpty(Name))
            return;

        // The server picks a free number itself and writes it to its standard output.
        _server = Process.Start(new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 1280x720x24 -nolisten tcp")
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        Name = ":" + _server.StandardOutput.ReadLine();
    }

    public string? Name { get; }

    public void Dispose()
    {
        _server?.Kill();
        _server?.Dispose();
    }
}
