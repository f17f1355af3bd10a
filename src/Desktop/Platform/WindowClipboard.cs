using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Vostrel.Engine;
using static SDL.SDL3;

namespace Vostrel.Desktop;

/// <summary>The system's clipboard. Only the main thread may use it.</summary>
internal sealed unsafe class WindowClipboard : IClipboard
{
    /// <summary>In bytes. X11 takes no more at once, and ends a program that tries.</summary>
    private const int MaxImage = 16_000_000;

    /// <summary>The copied image as a file, which other programs may ask for until something else is copied.</summary>
    private static byte[] s_image = [];

    public string Text
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    /// <returns>False if the system doesn't take the image.</returns>
    public static bool TryCopyImage(byte[] png)
    {
        // Many programs on Windows paste nothing but bitmaps.
        if (OperatingSystem.IsWindows())
            return TryCopy(ToBitmap(png), "image/bmp");
        return png.Length <= MaxImage && TryCopy(png, "image/png");
    }

    private static bool TryCopy(ReadOnlySpan<byte> file, string type)
    {
        s_image = GC.AllocateUninitializedArray<byte>(file.Length, pinned: true);
        file.CopyTo(s_image);
        return SDL_SetClipboardData(&Give, null, 0, type);
    }

    private static byte[] ToBitmap(byte[] png)
    {
        SDL_Surface* surface;
        fixed (byte* file = png)
            surface = SDL_LoadPNG_IO(SDL_IOFromConstMem((nint)file, (nuint)png.Length), true);
        var stream = SDL_IOFromDynamicMem();
        SDL_SaveBMP_IO(surface, stream, false);
        SDL_DestroySurface(surface);

        var bitmap = new byte[SDL_GetIOSize(stream)];
        SDL_SeekIO(stream, 0, SDL_IOWhence.SDL_IO_SEEK_SET);
        fixed (byte* to = bitmap)
            SDL_ReadIO(stream, (nint)to, (nuint)bitmap.Length);
        SDL_CloseIO(stream);
        return bitmap;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static nint Give(nint data, byte* type, nuint* length)
    {
        *length = (nuint)s_image.Length;
        return Marshal.UnsafeAddrOfPinnedArrayElement(s_image, 0);
    }
}
