/*
 * Builds the play command, checks its options, and hands the work to AllCores.ForEach: one item
 * for each level, or one for each seed in the classic game. An item plays its games through Match
 * and gives back a line to print, with a flag that says whether it passed. Numbers runs while the
 * command line is parsed, so the action only gets level numbers that could be read, and compares
 * them with the pack before a game starts.
 */
using System.CommandLine;
using System.CommandLine.Parsing;

namespace Zephra.Tools;

/// <summary>Plays levels automatically, and prints a line for each.</summary>
static class PlayCommand
{
    /// <summary>After this many turns, hardly any player would go on.</summary>
    const int Endless = 25;

    public static Command Create()
    {
        var pack = new Option<string>("--pack") { Description = "The pack that the levels are in.", DefaultValueFactory = _ => "main" };
        pack.AcceptOnlyFromAmong(LevelFolder.Names);
        var mode = new Option<string>("--mode")
        {
            Description = "What to play: levels, rounds of the golden cup, or the endless classic game.",
            DefaultValueFactory = _ => "levels",
        };
        mode.AcceptOnlyFromAmong("levels", "cup", "classic");
        var levels = new Option<int[]>("--levels")
        {
            Description = "The numbers of the levels, such as 1-120 or 7,19,60-69. By default all.", CustomParser = Numbers,
        };
        var tries = new Option<int>("--tries") { Description = "How often each level is played.", DefaultValueFactory = _ => 20 };
        var seed = new Option<int>("--seed")
        {
            Description = "The random seed. The same seed gives the same games.", DefaultValueFactory = _ => 1,
        };
        var beginner = new Option<bool>("--beginner")
        {
            Description = "Plays like a beginner, who tries fewer shots and aims less exactly.",
        };
        var command = new Command("play", "Plays levels on all cores. Fails if one hangs, throws or can't be cleared.")
        {
            mode, pack, levels, tries, seed, beginner,
        };
        command.SetAction(parsed =>
        {
            // Without a game, Average and Max in Run would throw, and PlayClassic would have no
            // lowest score.
            if (parsed.GetValue(tries) < 1) return Tool.Refuse("One try is the least.");
            // The classic game generates its own rows, so the pack and the level numbers aren't
            // looked at.
            if (parsed.GetValue(mode) == "classic")
                return PlayClassic(parsed.GetValue(tries), parsed.GetValue(seed), parsed.GetValue(beginner));
            string chosen = parsed.GetRequiredValue(pack);
            int[] all = [.. Enumerable.Range(1, new LevelFolder(chosen).Count)];
            int[] numbers = parsed.GetValue(levels) is { Length: > 0 } some ? some : all;
            // Except ignores duplicates, so 7,7 passes, while 0 or a number above the count is
            // refused.
            if (numbers.Except(all).Any()) return Tool.Refuse($"The pack {chosen} has levels 1 to {all.Length}.");
            return Run(chosen, numbers, parsed.GetValue(tries), parsed.GetValue(seed), parsed.GetValue(beginner),
                parsed.GetValue(mode) == "cup" ? GAME_MODE.GOLDENCUP : FastPlay.QuietMode);
        });
        return command;
    }

    static int[] Numbers(ArgumentResult parsed)
    {
        List<int> numbers = [];
        foreach (string part in parsed.Tokens[0].Value.Split(','))
        {
            string[] ends = part.Split('-');
            // A single number is both ends of its range: 7 gives first 7 and last 7. Three ends as
            // in 1-2-3, an empty part and a falling range as in 9-7 are errors.
            if (ends.Length > 2 || !int.TryParse(ends[0], out int first) || !int.TryParse(ends[^1], out int last) || last < first)
            {
                parsed.AddError($"\"{part}\" is neither a number nor a range of numbers.");
                return [];
            }
            // 60-69 adds 10 numbers from 60 on. Overlapping parts such as 5-8,7 leave the 7 in the
            // list twice.
            numbers.AddRange(Enumerable.Range(first, last - first + 1));
        }
        return [.. numbers];
    }

    static int Run(string pack, int[] levels, int tries, int seed, bool isBeginner, GAME_MODE mode) => AllCores.ForEach(levels, number =>
    {
        var level = new LevelFolder(pack).Read(number);
        // With seed 1 and 20 tries, each level gets the seeds 1 to 20. To repeat just the game
        // with seed 7, use seed 7 and one try.
        Match[] all = [.. Enumerable.Range(seed, tries).Select(seed => Match.Play(level, seed, isBeginner, mode))];
        int clears = all.Count(match => match.IsClear);
        string? fault = Array.Find(all, match => match.Fault != null)?.Fault;
        string line = $"{number,3}: {tries} tries, {clears,2} clears, "
            + $"{all.Average(match => match.Turns),4:0.0} turns, at most {all.Max(match => match.Turns)}, "
            + $"{all.Count(match => match.Turns > Endless)} endless, "
            + $"{all.Average(match => match.Stars):0.0} stars, "
            + $"{OfHundred(match => match.GivenUp):0.0} of 100 volleys given up after {Player.MaxVolleySeconds} s, "
            + $"{OfHundred(match => match.Idle):0.0} idle, "
            + $"{all.Average(match => match.Minutes):0.0} minutes, "
            + $"skill {all.Average(match => match.Skill):0.00}";
        // One cleared game is enough to pass, but a fault in any of the games fails the level.
        return (fault == null ? line : $"{line}, {fault}", clears > 0 && fault == null);

        // Relates the sum to the volleys of all games together, so long games weigh more: 3 of 200
        // volleys give 1.5.
        double OfHundred(Func<Match, int> volleys) => 100.0 * all.Sum(volleys) / all.Sum(match => match.Turns);
    });

    /// <summary>Prints a line for each game, and a summary.</summary>
    static int PlayClassic(int tries, int seed, bool isBeginner) => AllCores.ForEach([.. Enumerable.Range(seed, tries)], seed =>
    {
        var match = Match.PlayClassic(seed, isBeginner);
        string line = $"seed {seed}: score {match.Turns}, {match.Turns + 2} rows, {match.Minutes:0.0} minutes";
        return (match.Fault == null ? line : $"{line}, {match.Fault}", match.Fault == null);
    }, lines =>
    {
        // Reads the score back from the printed line: "seed 5: score 42, 44 rows" splits into
        // seed, 5:, score, 42. Changing the words before the score breaks this.
        int[] scores = [.. lines.Select(line => int.Parse(line.Split(' ', ',')[3])).Order()];
        // With 20 sorted scores, the quarters start at the indexes 5, 10 and 15. Integer division
        // keeps them in range even for one try.
        return $"{tries} tries: average score {scores.Average():0}, lowest {scores[0]}, one in four below {scores[tries / 4]}, "
            + $"half below {scores[tries / 2]}, one in four from {scores[tries * 3 / 4]}, highest {scores[^1]}";
    });
}
