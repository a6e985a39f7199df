namespace Zephra.Tools;

/// <summary>
/// The statistics of many games of a level: the share of wins, the average number of turns in the won games, and their scores in ascending
/// order.
/// </summary>
sealed record Verdict(double Clears, double Turns, int[] Scores)
{
    public static Verdict Of(LevelData level, int matches, bool isBeginner, int firstSeed = 1)
    {
        Match[] won = [.. Enumerable.Range(firstSeed, matches)
            .Select(seed => Match.Play(level, seed, isBeginner)).Where(match => match.IsClear)];
        return won.Length == 0 ? new(0, 0, [0])
            : new(won.Length / (double)matches, won.Average(match => match.Turns), [.. won.Select(match => match.Score).Order()]);
    }

    public override string ToString() => $"{Clears * 100:0} % of the games won, in {Turns:0.0} volleys";
}
