using Zephra.Backends;
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>
/// Brings the services that the game talks to: its own, or those that ZEPHRA_SERVICES names. Whatever else answers on this machine may
/// belong to anybody, and hears nothing of the player. They start beside the first picture, and the game doesn't wait for them.
/// </summary>
static class LocalServices
{
    /// <summary>Null where there are none.</summary>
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
        // It ends on the other thread: those who wait for it go on one by one, and not all in the same frame.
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
