namespace Zephra;

/// <summary>
/// Chooses the levels for a season's rounds. The season's start is the random seed, so that all players get the same levels without a
/// request to the services.
/// </summary>
public static class GoldenCupLevelData
{
    /// <summary>The number of times that the pattern of difficulties is repeated. After that, the same levels come again.</summary>
    const int patternMultiplier = 10;

    const int Difficulties = 5;

    /// <summary>The levels for a part of a season. A part has as many rounds as the repeated pattern of difficulties.</summary>
    sealed record Rounds(int Seed, int Part, int[] Levels);

    static readonly Kept<Rounds> current = new("GoldenCupRounds", new(0, 0, []));

    static int[] Pattern => VarlunManager.Instance.GetData<DifficultyPattern>()[0].Difficulty;

    /// <summary>Returns the level for a round. Rounds count from 0.</summary>
    public static LevelData GetCurrentLevelData(int seed, int round)
    {
        int size = Pattern.Length * patternMultiplier;
        return Root.Data.pack[GetLevelList(seed, round / size, size)[round % size] - 1];
    }

    /// <summary>
    /// Returns the levels for a part of a season. They stay the same until the season's end, unless a new version of the game has another
    /// pattern or lacks one of the levels.
    /// </summary>
    static int[] GetLevelList(int seed, int part, int size)
    {
        int levels = Root.Data.pack.levelRecords.Count;
        var known = current.Value;
        if (known.Seed == seed && known.Part == part && known.Levels.Length == size
            && Array.TrueForAll(known.Levels, level => level >= 1 && level <= levels)) return known.Levels;
        int[] list = GenerateLevelList(seed, Pattern, VarlunManager.Instance.GetData<LevelDifficultyindex>());
        current.Value = new(seed, part, list);
        return list;
    }

    /// <summary>
    /// Returns the numbers of the levels for the pattern of difficulties, repeated ten times. The levels of one difficulty take turns, in a
    /// shuffled order.
    /// </summary>
    public static int[] GenerateLevelList(int seed, int[] pattern, IEnumerable<LevelDifficultyindex> levels)
    {
        var queues = new Queue<int>[Difficulties + 1];
        foreach (var group in levels.Where(level => level.DifficultyIndex > 0)
            .GroupBy(level => level.DifficultyIndex, level => level.Levelindex))
        {
            var order = group.ToArray();
            Shuffle(order, seed);
            queues[group.Key] = new(order);
        }
        return [.. Enumerable.Repeat(pattern, patternMultiplier).SelectMany(difficulties => difficulties).Select(difficulty =>
        {
            int level = queues[difficulty].Dequeue();
            queues[difficulty].Enqueue(level);
            return level;
        })];
    }

    /// <summary>Shuffles a list. The same seed always gives the same order.</summary>
    public static void Shuffle<T>(IList<T> list, int seed)
    {
        var random = new SeededRandom(seed);
        for (int left = list.Count; left > 1;)
        {
            int place = random.Next(left--);
            (list[place], list[left]) = (list[left], list[place]);
        }
    }
}
