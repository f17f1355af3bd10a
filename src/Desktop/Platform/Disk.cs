using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>Finds out whether a failure comes from a full disk.</summary>
internal static class Disk
{
    private const long MinFreeBytes = 64 * 1024;

    public static bool IsFull(string path)
    {
        try
        {
            var folder = new DirectoryInfo(Path.GetDirectoryName(Path.GetFullPath(path))!);
            while (!folder.Exists && folder.Parent is { } above)
                folder = above;
            return new DriveInfo(folder.FullName).AvailableFreeSpace < MinFreeBytes;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return false;
        }
    }

    public static StorageException Explain(Exception failure, string path) => new(
        IsFull(path) ? StorageError.DiskFull
        : failure is UnauthorizedAccessException ? StorageError.NotAllowed
        : StorageError.Other,
        failure);
}
