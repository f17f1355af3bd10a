using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>One player's row in a Glory ranking. In the HUD it slides to each new place.</summary>
internal sealed class COrvikGloryModeLeaderboardPlayerElement : Behaviour
{
    private const float lerpTime = 0.35f;
    private const float FlashSeconds = 0.9f;
    private const string Unknown = "--";

    private static readonly Vector3 midScale = new(1.25f);

    public Image elementPanel = null!;
    public Text rank = null!;
    public Text playerName = null!;
    public Text kills = null!;
    public Text timeForKills = null!;

    /// <summary>The points earned; only on the end page.</summary>
    public Text? Reward;

    public bool isLocalPlayer;
    public string playerID = "";

    private Color _face;
    private int _kills;
    private bool triggerAnim;
    private bool shouldScale;
    private float animTimer;
    private Vector2 startPos;
    private Vector2 targePos;
    private Vector3 startScale;

    /// <summary>From 0; -1 before the first ranking.</summary>
    private int currentRank = -1;

    /// <param name="player">Null for a free seat.</param>
    public void Assign(COrvikGloryModePlayer? player, int place, bool isLocal)
    {
        Object.SetActive(player != null);
        (playerID, isLocalPlayer) = (player?.m_playerID ?? "", isLocal);
        rank.Value = Numbers.Grouped(place + 1);
        playerName.Value = player?.m_name ?? Unknown;
        kills.Value = timeForKills.Value = Unknown;
        _kills = 0;
        elementPanel.Color = _face = isLocal ? Theme.Accent.WithAlpha(0.9f) : Theme.Glass;
        foreach (var text in (ReadOnlySpan<Text>)[rank, playerName, kills])
            text.Color = isLocal ? Theme.OnAccent : Theme.Ink;
        timeForKills.Color = isLocal ? Theme.OnAccent : Theme.Ink.WithAlpha(0.85f);
        Reward?.Color = isLocal ? Theme.OnAccent : Theme.Accent;
    }

    public void ShowScore(COrvikGloryModePlayer player, int place)
    {
        rank.Value = Numbers.Grouped(place + 1);
        kills.Value = Numbers.Grouped(player.m_score);
        timeForKills.Value = Numbers.Exact(player.m_score_p2, 2);
        ShowPresence(player);
    }

    /// <summary>Dims the name of a player who has left.</summary>
    public void ShowPresence(COrvikGloryModePlayer player)
    {
        if (!isLocalPlayer)
            playerName.Color = player.m_isDisconnected ? Theme.Muted : Theme.Ink;
    }

    public void ShowReward(int points) => Reward!.Value = points > 0 ? $"+{Numbers.Grouped(points)}" : "";

    /// <summary>Flashes the row of a player who has just made a kill.</summary>
    public void NoteKills(int kills)
    {
        if (kills > _kills)
            World.Tweens.Value(1, 0, FlashSeconds, share => elementPanel.Color = Color.Lerp(_face, Theme.Ink.WithAlpha(0.9f), share), Object);
        _kills = kills;
    }

    /// <summary>Slides to a new place. The player's own row swells on its way up.</summary>
    public void TriggerNewPos(int newRank, Vector2 target)
    {
        shouldScale |= isLocalPlayer && newRank < currentRank;
        (triggerAnim, currentRank, targePos) = (true, newRank, target);
        (startPos, startScale) = (Object.Rect!.AnchoredPosition, Object.LocalScale);
    }

    public void Reset()
    {
        Assign(null, 0, false);
        Object.LocalScale = Vector3.One;
        (triggerAnim, shouldScale, animTimer, currentRank) = (false, false, 0, -1);
    }

    protected override void Frame()
    {
        if (!triggerAnim)
            return;
        if (animTimer >= 1)
        {
            (triggerAnim, shouldScale, animTimer) = (false, false, 0);
            // The target may have changed since the last step.
            (Object.Rect!.AnchoredPosition, Object.LocalScale) = (targePos, Vector3.One);
            return;
        }

        // Kill cams slow the match down, not its ranking.
        animTimer += World.Time.RealDelta / lerpTime;
        var share = Math.Min(animTimer, 1);
        Object.Rect!.AnchoredPosition = Vector2.Lerp(startPos, targePos, share);
        if (shouldScale)
            Object.LocalScale = share <= 0.5f ? Vector3.Lerp(startScale, midScale, share + 0.5f) : Vector3.Lerp(midScale, Vector3.One, share);
    }
}
