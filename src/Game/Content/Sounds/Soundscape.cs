using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>The sounds of a map: its ambience, and shots with its echo.</summary>
/// <param name="Ambience">Loops.</param>
/// <param name="RifleShots">The player's, by gun id.</param>
/// <param name="IncomingShot">The bang of a shot from the far end of the map. It is heard after the bullet, which has sounds of its own.</param>
public sealed record Soundscape(AudioClip Ambience, IReadOnlyList<AudioClip> RifleShots, AudioClip IncomingShot);
