namespace Zephra;

/// <summary>
/// The settings for a run of the solver: levels such as "1-3,7", how often each is played, and the factor for its number of balls. In
/// random mode, the solver plays `randomModeCount` of these levels in random order. With `advanceAfterWinning`, a level isn't played again
/// after a win. The results are only written into a sheet if its name is given. `extraParameter` is free for experiments.
/// </summary>
public sealed record SolverSetting(string sheetName, string levels, bool randomMode = false, int randomModeCount = 0,
    bool advanceAfterWinning = false, int playCount = 1, float allowedMoveMultiplier = 1, string extraParameter = "")
{
    /// <summary>
    /// Returns the numbers of the levels, from 1. "7-" means up to the last level, "-5" from the first one on. Anything that isn't a number
    /// is left out.
    /// </summary>
    public int[] CreateLevels(int last)
    {
        var numbers = levels.Split(',').SelectMany(part =>
        {
            if (part.Split('-') is not [var from, var to, ..]) return int.TryParse(part, out int one) ? [one] : [];
            int start = int.TryParse(from, out int first) ? first : 1, end = int.TryParse(to, out int given) ? given : last;
            return Enumerable.Range(start, Math.Max(0, Math.Min(end, last) - start + 1));
        }).Where(number => number >= 1 && number <= last).ToArray();
        if (!randomMode) return numbers;
        Random.Shared.Shuffle(numbers);
        return [.. numbers.Take(randomModeCount)];
    }
}
