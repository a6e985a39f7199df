using Process = System.Diagnostics.Process;
using ProcessStartInfo = System.Diagnostics.ProcessStartInfo;

namespace Zephra;

/// <summary>Opens web pages with the desktop's own command for it (xdg-open). Its exit code says whether it has found a browser.</summary>
public static class LinuxBrowser
{
    /// <summary>How long to wait for the exit code. A command that runs longer has become the browser itself.</summary>
    const double StartTimeoutSeconds = 10;

    public static void Show(string address) => ShowOrSay(address).Forget();

    static async Task ShowOrSay(string address)
    {
        if (await TryOpen(address)) return;
        Debugger.Warning($"{address} can't be shown");
        App.BrowseFailed(address);
    }

    static async Task<bool> TryOpen(string address)
    {
        var start = new ProcessStartInfo("/usr/bin/env", ["xdg-open", address]);
        start.Environment.Remove("LD_PRELOAD"); // a launcher may have the game load libraries that a browser can't use
        using var opener = Process.Start(start)!;
        var end = opener.WaitForExitAsync();
        return await Task.WhenAny(end, Task.Delay(TimeSpan.FromSeconds(StartTimeoutSeconds))) != end || opener.ExitCode == 0;
    }
}
