/*
 * Estimates how many daily missions can be done at each level of the main pack. For each mission,
 * Print counts the matching blocks in all levels, sums them over the levels of one day and
 * compares the sum with the mission's counts. It prints a line for each mission and then the
 * average over the levels.
 */
using System.CommandLine;

namespace Zephra.Tools.Levels;

/// <summary>Checks whether the levels contain enough of the blocks that the daily missions ask for.</summary>
static class MissionsCommand
{
    /// <summary>The number of levels that a player clears on a good day.</summary>
    const int Day = 5;

    public static Command Create()
    {
        var from = new Option<int>("--from") { Description = "The first level.", DefaultValueFactory = _ => Opening.Missions.Level };
        var to = new Option<int>("--to") { Description = "The last level.", DefaultValueFactory = _ => 110 };
        var command = new Command("missions",
            $"Tells how many of the missions that can be drawn at these levels can be done within {Day} levels, and where their blocks are.")
        {
            from, to,
        };
        command.SetAction(parsed => Print(parsed.GetValue(from), parsed.GetValue(to)));
        return command;
    }

    static int Print(int from, int to)
    {
        var folder = new LevelFolder("main");
        if (from < 1 || to < from || to > folder.Count) return CommandLine.Refuse($"There are levels 1 to {folder.Count}.");
        // Reads the whole pack, as a day that starts near the last asked level reaches beyond it.
        LevelData[] levels = [.. Enumerable.Range(1, folder.Count).Select(folder.Read)];
        var missions = LevelPacker.Table<MissionInfo>("missions");
        var all = new List<double>[to - from + 1];
        for (int i = 0; i < all.Length; i++) all[i] = [];
        foreach (var mission in missions)
        {
            // Index 0 is level 1, hence the level - 1 below.
            int[] blocks = [.. levels.Select(level => level.tiles.Count(tile => MissionPopup.IsCounted(tile, mission.category)))];
            int[] drawnAt = [.. Enumerable.Range(from, to - from + 1).Where(level => mission.startlevel[0] <= level)];
            // A mission that starts after the range has no shares, and Average throws on an empty
            // sequence.
            if (drawnAt.Length == 0) continue;
            // The day at level 10 covers levels 10 to 14. If they hold 30 blocks and the counts
            // are 20 and 40, the share is 0.5. At the end of the pack, fewer levels are summed.
            double[] shares = [.. drawnAt.Select(level =>
                mission.count.Average(count => blocks.Skip(level - 1).Take(Day).Sum() >= count ? 1.0 : 0))];
            foreach (var (level, share) in drawnAt.Zip(shares)) all[level - from].Add(share);
            string where = mission.category == "block" ? "everywhere" : string.Join(", ", Enumerable.Range(from, to - from + 1)
                .Where(level => blocks[level - 1] > 0).Select(level => $"{level} ({blocks[level - 1]})"));
            Console.WriteLine($"{shares.Average(),4:P0}  {string.Format(mission.desc, string.Join("/", mission.count))}: {where}");
        }
        // On any day, all missions are equally likely.
        Console.WriteLine($"{all.Average(static shares => shares.Average()),4:P0}  of all");
        return 0;
    }
}
