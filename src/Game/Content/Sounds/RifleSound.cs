namespace Vostrel.Game.Content;

/// <summary>What makes one rifle sound unlike another.</summary>
/// <param name="Push">Length of the muzzle's pressure wave, in seconds.</param>
/// <param name="Crack">Share of the sharp treble.</param>
/// <param name="ThumpHz">Pitch that the low end falls to.</param>
/// <param name="Weight">Share of the low end.</param>
/// <param name="EdgeHz">Cutoff frequency of its low pass.</param>
/// <param name="Action">Pitch of the working action's clack; 0 for a gun whose bolt stays shut.</param>
internal sealed record RifleSound(float Push, float Crack, float ThumpHz, float Weight, float EdgeHz, float Action);
