namespace Zephra.Tools.Levels;

/// Plays as a fair player would: looks at a few aims, two of them straight at the most pressing blocks,
/// takes the one after which the board looks best, and misses it slightly. A beginner looks at fewer and misses by more.
sealed class Player(LevelData level, bool beginner = false)
{
    const int MostVolleys = 60;
    const double Degree = Math.PI / 180, SecondsToAim = 3, SecondsBetween = 0.8;

    readonly int aims = beginner ? 4 : 8;
    readonly double mostMiss = (beginner ? 4 : 2) * Degree;
    readonly Flight flight = new(new(level));

    public Match Play(int seed)
    {
        var board = new Board(level) { Luck = (uint)(seed * 7919 + 12345) };
        var trial = board.Clone();
        var luck = new Random(seed);
        var damage = new int[aims];
        double x = 0, seconds = 0, clever = 0;
        int volleys = 0;
        while (!board.Cleared && !board.Lost && volleys < MostVolleys)
        {
            double best = double.MaxValue, aim = 0;
            for (int i = 0; i < aims; i++)
            {
                double angle = i < 2 ? AtPressingBlock(board, x, i) : (8 + 164 * (i - 2 + luck.NextDouble()) / (aims - 2)) * Degree;
                trial.CopyFrom(board);
                flight.Fly(trial, x, angle);
                trial.EndVolley();
                damage[i] = board.LifeLeft - trial.LifeLeft;
                double worry = Worry(trial);
                if (worry < best) (best, aim) = (worry, angle);
            }
            Array.Sort(damage);
            clever += damage[^1] / Math.Max(1.0, damage[aims / 2]);
            aim += (luck.NextDouble() + luck.NextDouble() - 1) * mostMiss;
            (x, double flown) = flight.Fly(board, x, Math.Clamp(aim, 5 * Degree, 175 * Degree));
            board.EndVolley();
            volleys++;
            seconds += flown + SecondsToAim + SecondsBetween;
        }
        return new Match(board.Cleared, volleys, seconds / 60, board.Score, clever / volleys);
    }

    /// Straight at the lowest block that can be hit, or at the second lowest.
    double AtPressingBlock(Board board, double x, int rank)
    {
        var open = board.Blocks.Where(block => block is { Counts: true, Closed: false } && block.Row < board.Visible);
        var pressing = open.OrderBy(block => block.Row).ThenByDescending(block => block.Life).Skip(rank).Take(1).ToArray();
        return pressing is [var one] ? Math.Clamp(flight.Towards(x, one.X, one.Row), 5 * Degree, 175 * Degree) : Math.PI / 2;
    }

    /// What is left to break, low rows most; extra balls please.
    static double Worry(Board board)
    {
        double worry = -15 * board.Balls - 60 * board.PowersTaken;
        foreach (ref readonly var block in board.Blocks.AsSpan())
        {
            if (!block.Counts) continue;
            double near = block.Row < 1 ? 1000 : 1 + 12.0 / (block.Row * block.Row);
            worry += (block.Life + 4) * (block.Locked ? 1.5 : 1) * near;
        }
        return worry;
    }
}
