using System.ComponentModel;
using System.Diagnostics;
using Vostrel.Engine;
using Vostrel.Game;

namespace Vostrel.Desktop;

/// <summary>Takes screenshots for the game, and keeps them in a folder among the player's own pictures.</summary>
internal sealed class ScreenshotAlbum(World world) : IScreenshotAlbum
{
    private Action<Texture>? _wanted;

    public void Capture(Action<Texture> taken) => _wanted += taken;

    /// <summary>Takes a screenshot if the game has asked for one since the last frame, now that this one is drawn.</summary>
    public void TakeIfWanted()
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
            var png = File.ReadAllBytes(file);
            world.Post(() => kept(file, WindowClipboard.TryCopyImage(png)));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.WriteError($"The screenshot could not be saved as {file}: {failure.Message}");
            world.Post(() => kept(null, false));
        }
    });

    public void ShowFolder(string file)
    {
        var program = OperatingSystem.IsWindows() ? "explorer" : OperatingSystem.IsMacOS() ? "open" : "xdg-open";
        Start(new ProcessStartInfo(program, [Path.GetDirectoryName(file)!]))?.Dispose();
    }

    private static Process? Start(ProcessStartInfo command)
    {
        try
        {
            return Process.Start(command);
        }
        catch (Win32Exception failure)
        {
            Log.WriteError($"This desktop has no {command.FileName}: {failure.Message}");
            return null;
        }
    }
}
