using System.ComponentModel;
using System.Diagnostics;
using System.Security.Cryptography;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>Where a profile keeps its files, and what the game may know of this machine.</summary>
internal static class Device
{
    public static string DataFolder(string profile)
    {
        var home = Environment.GetEnvironmentVariable("VOSTREL_DATA")
            ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Vostrel");
        var name = string.Concat(profile.Where(c => char.IsLetterOrDigit(c) || c is '-' or '_'));
        return Path.Combine(home, name.Length == 0 ? "default" : name);
    }

    /// <summary>Where all profiles' windows meet. No profile's own folder begins with a dot.</summary>
    public static string SharedFolder(string profileFolder) => Path.Combine(Path.GetDirectoryName(profileFolder)!, ".servers");

    public static DeviceInfo Read(string folder, int monitorWidth, int monitorHeight) => new()
    {
        Id = OwnSecret(folder, "installation"),
        AccountKey = OwnSecret(folder, "account"),
        DataFolder = folder,
        Model = $"{Environment.ProcessorCount} cores",
        SystemName = Environment.OSVersion.ToString(),
        Processors = Math.Max(Environment.ProcessorCount, 8),
        MonitorWidth = monitorWidth,
        MonitorHeight = monitorHeight,
        Language = System.Globalization.CultureInfo.InstalledUICulture.TwoLetterISOLanguageName,
    };

    /// <summary>The system finds the program; without one nothing happens.</summary>
    public static void OpenLink(string address)
    {
        try
        {
            Process.Start(new ProcessStartInfo(address) { UseShellExecute = true })?.Dispose();
        }
        catch (Win32Exception failure)
        {
            Log.Write($"Nothing opens {address.Split(':')[0]} links: {failure.Message}");
        }
    }

    /// <summary>
    /// Random for each profile, so that it tells nothing about the machine. Copied to another device,
    /// the account's signs the same player in there.
    /// </summary>
    private static string OwnSecret(string folder, string name)
    {
        var path = Path.Combine(folder, name);
        if (File.Exists(path) && File.ReadAllText(path).Trim() is { Length: >= 16 } known && known.All(char.IsAsciiLetterOrDigit))
            return known;

        Directory.CreateDirectory(folder);
        var secret = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
        File.WriteAllText(path, secret);
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(path, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        return secret;
    }
}
