using System.Runtime.InteropServices;
using QarthModule.SceneBase;
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>
/// Gives unused memory back to the system. Otherwise, .NET and the C library would keep more unused memory than the whole game needs.
/// </summary>
static class Memory
{
    /// <summary>The option M_MMAP_THRESHOLD for glibc's mallopt.</summary>
    const int Threshold = -3;

    /// <summary>
    /// The size in bytes of the smallest block that glibc returns to the system as soon as it's free. By default, glibc raises this limit
    /// to the largest block that it has seen, and textures that come and go leave holes into which nothing fits.
    /// </summary>
    const int Large = 32 * 1024;

    /// <summary>
    /// The number of allocated bytes after which new objects are collected. The garbage collector itself would wait for twice as many.
    /// </summary>
    const long New = 1024 * 1024;

    static bool isGlibc = OperatingSystem.IsLinux(), isDue;

    /// <summary>The number of collections so far, and the bytes that had been allocated at the last one.</summary>
    static (int Count, long Allocated) lastRun;

    public static void KeepSmall()
    {
        Ask(() => mallopt(Threshold, Large));
        GameSceneEvent.OnWillEnter += AfterLoading;
        GameSceneEvent.OnDidLeave += () =>
        {
            Sprites.ChangeScreen();
            isDue = true;
        };
    }

    /// <summary>
    /// Makes the next collection remove the garbage of the loading screen, too. That screen isn't a page, but leaves more garbage behind
    /// than any page.
    /// </summary>
    static void AfterLoading()
    {
        GameSceneEvent.OnWillEnter -= AfterLoading;
        isDue = true;
    }

    /// <summary>
    /// Collects all garbage after a page has closed, and only new objects at other times. Called when the main thread is about to wait for
    /// the screen: a collection on another thread then delays no frame. Without these calls, the collector would stop the game in the
    /// middle of its work.
    /// </summary>
    public static void Collect()
    {
        if (isDue) CollectAll();
        else if (IsMuchNew()) Task.Run(() => GC.Collect(0));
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
        Task.Run(() =>
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            Ask(() => malloc_trim(0));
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
            isGlibc = false; // other C libraries return free memory by themselves
        }
    }

    [DllImport("libc")] static extern int mallopt(int what, int value);
    [DllImport("libc")] static extern int malloc_trim(nint kept);
}
