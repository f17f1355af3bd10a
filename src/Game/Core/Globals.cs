using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>What every class of the game can name without a class in front of it.</summary>
internal static class Globals
{
    /// <summary>The player's settings and progress, as they are stored.</summary>
    public static StoredSettings Stored => World.Current.Settings;
}
