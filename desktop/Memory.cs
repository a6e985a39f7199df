using System.Runtime.InteropServices;
using QarthModule.SceneBase;
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>Gives back what the game no longer needs. What .NET and the C library keep for later came to more than all the rest.</summary>
static class Memory
{
    /// <summary>
    /// Pieces of this size go back to the system as soon as they're free. Left to itself glibc raises that limit to the largest piece it
    /// has seen, and textures that come and go leave holes that nothing fits into.
    /// </summary>
    const int Threshold = -3, Large = 32 * 1024;

    /// <summary>Half of what the collector waits for by itself.</summary>
    const long New = 1024 * 1024;

    static bool isGlibc = OperatingSystem.IsLinux(), isDue;

    /// <summary>The collector's last run that was noticed, and how much had been allocated by then.</summary>
    static (int Count, long Allocated) lastRun;

    public static void KeepSmall()
    {
        Ask(static () => mallopt(Threshold, Large));
        GameSceneEvent.OnWillEnter += AfterLoading;
        GameSceneEvent.OnDidLeave += static () =>
        {
            Sprites.Turn();
            isDue = true;
        };
    }

    /// <summary>Loading is no page, but leaves more behind than any.</summary>
    static void AfterLoading()
    {
        GameSceneEvent.OnWillEnter -= AfterLoading;
        isDue = true;
    }

    /// <summary>
    /// Everything after a page has gone, else what is new. The main thread is about to wait for the screen: what takes all that time on
    /// another one holds up no frame. Left to itself the collector would stop the game in the middle of its work.
    /// </summary>
    public static void Collect()
    {
        if (isDue) CollectAll();
        else if (IsMuchNew()) Task.Run(static () => GC.Collect(0));
    }

    static bool IsMuchNew()
    {
        long allocated = GC.GetTotalAllocatedBytes();
        int count = GC.CollectionCount(0);
        if (count != lastRun.Count) lastRun = (count, allocated);
        return allocated - lastRun.Allocated > New;
    }

    static void CollectAll()
    {
        isDue = false;
        Task.Run(static () =>
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            Ask(static () => malloc_trim(0));
        });
    }

    static void Ask(Func<int> glibc)
    {
        if (!isGlibc) return;
        try
        {
            glibc();
        }
        catch (EntryPointNotFoundException)
        {
            isGlibc = false; // other C libraries do so by themselves
        }
    }

    [DllImport("libc")] static extern int mallopt(int what, int value);
    [DllImport("libc")] static extern int malloc_trim(nint kept);
}
