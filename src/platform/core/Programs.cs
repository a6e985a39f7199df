using Process = System.Diagnostics.Process;
using ProcessStartInfo = System.Diagnostics.ProcessStartInfo;

namespace Zephra;

/// <summary>Starts other programs, and knows the path of this one.</summary>
public static class Programs
{
    /// <summary>The path of the game's program, even if a developer has started it with the dotnet command.</summary>
    public static string Own => Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet"
        ? Path.ChangeExtension(Environment.GetCommandLineArgs()[0], OperatingSystem.IsWindows() ? "exe" : null) : Environment.ProcessPath!;

    /// <summary>
    /// Runs a program and waits for its end. If the program reports a failure, logs its error output. `program` must be a full path: a bare
    /// name would first be looked for beside the game.
    /// </summary>
    public static void Run(string program, params string[] arguments)
    {
        using var process = Process.Start(new ProcessStartInfo(program, arguments)
        {
            RedirectStandardError = true, RedirectStandardOutput = true, CreateNoWindow = true,
        })!;
        process.BeginOutputReadLine(); // a program that nobody reads stops when its output is full
        string said = process.StandardError.ReadToEnd();
        process.WaitForExit();
        if (process.ExitCode != 0) Debugger.Info($"{program} {string.Join(' ', arguments)}: {said.Trim()}");
    }
}
