/*
 * Builds the levels command with two subcommands, sketch and table, that share their arguments.
 * Make does the common part: it reads and parses the pack's drawings, picks the wanted numbers and
 * hands each sketch to Tune or Row, which give back a line and whether it went well. Table plays
 * the level files that sketch writes, so sketch has to run first.
 */
using System.CommandLine;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>Makes levels from sketches, and measures how hard they are.</summary>
static class LevelsCommand
{
    public static Command Create()
    {
        var pack = new Argument<string>("pack") { Description = "The pack, such as main." };
        pack.AcceptOnlyFromAmong(LevelFolder.Names);
        var numbers = new Argument<int[]>("numbers")
        {
            Description = "The numbers of the levels. Without any, all of the pack.", Arity = ArgumentArity.ZeroOrMore,
        };

        Command Make(string name, string description, Func<string, Sketch, (string Line, bool IsGood)> work)
        {
            var command = new Command(name, description) { pack, numbers };
            command.SetAction(parsed =>
            {
                var (chosen, wanted) = (parsed.GetRequiredValue(pack), parsed.GetValue(numbers) ?? []);
                string file = $"levels/drawings/{chosen}.txt";
                if (Resources.Text(file) is not { } drawings) return Tool.Refuse($"There is no {file}.");
                Sketch[] drawn;
                try
                {
                    // Spread into an array inside the try, so that a FormatException comes up here
                    // even if the sketches are read lazily.
                    drawn = [.. Sketch.ReadAll(drawings)];
                }
                catch (FormatException e)
                {
                    return Tool.Refuse(e.Message);
                }
                // Wanting 3 and 99 from drawings 1 to 50 refuses the whole run and names 99.
                if (wanted.Except(drawn.Select(sketch => sketch.Number)).ToArray() is [var missing, ..])
                    return Tool.Refuse($"{file} has no level {missing}.");
                // Keeps the order of the drawings; a number given twice is done once.
                if (wanted.Length > 0) drawn = [.. drawn.Where(sketch => wanted.Contains(sketch.Number))];
                return AllCores.ForEach(drawn, sketch => work(chosen, sketch));
            });
            return command;
        }
        return new("levels", "For making levels.")
        {
            Make("sketch", "Finds fitting lives and star scores for drawings, and writes the level files.", Tune),
            Make("table", "Plays each level a hundred times for the table of all levels.", Row),
        };
    }

    /// <summary>
    /// Tunes the level of a sketch, and writes it if it has no faults. With a faulty level, the build would fail, even that of these tools.
    /// </summary>
    static (string Line, bool IsGood) Tune(string pack, Sketch sketch)
    {
        string title = $"{sketch.Number} {sketch.Name}", found = Tuner.Tune(sketch, step => Console.Error.WriteLine($"{title}: {step}"));
        // Checked after tuning, as the tuned level is what gets written. Only the first fault is
        // told, and the old file stays.
        if (LevelRules.Faults(sketch.Level).FirstOrDefault() is { } fault) return ($"{title}: {fault.Text}", false);
        new LevelFolder(pack).Write(sketch.Number, sketch.Level);
        return ($"{title}: {found}", true);
    }

    static (string Line, bool IsGood) Row(string pack, Sketch sketch)
    {
        // Reads the written file, not the sketch's own level, so the table shows what is in the
        // pack.
        var level = new LevelFolder(pack).Read(sketch.Number);
        // Plays with other random seeds than those with which the level was tuned.
        var verdict = Verdict.Of(level, 100, sketch.IsEasy, firstSeed: 1001);
        // The line's columns are parted by bars, so bars within the text are escaped.
        string blocks = Sketch.Specials(level).Replace("|", "\\|");
        return ($"{sketch.Number}|{sketch.Name}|{blocks}|{level.ballCount}|{verdict.Turns:0}|{verdict.Clears * 100:0}", true);
    }
}
