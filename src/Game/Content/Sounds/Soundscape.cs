using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>How a place sounds, and what it makes of a shot.</summary>
/// <param name="Air">Its ground tone; repeats.</param>
/// <param name="RifleShots">The player's, by gun id.</param>
/// <param name="IncomingShot">Fired at the player from the far end of the map: the bullet passes first, the gun is heard after.</param>
public sealed record Soundscape(AudioClip Air, IReadOnlyList<AudioClip> RifleShots, AudioClip IncomingShot);
