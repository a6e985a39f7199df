using System.Diagnostics;

namespace Zephra.Engine.Tests;

/// <summary>
/// Starts the test program a second time, as a process that is killed while it works. In that process, a module initialiser of the test
/// takes over before the test runner starts.
/// </summary>
static class Victim
{
    const string Variable = "ZEPHRA_VICTIM_OF_";

    /// <summary>The folder in which this test's killed process keeps its files. Null in every other process.</summary>
    public static string? FolderOf(string test) => Environment.GetEnvironmentVariable(Variable + test);

    public static Process Start(string test, string folder)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true };
        start.Environment[Variable + test] = folder;
        start.Environment["DOTNET_EnableDiagnostics"] = "0"; // a killed process couldn't delete the diagnostics socket
        return Process.Start(start)!;
    }

    /// <summary>
    /// Starts the process, waits until it has written this number of lines, and kills it this many seconds later. Returns its folder.
    /// </summary>
    public static string Kill(string test, int lines, double after)
    {
        string folder = Directory.CreateTempSubdirectory("zephra").FullName;
        using var victim = Start(test, folder);
        for (int i = 0; i < lines; i++) victim.StandardOutput.ReadLine();
        Thread.Sleep(TimeSpan.FromSeconds(after));
        victim.Kill();
        victim.WaitForExit();
        return folder;
    }
}
