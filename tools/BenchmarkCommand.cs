/*
 * Builds the "benchmark" command, whose action runs the benchmarks one after the other in this
 * process. They write to the same console, so the figures come in the order of the calls.
 */
using System.CommandLine;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>Prints one line a figure: name, value, unit.</summary>
static class BenchmarkCommand
{
    public static Command Create()
    {
        var command = new Command("benchmark", "Measures what the players feel; run it with -c Release.");
        command.SetAction(_ => Run());
        return command;
    }

    static int Run()
    {
        Sprites.Immediate = false; // as in a window
        PhysicsBenchmark.Run(Console.Out);
        TableBenchmark.Run(Console.Out);
        MapBenchmark.Run(Console.Out);
        LobbyBenchmark.Run(Console.Out);
        ShopBenchmark.Run(Console.Out);
        PassBenchmark.Run(Console.Out);
        ListBenchmark.Run(Console.Out);
        SyncBenchmark.Run(Console.Out);
        PlayBenchmark.Run(Console.Out);
        LevelEndBenchmark.Run(Console.Out);
        StartBenchmark.Run(Console.Out);
        // The figures are printed but not judged, so a slow result doesn't change the exit code.
        return 0;
    }
}
