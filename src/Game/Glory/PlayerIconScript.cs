using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>A seat on the waiting page, free or taken.</summary>
internal sealed class PlayerIconScript : Component
{
    public static readonly Color Free = Theme.Night.WithAlpha(0.35f);

    private const float EntrySeconds = 0.35f;

    public Image Face = null!;
    public SceneObject Card = null!;
    public Image BadgeIcon = null!;
    public Text PlayerName = null!;
    public Text Rank = null!;
    public Text Kills = null!;

    private string _playerId = "";

    /// <param name="player">Null frees the seat.</param>
    public void Show(COrvikGloryModePlayer? player, bool isLocal)
    {
        var id = player?.m_playerID ?? "";
        if (id == _playerId && Card.IsActiveSelf == (player != null))
            return;
        _playerId = id;
        Card.SetActive(player != null);
        Face.Color = player != null ? Theme.Surface : Free;
        Face.BorderColor = isLocal ? Theme.Accent : Theme.Line;
        if (player == null)
            return;

        var (rank, kills) = player.m_botInfo is { } bot
            ? (bot.levelNumber, bot.kills)
            : PhotonNetworkManager.instance!.Members.FirstOrDefault(member => member.UserId == id)?.Player is { } person
                ? (person.Badge, person.Kills)
                : (Main.achievements.levelNumber, Main.playerStats.totalKills);
        BadgeIcon.Sprite = RankBadges.Of(rank);
        PlayerName.Value = player.m_name;
        PlayerName.Color = isLocal ? Theme.Accent : Theme.Ink;
        Rank.Value = Main.achievements.LevelNames[Math.Clamp(rank, 0, Achievements.NumRanks - 1)];
        Kills.Value = $"{ScriptLocalization.Get("Kill count")} {Numbers.Grouped(kills)}";
        Card.LocalScale = new Vector3(0.8f, 0.8f, 1);
        World.Tweens.Scale(Card, Vector3.One, EntrySeconds).Ease(Ease.OutBack);
    }
}
