using System.Diagnostics;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>Runs the services as a program of their own, with new data.</summary>
sealed class LoneServices : IDisposable
{
    readonly Process process;

    LoneServices(Process process, Uri address) => (this.process, Address) = (process, address);

    public Uri Address { get; }

    /// <summary>The services' peak memory and processor time, as text.</summary>
    public string Needs
    {
        get
        {
            process.Refresh();
            return $"{process.PeakWorkingSet64 >> 20} MB, {process.TotalProcessorTime.TotalSeconds:0} s of one core";
        }
    }

    public static async Task<LoneServices> Start()
    {
        string program = Path.Combine(AppContext.BaseDirectory, "Zephra.Backends" + (OperatingSystem.IsWindows() ? ".exe" : ""));
        var process = Process.Start(new ProcessStartInfo(program, ["--port", "0", "--data", Path.Combine(Folders.Data, "services")])
        {
            RedirectStandardOutput = true,
        })!;
        // The first line is like this: "Zephra's services are at http://127.0.0.1:41234, with ..."
        string? greeting = await process.StandardOutput.ReadLineAsync();
        if (greeting?.Split(' ').FirstOrDefault(word => word.StartsWith("http")) is not { } address)
            throw new IOException("The services don't start.");
        _ = process.StandardOutput.ReadToEndAsync();
        return new(process, new(address.TrimEnd(',')));
    }

    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
    }
}
