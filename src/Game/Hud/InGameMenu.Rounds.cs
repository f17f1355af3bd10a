using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// The match's score: a row of circles for each side, and the top bar with both names.
public sealed partial class InGameMenu
{
    private const int MaxNameLength = 24;

    /// <summary>Template of one round's circle.</summary>
    public SceneObject RoundPrefab = null!;
    public GridLayout PlayerRounds = null!;
    public GridLayout OpponentRounds = null!;

    public SceneObject ingameTopBarObj = null!;
    public UiRect topBarRectTransform = null!;
    public Text playerTopBarName = null!;
    public Text enemyTopBarName = null!;
    public Text topbarroundText = null!;

    /// <summary>Builds a row of empty circles for each side. They are hidden in Glory, which isn't won by rounds.</summary>
    public void SetUpRoundsPanel(int num)
    {
        foreach (var score in (ReadOnlySpan<SceneObject>)[PlayerRounds.Object, OpponentRounds.Object, playerWonRoundText.Object, opponentWonRoundText.Object])
            score.SetActive(!IsGlory);
        var (cell, gap) = num >= 6 ? (30, 15) : (60, 30);
        foreach (var row in (ReadOnlySpan<GridLayout>)[PlayerRounds, OpponentRounds])
        {
            while (row.Object.Child(0) is { } old)
                old.DestroyNow();

            row.CellSize = new Vector2(cell);
            row.Spacing = new Vector2(gap, 0);
            row.Columns = num;
            row.Object.Rect!.SizeDelta = new Vector2(Math.Max(num * (cell + gap) - gap, 0), cell);
            for (var i = 0; i < num; i++)
                RoundPrefab.Copy(row.Object, active: true).Get<Roundscript>()?.HasWonTheRound(false);
        }
    }

    /// <param name="num">Counted from 1.</param>
    public void PlayerWinRound(int num) => MarkRound(PlayerRounds, num);

    /// <param name="num">Counted from 1.</param>
    public void opponentwinround(int num) => MarkRound(OpponentRounds, num);

    /// <summary>Takes the last round that the player won, and gives it to the opponent.</summary>
    /// <param name="player">Rounds that each has won now.</param>
    internal void GiveRoundToOpponent(int player, int opponent)
    {
        PlayerRounds.Object.Child(player)?.Get<Roundscript>()?.HasWonTheRound(false);
        opponentwinround(opponent);
    }

    /// <summary>Announces the round for some seconds.</summary>
    public void showTopBar()
    {
        // A player who never chose a name goes by the one that the game gave him.
        playerTopBarName.Value = ShownName(Main.ChosenName ?? Main.playerName);
        enemyTopBarName.Value = ShownName(Main.opponentName);
        topbarroundText.Value = $"{ScriptLocalization.Round} {multiplayerScriptRef.roundCount}";
        showTopBarStatus = true;
        silhoutteState = 1;
        showTopBarTimer = 0;
    }

    private static void MarkRound(GridLayout row, int num)
    {
        if (row.Object.Child(num - 1)?.Get<Roundscript>() is not { } round)
            return;
        round.HasWonTheRound(true);
        PopIn(round.FillCircle, 0.8f);
    }

    /// <summary>Removes control characters and cuts a long name: the opponent's may hold anything.</summary>
    internal static string ShownName(string name)
    {
        var clean = string.Concat(name.Where(letter => !char.IsControl(letter)));
        if (clean.Length <= MaxNameLength)
            return clean;
        return clean[..(char.IsHighSurrogate(clean[MaxNameLength - 1]) ? MaxNameLength - 1 : MaxNameLength)];
    }
}
