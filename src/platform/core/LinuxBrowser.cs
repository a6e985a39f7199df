using Process = System.Diagnostics.Process;
using ProcessStartInfo = System.Diagnostics.ProcessStartInfo;

namespace Zephra;

/// <summary>Shows pages through the desktop's opener. Whether it has found a browser it says only when it ends.</summary>
public static class LinuxBrowser
{
    /// <summary>In real seconds. What runs longer is the browser itself.</summary>
    const double Patience = 10;

    public static void Show(string address) => ShowOrSay(address).Forget();

    static async Task ShowOrSay(string address)
    {
        if (await Opens(address)) return;
        Debugger.Warning($"{address} can't be shown");
        App.BrowseFailed(address);
    }

    static async Task<bool> Opens(string address)
    {
        var start = new ProcessStartInfo("/usr/bin/env", ["xdg-open", address]);
        start.Environment.Remove("LD_PRELOAD"); // what a launcher puts into the game is nothing for a browser
        using var opener = Process.Start(start)!;
        var end = opener.WaitForExitAsync();
        return await Task.WhenAny(end, Task.Delay(TimeSpan.FromSeconds(Patience))) != end || opener.ExitCode == 0;
    }
}
