using Zephra.Backends;
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>
/// Finds the services that the game talks to: its own, or those in the variable ZEPHRA_SERVICES. No other service on this machine is used:
/// it may belong to anybody. The game's own services start while the first picture is shown, and the game doesn't wait for them.
/// </summary>
static class LocalServices
{
    /// <summary>
    /// Starts the game's own services, unless others are set. Returns the address of the services, or null if there are none.
    /// </summary>
    public static async Task<Uri?> Start()
    {
        if (Environment.GetEnvironmentVariable("ZEPHRA_SERVICES") is { Length: > 0 } elsewhere)
        {
            if (Uri.TryCreate(elsewhere, UriKind.Absolute, out var address))
            {
                Server.HomeName = address.Authority.Replace(':', '_');
                return address;
            }
            Log.Error($"ZEPHRA_SERVICES is no address: {elsewhere}");
            return null;
        }
        await After.EndOfFrame();
        // Completes the task on another thread. The requests that wait for the address then continue one by one, instead of all in the same
        // frame.
        return await Task.Run(StartOwn).ConfigureAwait(false);
    }

    static async Task<Uri?> StartOwn()
    {
        try
        {
            return (await Backend.StartOwn(Path.Combine(Folders.Data, "services"))).Address;
        }
        catch (Exception e)
        {
            Log.Error("The game plays without its services", e);
            return null;
        }
    }
}
