using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The fixed properties of one rifle. Its prices and stats can change with the game data.</summary>
/// <param name="Term">Its name in the armoury.</param>
/// <param name="Title">The prefix of its animations' names.</param>
/// <param name="Key">Part of its stored keys and of its tag.</param>
internal sealed record Gun(int Id, string Term, string Title, string Key, GunDesign Design)
{
    /// <summary>Its name in the notification of a finished upgrade.</summary>
    public required string NoticeName { get; init; }

    /// <summary>The analytics event of looking at it.</summary>
    public required string Event { get; init; }

    /// <summary>Stored as 1 while an upgrade runs that was begun with this gun in hand.</summary>
    public required string UpgradeRunsKey { get; init; }

    /// <summary>Stored as 1 once a rank has opened it, as 2 once the player has seen that.</summary>
    public string? UnlockKey { get; init; }

    public bool IsPaidInCash { get; init; }

    /// <summary>The highest level at which the computer opponent carries it.</summary>
    public int ComputerLevel { get; init; } = int.MaxValue;

    /// <summary>Where the armoury's camera looks at it from.</summary>
    public required Vector3 View { get; init; }

    /// <summary>Where that camera looks at its scope from.</summary>
    public required Vector3 ScopeView { get; init; }

    public string ReloadAnimation { get; init; } = "Reload";
    public required float ReloadSeconds { get; init; }

    /// <summary>The distance from the eye that its animations are made for.</summary>
    public required float HolderDepth { get; init; }

    /// <summary>How far in front of the eye it is held: in the mode with the most help, in the one with some, and without help.</summary>
    public required float[] HolderDepths { get; init; }

    /// <summary>Its place in a soldier's right hand, and the scale of its length there.</summary>
    public required Vector3 InHand { get; init; }
    public float Stretch { get; init; } = 1;

    /// <summary>The scope upgrades at which its second, third and fourth reticle begin, then the number of upgrades.</summary>
    public required int[] ReticleGrades { get; init; }

    public required Recoil Recoil { get; init; }
    public required RifleSound Sound { get; init; }
    public required Func<MultiplayerScript, AudioSource> Shot { get; init; }

    /// <summary>How many won matches the scope lasts, and how many matches the steadiness, by scope level.</summary>
    public required Func<int[]> ZoomLimits { get; init; }
    public required Func<int[]> SteadinessLimits { get; init; }

    public int Levels => Design.Levels - 1;
}
