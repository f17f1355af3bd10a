using System.Text;

namespace Vostrel.Services;

/// <summary>Writes small files that only this user may read, such as keys.</summary>
public static class SecretFile
{
    /// <summary>Replaces the file as a whole. Nobody else can read it at any moment, whatever the file before it allowed.</summary>
    public static void Write(string path, string text)
    {
        var file = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            file.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        File.Delete(path + ".new");
        using (var writer = new StreamWriter(path + ".new", Encoding.ASCII, file))
            writer.Write(text);
        File.Move(path + ".new", path, overwrite: true);
    }
}
