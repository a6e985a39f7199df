using System.Diagnostics;

namespace Zephra.Tools;

/// <summary>
/// Runs work on all cores. A process can only play one game at a time, so the program starts itself once for each core, with the same
/// arguments. Each process does its share of the items, and prints a line for each.
/// </summary>
static class AllCores
{
    /// <summary>The environment variable that tells a process which share it has, such as "3/8".</summary>
    const string Part = "ZEPHRA_PART";

    static readonly TimeSpan itemTimeout = TimeSpan.FromMinutes(20);

    /// <summary>
    /// Does the work for each item, and prints its line. Returns the exit code: 0 if every item was good. The function sumUp makes a last
    /// line from all others.
    /// </summary>
    public static int ForEach<T>(IReadOnlyList<T> items, Func<T, (string Line, bool IsGood)> work, Func<string[], string>? sumUp = null)
    {
        int processCount = Math.Min(Environment.ProcessorCount, items.Count);
        if (Environment.GetEnvironmentVariable(Part)?.Split('/') is [var part, var of])
            return Work(items.Where((_, i) => $"{i % int.Parse(of)}" == part), work, Console.WriteLine);
        List<string> lines = [];
        int exitCode = processCount <= 1 ? Work(items, work, Print) : Share(items.Count, processCount, Print);
        if (sumUp != null && lines.Count == items.Count) Console.WriteLine(sumUp([.. lines]));
        return exitCode;

        void Print(string line)
        {
            Console.WriteLine(line);
            lines.Add(line);
        }
    }

    static int Work<T>(IEnumerable<T> items, Func<T, (string Line, bool IsGood)> work, Action<string> print)
    {
        bool isAllGood = true;
        foreach (var item in items)
        {
            var (line, isGood) = work(item);
            print(line);
            isAllGood &= isGood;
        }
        return isAllGood ? 0 : 1;
    }

    /// <summary>Starts the processes, and prints their lines in the order of the items.</summary>
    static int Share(int itemCount, int processCount, Action<string> print)
    {
        Process[] processes = [.. Enumerable.Range(0, processCount).Select(i => Start($"{i}/{processCount}"))];
        try
        {
            for (int i = 0; i < itemCount; i++)
            {
                var line = processes[i % processCount].StandardOutput.ReadLineAsync();
                if (!line.Wait(itemTimeout) || line.Result == null)
                {
                    Console.Error.WriteLine($"Item {i + 1} of {itemCount} {(line.IsCompleted ? "broke off" : "doesn't end")}.");
                    return 1;
                }
                print(line.Result);
            }
            foreach (var process in processes) process.WaitForExit();
            return processes.Max(process => process.ExitCode);
        }
        finally
        {
            foreach (var process in processes) process.Kill();
        }
    }

    static Process Start(string part)
    {
        string[] own = Environment.GetCommandLineArgs();
        // If the program was started as "dotnet Zephra.Tools.dll", the process is dotnet, and the DLL its first argument.
        bool isHosted = Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet";
        var start = new ProcessStartInfo(Environment.ProcessPath!, isHosted ? own : own[1..]) { RedirectStandardOutput = true };
        start.Environment[Part] = part;
        return Process.Start(start)!;
    }
}
