using Process = System.Diagnostics.Process;
using ProcessStartInfo = System.Diagnostics.ProcessStartInfo;

namespace Zephra;

/// <summary>This one, for others that start it, and those of the operating system.</summary>
public static class Programs
{
    /// <summary>Also where a developer has started it through dotnet.</summary>
    public static string Own => Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet"
        ? Path.ChangeExtension(Environment.GetCommandLineArgs()[0], OperatingSystem.IsWindows() ? "exe" : null) : Environment.ProcessPath!;

    /// <summary>
    /// False where it fails, and a line in the log says why. The program has its whole path: another one of that name may lie beside the
    /// game.
    /// </summary>
    public static bool Run(string program, params string[] arguments)
    {
        using var process = Process.Start(new ProcessStartInfo(program, arguments)
        {
            RedirectStandardError = true, RedirectStandardOutput = true, CreateNoWindow = true,
        })!;
        string said = process.StandardError.ReadToEnd();
        process.WaitForExit();
        if (process.ExitCode != 0) Debugger.Info($"{program} {string.Join(' ', arguments)}: {said.Trim()}");
        return process.ExitCode == 0;
    }
}
