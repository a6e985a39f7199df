namespace Zephra;

/// <summary>
/// What a run plays: levels such as "1-3,7", each so many times, with so many times its balls. A random one takes some of them, shuffled.
/// Without a sheet's name nothing is written. The extra parameter is free for experiments.
/// </summary>
public sealed record SolverSetting(string sheetName, string levels, bool randomMode = false, int randomModeCount = 0,
    bool advanceAfterWinning = false, int playCount = 1, float allowedMoveMultiplier = 1, string extraParameter = "")
{
    /// <summary>By their numbers, from 1. "7-" goes to the last level, "-5" begins with the first; what is no number is left out.</summary>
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
