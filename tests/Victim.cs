using System.Diagnostics;

namespace Zephra.Engine.Tests;

/// <summary>
/// This same program once more, to be killed at work. A test's module initialiser takes it over there, before the test runner starts.
/// </summary>
static class Victim
{
    const string Variable = "ZEPHRA_VICTIM_OF_";

    /// <summary>Where a test's victim keeps its files; null in every other program.</summary>
    public static string? FolderOf(string test) => Environment.GetEnvironmentVariable(Variable + test);

    public static Process Start(string test, string folder)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true };
        start.Environment[Variable + test] = folder;
        start.Environment["DOTNET_EnableDiagnostics"] = "0"; // who is killed couldn't clear its sockets away
        return Process.Start(start)!;
    }

    /// <summary>Lets one live until it has written so many lines, and so many seconds longer. Returns the folder that it leaves.</summary>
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
