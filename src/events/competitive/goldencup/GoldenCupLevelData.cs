namespace Zephra;

/// <summary>
/// Which levels the rounds of a season are played on. All players get the same ones without asking anybody: the season's start is the seed.
/// </summary>
public static class GoldenCupLevelData
{
    /// <summary>How often the pattern of difficulties is gone through before the levels come again.</summary>
    const int patternMultiplier = 10;

    const int Difficulties = 5;

    /// <summary>The levels of some rounds of a season.</summary>
    sealed record Rounds(int Seed, int Part, int[] Levels);

    static readonly Kept<Rounds> current = new("GoldenCupRounds", new(0, 0, []));

    static int[] Pattern => VarlunManager.Instance.GetData<DifficultyPattern>()[0].Difficulty;

    /// <summary>The level of a round, from 0.</summary>
    public static LevelData GetCurrentLevelData(int seed, int round)
    {
        int size = Pattern.Length * patternMultiplier;
        return Root.Data.pack[GetLevelList(seed, round / size, size)[round % size] - 1];
    }

    /// <summary>It stays the same for a season, unless a new version of the game can't go on with it.</summary>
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

    /// <summary>The levels of each difficulty take turns, in an order of their own.</summary>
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

    /// <summary>The same way for everybody who has the seed.</summary>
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
