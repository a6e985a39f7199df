using System.CommandLine;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>Prints a line for each figure: name, value, unit.</summary>
static class BenchmarkCommand
{
    public static Command Create()
    {
        var command = new Command("benchmark", "Measures what players feel, one figure per line. Run it with -c Release.");
        command.SetAction(_ => Run());
        return command;
    }

    static int Run()
    {
        Sprites.Immediate = false; // as in the game's window, drawing doesn't wait for new sprites
        // The first two rounds only let the runtime compile and optimise the code. The last one counts.
        foreach (var output in (TextWriter[])[TextWriter.Null, TextWriter.Null, Console.Out])
        {
            PhysicsBenchmark.Run(output);
            MapBenchmark.Run(output);
            ShopBenchmark.Run(output);
            SyncBenchmark.Run(output);
            PlayBenchmark.Run(output);
        }
        StartBenchmark.Run(Console.Out);
        return 0;
    }
}
