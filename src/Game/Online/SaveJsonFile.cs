using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Saves and loads text files in the player's data folder.</summary>
public static class SaveJsonFile
{
    /// <summary>The old file stays until the new one is complete.</summary>
    /// <returns>False when there is no folder or no room.</returns>
    public static bool Save(string name, string text)
    {
        if (World.Current.Device.DataFolder is not { } folder)
            return false;

        try
        {
            var path = Path.Combine(folder, name);
            File.WriteAllText(path + ".new", text);
            File.Move(path + ".new", path, overwrite: true);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.WriteError($"The file {name} could not be written: {failure.Message}");
            return false;
        }
    }

    /// <returns>Null when there is no such file that can be read.</returns>
    public static string? Load(string name)
    {
        if (World.Current.Device.DataFolder is not { } folder)
            return null;

        try
        {
            return File.ReadAllText(Path.Combine(folder, name));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
