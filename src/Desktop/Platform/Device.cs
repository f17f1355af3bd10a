using System.ComponentModel;
using System.Diagnostics;
using System.Security.Cryptography;
using Silk.NET.OpenGL;
using Vostrel.Engine;
using Vostrel.Services;
using static Vostrel.Desktop.GraphicsCard;

namespace Vostrel.Desktop;

/// <summary>Where a profile keeps its files, and what the game may know of this machine.</summary>
internal static class Device
{
    private const int NewPlatform = 28, NewestPlatform = 34;

    /// <summary>OpenGL constants for the GPU's memory in kilobytes, which only some drivers know.</summary>
    private const GLEnum NvidiaTotal = (GLEnum)0x9048, AmdFree = (GLEnum)0x87FC;

    /// <summary>ISO code, such as en.</summary>
    public static string Language => System.Globalization.CultureInfo.CurrentUICulture.TwoLetterISOLanguageName;

    public static string DataFolder(string profile)
    {
        var home = Environment.GetEnvironmentVariable("VOSTREL_DATA")
            ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Vostrel");
        var name = string.Concat(profile.Where(c => char.IsLetterOrDigit(c) || c is '-' or '_'));
        return Path.Combine(home, name.Length == 0 ? "default" : name);
    }

    /// <summary>The folder of the servers that all profiles' windows share. No profile's own folder begins with a dot.</summary>
    public static string SharedFolder(string profileFolder) => Path.Combine(Path.GetDirectoryName(profileFolder)!, ".servers");

    public static DeviceInfo Read(string folder)
    {
        var (width, height, refreshRate) = NativeWindow.Monitor;
        return new DeviceInfo
        {
            Id = OwnSecret(folder, "installation"),
            AccountKey = OwnSecret(folder, "account"),
            DataFolder = folder,
            Model = $"{Environment.ProcessorCount} cores",
            SystemName = Environment.OSVersion.ToString(),
            Processors = Environment.ProcessorCount,
            MemoryMegabytes = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20),
            GraphicsMegabytes = GraphicsMegabytes(),
            // A new game begins with the highest graphics level on the newest platforms only: here, on those with a GPU.
            PlatformLevel = GraphicsCard.IsSoftware ? NewPlatform : NewestPlatform,
            MonitorWidth = width,
            MonitorHeight = height,
            RefreshRate = refreshRate,
            Language = Language,
        };
    }

    /// <summary>Opens a web page or a mail in the player's usual program, if there is one.</summary>
    public static void OpenLink(string address)
    {
        // The system would also run a program or open a file by its address.
        if (!Uri.TryCreate(address, UriKind.Absolute, out var link) || link.Scheme is not ("https" or "mailto"))
        {
            Log.Write("Only web pages and mail links are opened from the game.");
            return;
        }
        try
        {
            Process.Start(new ProcessStartInfo(address) { UseShellExecute = true })?.Dispose();
        }
        catch (Win32Exception failure)
        {
            Log.WriteError($"Nothing opens {address.Split(':')[0]} links: {failure.Message}");
        }
    }

    /// <returns>0 where the driver keeps it to itself, or there is no GPU.</returns>
    private static int GraphicsMegabytes()
    {
        Span<int> kilobytes = stackalloc int[4];
        if (GraphicsCard.IsSoftware)
            return 0;
        if (Gl.IsExtensionPresent("GL_NVX_gpu_memory_info"))
            Gl.GetInteger(NvidiaTotal, out kilobytes[0]);
        else if (Gl.IsExtensionPresent("GL_ATI_meminfo"))
            Gl.GetInteger(AmdFree, out kilobytes[0]);
        return Math.Max(kilobytes[0] >> 10, 0);
    }

    /// <summary>
    /// A random secret for each profile, which says nothing about the machine. Copied to another computer,
    /// the account's secret signs the same player in there.
    /// </summary>
    internal static string OwnSecret(string folder, string name)
    {
        var path = Path.Combine(folder, name);
        if (File.Exists(path) && File.ReadAllText(path).Trim() is { Length: >= 16 } known && known.All(char.IsAsciiLetterOrDigit))
            return known;

        Directory.CreateDirectory(folder);
        var secret = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
        SecretFile.Write(path, secret);
        return secret;
    }
}
