using System.Diagnostics;

namespace Zephra.Engine.Tests;

/// This same program once more, to be killed at work. A module initialiser takes it over there, before the test runner starts.
static class Victim
{
    const string FolderVariable = "ZEPHRA_TEST_VICTIM";

    /// Where it keeps its files; null in the program that runs the tests.
    public static string? Folder => Environment.GetEnvironmentVariable(FolderVariable);

    public static Process Start(string folder)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true };
        start.Environment[FolderVariable] = folder;
        start.Environment["DOTNET_EnableDiagnostics"] = "0"; // who is killed couldn't clear its sockets away
        return Process.Start(start)!;
    }
}
