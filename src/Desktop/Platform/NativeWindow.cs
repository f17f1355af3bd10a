using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using Vostrel.Game;

namespace Vostrel.Desktop;

/// <summary>Opens the window, or ends the program with a reason: Raylib itself would go on without a window and crash.</summary>
internal static unsafe class NativeWindow
{
    /// <summary>GLFW's codes for no OpenGL, too old a version of it, and a system that can't open a window. Others may be harmless.</summary>
    private static readonly int[] FatalFaults = [65542, 65543, 65550];

    /// <summary>Pixels for each of the points in which the window's size and the mouse are measured: two on a Mac's Retina display.</summary>
    public static float Density => OperatingSystem.IsMacOS() ? Raylib.GetWindowScaleDPI().Y : 1;

    public static void Open(int width, int height)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&OnTraceLog);
        Raylib.InitWindow(width, height, GameTitle.Name);
        Raylib.SetTraceLogCallback(null);
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        if (!Raylib.IsWindowReady())
            Refuse();
        SetIcon();
    }

    /// <summary>Shows the program's icon in the taskbar and in the list of windows. Only Explorer finds it in the program by itself.</summary>
    private static void SetIcon()
    {
        using var resource = typeof(NativeWindow).Assembly.GetManifestResourceStream("Vostrel.ico")!;
        var file = new byte[resource.Length];
        resource.ReadExactly(file);

        // A table of 16 bytes for each size, which ends with the length and the place of its PNG.
        var sizes = new Image[BinaryPrimitives.ReadInt16LittleEndian(file.AsSpan(4))];
        for (var i = 0; i < sizes.Length; i++)
        {
            var entry = file.AsSpan(6 + 16 * i, 16);
            var (length, start) = (BinaryPrimitives.ReadInt32LittleEndian(entry[8..]), BinaryPrimitives.ReadInt32LittleEndian(entry[12..]));
            sizes[i] = Raylib.LoadImageFromMemory(".png", file[start..(start + length)]);
        }
        fixed (Image* images = sizes)
            Raylib.SetWindowIcons(images, sizes.Length);
        foreach (var size in sizes)
            Raylib.UnloadImage(size);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnTraceLog(int level, sbyte* text, sbyte* values)
    {
        var message = Logging.GetLogMessage((nint)text, (nint)values);
        if (FatalFaults.Any(fault => message.Contains($"Error: {fault} ", StringComparison.Ordinal)))
            Refuse();
        if (level >= (int)TraceLogLevel.Error)
            Console.Error.WriteLine(message);
    }

    private static void Refuse()
    {
        ConsoleMessage.PrintError("No window could be opened: this needs a desktop with OpenGL 3.3.");
        Environment.Exit(1);
    }
}
