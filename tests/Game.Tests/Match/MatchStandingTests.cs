namespace Vostrel.Game.Tests;

public sealed class MatchStandingTests
{
    /// <param name="rounds">Rounds won and lost, and how many the match has.</param>
    /// <param name="marks">What else has happened.</param>
    [Theory]
    [InlineData("1:0 of 3", "", MatchEnd.None)]
    [InlineData("1:1 of 3", "", MatchEnd.None)]
    [InlineData("2:0 of 3", "", MatchEnd.Won)]
    [InlineData("2:1 of 3", "", MatchEnd.Won)]
    [InlineData("0:2 of 3", "", MatchEnd.Lost)]
    // After the last round, None counts as lost.
    [InlineData("1:2 of 3", "", MatchEnd.None)]
    [InlineData("2:2 of 5", "", MatchEnd.None)]
    [InlineData("3:1 of 5", "", MatchEnd.Won)]
    [InlineData("2:3 of 5", "", MatchEnd.Lost)]
    [InlineData("5:5 of 11", "", MatchEnd.None)]
    [InlineData("0:6 of 11", "", MatchEnd.Lost)]
    // A player who leaves loses, unless the rounds have decided already.
    [InlineData("0:1 of 3", "opponent left", MatchEnd.WonByDeparture)]
    [InlineData("1:0 of 3", "opponent left, away", MatchEnd.Lost)]
    [InlineData("1:0 of 3", "player left", MatchEnd.Lost)]
    [InlineData("0:2 of 3", "opponent left", MatchEnd.Lost)]
    [InlineData("2:0 of 3", "player left", MatchEnd.Won)]
    // The service has the last word.
    [InlineData("2:0 of 3", "given to him", MatchEnd.Lost)]
    [InlineData("1:0 of 3", "given to him, opponent left", MatchEnd.Lost)]
    [InlineData("6:0 of 11", "glory", MatchEnd.None)]
    [InlineData("0:6 of 11", "glory, time up", MatchEnd.Won)]
    [InlineData("6:0 of 11", "glory, time up, player left", MatchEnd.Lost)]
    [InlineData("0:1 of 3", "lesson over", MatchEnd.Won)]
    public void TheFirstCaseThatFitsDecides(string rounds, string marks, object end)
    {
        var counts = rounds.Replace(" of ", ":").Split(':').Select(int.Parse).ToArray();
        var standing = new MatchStanding(counts[2], Next: counts[0] + counts[1] + 1, counts[0], counts[1])
        {
            IsLessonOver = marks.Contains("lesson over"),
            IsGlory = marks.Contains("glory"),
            IsTimeUp = marks.Contains("time up"),
            IsGivenAway = marks.Contains("given to him"),
            HasOpponentLeft = marks.Contains("opponent left"),
            HasPlayerLeft = marks.Contains("player left"),
            WasAway = marks.Contains("away"),
        };

        Assert.Equal(end, standing.End);
    }
}
