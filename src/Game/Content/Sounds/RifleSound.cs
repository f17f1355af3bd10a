namespace Vostrel.Game.Content;

/// <summary>What makes one rifle sound unlike another.</summary>
/// <param name="Roar">Seconds that the gas rushes out of the muzzle.</param>
/// <param name="Tone">Brightness of the shot and its echoes, but not of its reverb: 1 for an ordinary rifle, more for a sharper one.</param>
/// <param name="ThumpHz">Pitch of the pressure wave.</param>
/// <param name="Weight">Force of the charge: the low end grows with it, and how long the reverb is heard.</param>
/// <param name="Action">Pitch of the clack with which the rifle loads itself; 0 for one whose bolt is worked by hand.</param>
internal sealed record RifleSound(float Roar, float Tone, float ThumpHz, float Weight, float Action);
