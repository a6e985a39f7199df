using System.Diagnostics;

namespace Zephra.Tools;

/// <summary>The game that is killed: a process of its own.</summary>
sealed class KilledGame : IDisposable
{
    /// <summary>The time limit for a process. After it, the process counts as hanging and is killed.</summary>
    static readonly TimeSpan timeout = TimeSpan.FromMinutes(10);

    const int LinesKept = 12;

    readonly Process process;
    readonly System.Threading.Timer end;
    readonly Queue<string> errors = [];

    public KilledGame(string folder, DateTime now, string last, string next)
    {
        string program = Path.ChangeExtension(typeof(KilledGame).Assembly.Location, OperatingSystem.IsWindows() ? ".exe" : null);
        var start = new ProcessStartInfo(program) { RedirectStandardOutput = true, RedirectStandardError = true };
        foreach (string argument in (string[])["soak", SoakCommand.Victim, folder, $"{now:O}", last, next])
            start.ArgumentList.Add(argument);
        start.Environment["DOTNET_EnableDiagnostics"] = "0"; // a killed process couldn't delete the diagnostics socket
        process = Process.Start(start)!;
        process.ErrorDataReceived += (_, error) =>
        {
            if (error.Data is not { } line || line.StartsWith("Info")) return;
            lock (errors)
            {
                errors.Enqueue(line);
                if (errors.Count > LinesKept) errors.Dequeue();
            }
        };
        process.BeginErrorReadLine();
        end = new(_ => process.Kill(), null, timeout, Timeout.InfiniteTimeSpan);
    }

    /// <summary>
    /// Reads the process's output up to a line that begins with the given text, and returns the rest of the line. Returns null if the
    /// process ends before.
    /// </summary>
    public string? Hear(string what)
    {
        while (process.StandardOutput.ReadLine() is { } line)
            if (line.StartsWith(what)) return line[what.Length..];
        process.WaitForExit();
        return null;
    }

    /// <summary>The last lines of the process's error output.</summary>
    public string Errors
    {
        get
        {
            lock (errors) return string.Join('\n', errors);
        }
    }

    public void Dispose()
    {
        end.Dispose();
        process.Kill();
        process.WaitForExit();
        process.Dispose();
    }
}
