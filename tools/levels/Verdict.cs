namespace Zephra.Tools.Levels;

/// What many games say about a level. The scores are those of the games won, lowest first.
sealed record Verdict(double Clears, double Volleys, double Minutes, double Clever, int[] Scores)
{
    public static Verdict Of(LevelData level, int games, bool beginner, int firstSeed = 1)
    {
        var all = new Match[games];
        Parallel.For(0, games, i => all[i] = new Player(level, beginner).Play(firstSeed + i));
        Match[] won = [.. all.Where(game => game.Cleared)];
        return won.Length == 0 ? new(0, 0, 0, 0, [0])
            : new(won.Length / (double)games, won.Average(game => game.Volleys), won.Average(game => game.Minutes),
                all.Average(game => game.Clever), [.. won.Select(game => game.Score).Order()]);
    }
}
