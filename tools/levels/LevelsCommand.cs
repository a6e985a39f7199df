using System.CommandLine;
using Zephra.Engine;

namespace Zephra.Tools.Levels;

/// Makes levels from drawings, and tells what a simulated player makes of them.
static class LevelsCommand
{
    const string Drawings = "levels/drawings";

    public static Command Create()
    {
        var pack = new Argument<string>("pack") { Description = "Which levels, such as main." };
        pack.AcceptOnlyFromAmong([.. Resources.In(Drawings).Select(file => Path.GetFileNameWithoutExtension(file))]);
        var numbers = new Argument<int[]>("numbers") { Description = "None means all.", Arity = ArgumentArity.ZeroOrMore };

        Command Make(string name, string description, Action<string, IEnumerable<Sketch>> run)
        {
            var command = new Command(name, description) { pack, numbers };
            command.SetAction(parsed =>
            {
                string chosen = parsed.GetRequiredValue(pack);
                run(chosen, Drawn(chosen, parsed.GetValue(numbers) ?? []));
            });
            return command;
        }
        return new("levels", "For making levels.")
        {
            Make("sketch", "Finds fitting lives and star scores for drawings, and writes the level files.", Sketch),
            Make("play", "Plays each level a hundred times and prints a table.", Play),
        };
    }

    static IEnumerable<Sketch> Drawn(string pack, int[] numbers) => Levels.Sketch.ReadAll(Resources.Text($"{Drawings}/{pack}.txt")!)
        .Where(sketch => numbers.Length == 0 || numbers.Contains(sketch.Number));

    static string FileOf(string pack, Sketch sketch) => $"levels/{pack}/{sketch.Number}.txt";

    static void Sketch(string pack, IEnumerable<Sketch> drawn)
    {
        foreach (var sketch in drawn)
        {
            Tuner.Tune(sketch);
            File.WriteAllText(Path.Join(Resources.Root, FileOf(pack, sketch)), LevelText.Write(sketch.Level));
            Console.WriteLine($"{sketch.Number} {sketch.Name}");
        }
    }

    static void Play(string pack, IEnumerable<Sketch> drawn)
    {
        Console.WriteLine("level|idea|blocks|balls|volleys|wins|minutes|best aim against a middling one\n-|-|-|-|-|-|-|-");
        foreach (var sketch in drawn)
        {
            var level = LevelText.Read(Resources.Text(FileOf(pack, sketch))!);
            // Other games than those the level was made with.
            var verdict = Verdict.Of(level, 100, sketch.Easy, firstSeed: 1001);
            Console.Write($"{sketch.Number}|{sketch.Name}|{Levels.Sketch.Specials(level).Replace("|", "\\|")}|{level.ballCount}|");
            Console.WriteLine($"{verdict.Volleys:F0}|{verdict.Clears * 100:F0}|{verdict.Minutes:F1}|{verdict.Clever:F1}");
        }
    }
}
