using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Keeps the ranking of the current Glory room, through the menu and the match.</summary>
public sealed class COrvikGloryModeGameManager : Behaviour
{
    public const int maxPlayers = RoomSetup.MaxSeats;

    public static COrvikGloryModeGameManager? instance;

    /// <summary>People and bots, the best first once there has been a kill.</summary>
    public List<COrvikGloryModePlayer> m_players = [];

    /// <summary>The bots among the players, in the order in which they came.</summary>
    public List<COrvikGloryModePlayer> m_bots = [];

    public COrvikGloryModeUIManager m_UIManager = null!;
    public COrvikGloryModePhotonHelper gloryModePhotonHelper = null!;

    /// <summary>Creates the manager, which then stays for the rest of the run.</summary>
    public static void Build()
    {
        if (instance.Alive() != null)
            return;
        var holder = new SceneObject("Glory", active: false);
        holder.KeepAcrossScenes();
        holder.Add<COrvikGloryModeGameManager>(manager =>
        {
            manager.gloryModePhotonHelper = holder.Add<COrvikGloryModePhotonHelper>(room => room.gloryModeManager = manager);
            manager.m_UIManager = GloryPanels.Add(holder, manager);
        });
        holder.SetActive(true);
    }

    /// <summary>Starts the search for a room.</summary>
    public void InitializeMatch()
    {
        ResetPlayers();
        m_UIManager.ResetUI();
        m_UIManager.EnableMenuUI();
        gloryModePhotonHelper.BeginSearch();
    }

    public void AddInPlayers(COrvikGloryModePlayer m_Player)
    {
        m_Player.m_name = InGameMenu.ShownName(m_Player.m_name);
        if (!m_players.Exists(player => player.m_playerID == m_Player.m_playerID))
        {
            m_players.Add(m_Player);
            if (m_Player.m_isBot)
            {
                COrvikCollectionOfBots.Remember(m_bots.Count, m_Player.m_name);
                m_bots.Add(m_Player);
            }
        }
        m_UIManager.RearrangeElementsInit(m_players);
    }

    /// <summary>
    /// Sorts by most kills, then by least time for them. Among equals, people are ahead of the bots, and these stay in the order in which
    /// they came: all devices agree on that.
    /// </summary>
    public void SortListBasedOnRank()
    {
        m_players = [.. m_players.OrderByDescending(player => player.m_score).ThenBy(player => player.m_score_p2)
            .ThenBy(m_bots.IndexOf).ThenBy(player => player.m_playerID, StringComparer.Ordinal)];
        for (var i = 0; i < m_players.Count; i++)
            m_players[i].m_rank = i + 1;
        m_UIManager.RearrangeElementsInGame(m_players);
    }

    public void ResetPlayers() => (m_players, m_bots) = ([], []);

    /// <summary>The Glory points for a place in the ranking; 0 where there are none.</summary>
    public static int PointsFor(int rank) => Main.instance.gloryScores.Find(score => score.rank == rank)?.pointsToReward ?? 0;

    /// <summary>The connection to the others broke, so kills may be missing. The player earns no points then.</summary>
    public bool IsRankingPartial { get; private set; }

    /// <summary>Glory points that the player has earned in this match.</summary>
    public int PointsEarned => IsRankingPartial ? 0 : PointsFor(m_players.Find(IsLocal)?.m_rank ?? 0);

    /// <summary>Makes the ranking final when the match is over.</summary>
    public void SettleRanking()
    {
        // Without a single kill there has been no ranking yet.
        SortListBasedOnRank();
        IsRankingPartial = gloryModePhotonHelper.IsRankingPartial;
    }

    /// <summary>The ranking has other people in it, not only bots. Some of them may have left.</summary>
    internal bool HasPeople => m_players.Exists(player => !player.m_isBot && !IsLocal(player));

    public bool IsLocal(COrvikGloryModePlayer player) => player.m_playerID == gloryModePhotonHelper.LocalId;

    /// <summary>Leaves the room, whatever goes on there.</summary>
    public void Leave()
    {
        gloryModePhotonHelper.StopFindingMatch();
        m_UIManager.DisableMneuUI();
        m_UIManager.HideGameOverPage();
        ResetPlayers();
        m_UIManager.ResetUI();
    }

    protected override void Created()
    {
        instance = this;
        Main.instance.gloryModeManager = this;
    }
}
