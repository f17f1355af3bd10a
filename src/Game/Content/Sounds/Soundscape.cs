using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>How a place sounds, and what it makes of a shot.</summary>
/// <param name="Ambience">Loops.</param>
/// <param name="RifleShots">The player's, by gun id.</param>
/// <param name="IncomingShot">The gun of a shot at the player from the far end of the map: heard after its bullet, which has sounds of its own.</param>
public sealed record Soundscape(AudioClip Ambience, IReadOnlyList<AudioClip> RifleShots, AudioClip IncomingShot);
