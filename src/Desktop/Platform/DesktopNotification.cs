using System.ComponentModel;
using System.Diagnostics;
using Vostrel.Engine;
using Vostrel.Game;

namespace Vostrel.Desktop;

/// <summary>The desktop's own notifications, through the program that each system has for them.</summary>
internal static class DesktopNotification
{
    private const string Balloon =
        "Add-Type -AssemblyName System.Windows.Forms, System.Drawing; $icon = New-Object Windows.Forms.NotifyIcon; " +
        "$icon.Icon = [Drawing.SystemIcons]::Information; $icon.Visible = $true; " +
        "$icon.ShowBalloonTip(8000, $env:NOTICE_TITLE, $env:NOTICE_TEXT, 'None'); Start-Sleep 9; $icon.Dispose()";

    public static void Show(string title, string text)
    {
        try
        {
            Process.Start(Command(title, text))?.Dispose();
        }
        catch (Win32Exception failure)
        {
            Log.WriteError($"This desktop shows no notifications: {failure.Message}");
        }
    }

    /// <summary>Title and text are passed as data, so nothing in them can run as a command.</summary>
    private static ProcessStartInfo Command(string title, string text)
    {
        if (OperatingSystem.IsWindows())
        {
            return new ProcessStartInfo("powershell", ["-NoProfile", "-WindowStyle", "Hidden", "-Command", Balloon])
            {
                CreateNoWindow = true,
                Environment = { ["NOTICE_TITLE"] = title, ["NOTICE_TEXT"] = text },
            };
        }
        return OperatingSystem.IsMacOS()
            ? new ProcessStartInfo("osascript",
                ["-e", "on run argv", "-e", "display notification (item 2 of argv) with title (item 1 of argv)", "-e", "end run", "--", title, text])
            : new ProcessStartInfo("notify-send", [$"--app-name={GameTitle.Name}", "--", title, text]);
    }
}
