using Zephra.Backends;
using Zephra.Engine;

namespace Zephra.Desktop;

/// Brings the services that the game talks to: those that ZEPHRA_SERVICES names, those of another game on this machine, or the game's own.
/// They start beside the first picture, and the game doesn't wait for them.
static class LocalServices
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(1);

    /// Null where there are none.
    public static async Task<Uri?> Start()
    {
        if (Environment.GetEnvironmentVariable("ZEPHRA_SERVICES") is { Length: > 0 } elsewhere)
        {
            if (Uri.TryCreate(elsewhere, UriKind.Absolute, out var address)) return address;
            Log.Error($"ZEPHRA_SERVICES is no address: {elsewhere}");
            return null;
        }
        await After.EndOfFrame();
        return await Task.Run(StartOrFind);
    }

    static async Task<Uri?> StartOrFind()
    {
        var usual = new Uri($"http://127.0.0.1:{Backend.UsualPort}");
        string folder = Path.Combine(Folders.Data, "services");
        try
        {
            return (await Backend.Start(folder)).Address;
        }
        catch (IOException)
        {
            // Another game has the port, or quite another program.
            return await IsHome(usual) ? usual : (await Backend.Start(folder, port: 0)).Address;
        }
        catch (Exception e)
        {
            Log.Error("The game plays without its services", e);
            return null;
        }
    }

    static async Task<bool> IsHome(Uri address)
    {
        using var client = new HttpClient { Timeout = patience };
        try
        {
            return await client.GetStringAsync(address) == Backend.Greeting;
        }
        catch (Exception e) when (e is HttpRequestException or TaskCanceledException)
        {
            return false;
        }
    }
}
