using System.ComponentModel;
using System.Diagnostics;
using Vostrel.Engine;
using Vostrel.Game;

namespace Vostrel.Desktop;

/// <summary>Takes screenshots for the game, and keeps them in a folder among the player's own pictures.</summary>
internal sealed class ScreenshotAlbum(World world) : IScreenshotAlbum
{
    private const string CopyOnWindows =
        "Add-Type -AssemblyName System.Windows.Forms, System.Drawing; " +
        "[Windows.Forms.Clipboard]::SetImage([Drawing.Image]::FromFile($env:PICTURE))";

    private static readonly TimeSpan CopyTime = TimeSpan.FromSeconds(5);

    private Action<Texture>? _wanted;

    public void Capture(Action<Texture> taken) => _wanted += taken;

    /// <summary>Takes a screenshot if the game has asked for one since the last frame, now that this one is drawn.</summary>
    public void Capture()
    {
        if (_wanted is not { } taken)
            return;
        _wanted = null;
        var screenshot = Screenshot.Take();
        world.Post(() => taken(screenshot));
    }

    public void Keep(Texture screenshot, string name, Action<string?, bool> kept) => Task.Run(() =>
    {
        var folder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.DoNotVerify), GameTitle.Name);
        var file = Path.Combine(folder, name);
        try
        {
            Directory.CreateDirectory(folder);
            Screenshot.Save(screenshot, file);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Write($"The screenshot could not be saved as {file}: {failure.Message}");
            world.Post(() => kept(null, false));
            return;
        }
        var isCopied = Copy(file);
        world.Post(() => kept(file, isCopied));
    });

    public void ShowFolder(string file)
    {
        var program = OperatingSystem.IsWindows() ? "explorer" : OperatingSystem.IsMacOS() ? "open" : "xdg-open";
        Start(new ProcessStartInfo(program, [Path.GetDirectoryName(file)!]))?.Dispose();
    }

    /// <summary>Copies the image to the clipboard with a program of the system, since Raylib can only copy text.</summary>
    private static bool Copy(string file)
    {
        using var program = Start(CopyCommand(file));
        return program != null && program.WaitForExit(CopyTime) && program.ExitCode == 0;
    }

    private static ProcessStartInfo CopyCommand(string file)
    {
        if (OperatingSystem.IsWindows())
        {
            return new ProcessStartInfo("powershell", ["-NoProfile", "-STA", "-WindowStyle", "Hidden", "-Command", CopyOnWindows])
            {
                CreateNoWindow = true,
                Environment = { ["PICTURE"] = file },
            };
        }
        return OperatingSystem.IsMacOS()
            ? new ProcessStartInfo("osascript",
                ["-e", "on run argv", "-e", "set the clipboard to (read (POSIX file (item 1 of argv)) as «class PNGf»)", "-e", "end run", "--", file])
            : new ProcessStartInfo("xclip", ["-selection", "clipboard", "-t", "image/png", "-i", file]);
    }

    private static Process? Start(ProcessStartInfo command)
    {
        try
        {
            return Process.Start(command);
        }
        catch (Win32Exception failure)
        {
            Log.Write($"This desktop has no {command.FileName}: {failure.Message}");
            return null;
        }
    }
}
