using System.Diagnostics;
using System.Globalization;

namespace Zephra.Tools;

/// <summary>The game that is killed: a process of its own.</summary>
sealed class KilledGame : IDisposable
{
    /// <summary>After this time the process counts as hanging.</summary>
    static readonly TimeSpan timeout = TimeSpan.FromMinutes(10);

    const int LinesKept = 12;

    readonly Process process;
    readonly System.Threading.Timer end;
    readonly Queue<string> errors = [];

    public KilledGame(string folder, DateTime now, string last, string next)
    {
        string program = Path.ChangeExtension(typeof(KilledGame).Assembly.Location, OperatingSystem.IsWindows() ? ".exe" : null);
        var start = new ProcessStartInfo(program) { RedirectStandardOutput = true, RedirectStandardError = true };
        string time = now.ToString("O", CultureInfo.InvariantCulture);
        foreach (string argument in (string[])["soak", SoakCommand.Victim, folder, time, last, next])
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

    /// <summary>Reads the process's output until a line begins with this text. Returns null if the process has ended before.</summary>
    public string? Hear(string what)
    {
        while (process.StandardOutput.ReadLine() is { } line)
            if (line.StartsWith(what)) return line[what.Length..];
        process.WaitForExit();
        return null;
    }

    /// <summary>The last lines of the process's errors.</summary>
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
