using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Zephra.Tools;

/// <summary>
/// Starts a published build as a player would, and reads the times that it prints. Needs a display, for which Xvfb will do.
/// </summary>
static class StartBenchmark
{
    const int Starts = 3, Sessions = 3;

    public static void Run(TextWriter output)
    {
        bool hasDisplay = !OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is not (null or "")
            || Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is not (null or "");
        if (!hasDisplay && !File.Exists("/usr/bin/xvfb-run"))
        {
            output.WriteLine("start-to-first-frame - (no display)");
            return;
        }
        var folder = Directory.CreateTempSubdirectory("zephra");
        try
        {
            Call("dotnet", "publish", "desktop", "-r", RuntimeInformation.RuntimeIdentifier, "-v", "q", "-p:Measures=true",
                "-o", folder.FullName);
            var program = Path.Combine(folder.FullName, OperatingSystem.IsWindows() ? "Zephra.exe" : "Zephra");
            string[] Start(string what) => hasDisplay ? Call(program, what) : Call("xvfb-run", "-a", program, what);
            // The first start also caches pictures for later ones. The best start shows what the game can do.
            var figures = Enumerable.Range(0, Starts).SelectMany(_ => Start("--time"))
                .Concat(Enumerable.Range(0, Sessions).SelectMany(_ => Start("--session")))
                .Concat(Start("--levels")).Concat(Start("--cards"))
                .Select(line => line.Split(' ')).Where(parts => parts.Length == 3 && double.TryParse(parts[1], out _))
                .GroupBy(parts => parts[0]);
            foreach (var figure in figures)
                output.WriteLine($"{figure.Key} {figure.Min(parts => double.Parse(parts[1]))} {figure.First()[2]}");
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    static string[] Call(string program, params string[] arguments)
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true };
        // Software rendering would work on the thread that is measured, so Mesa's driver draws nothing. Other drivers ignore this variable.
        if (arguments.Contains("--session")) start.Environment["GALLIUM_NOOP"] = "1";
        // Software rendering takes time for each pixel, so the figures show when pixels are drawn needlessly.
        if (arguments.Contains("--cards")) start.Environment["LIBGL_ALWAYS_SOFTWARE"] = "1";
        using var process = Process.Start(start)!;
        process.ErrorDataReceived += (_, _) => { };
        process.BeginErrorReadLine();
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return output.Split('\n');
    }
}
