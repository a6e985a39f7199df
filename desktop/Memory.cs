using System.Runtime.InteropServices;
using QarthModule.SceneBase;
using Zephra.Engine;

namespace Zephra.Desktop;

/// Gives back what the game no longer needs. What .NET and the C library keep for later came to more than all the rest.
static class Memory
{
    /// Pieces of this size go back to the system as soon as they're free. Left to itself glibc raises that limit to the largest piece it
    /// has seen, and textures that come and go leave holes that nothing fits into.
    const int Threshold = -3, Large = 128 * 1024;

    static bool isGlibc = OperatingSystem.IsLinux();

    public static void KeepSmall()
    {
        Ask(static () => mallopt(Threshold, Large));
        // Nobody sees a pause between two pages.
        GameSceneEvent.OnDidLeave += static () =>
        {
            Sprites.Turn();
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            Ask(static () => malloc_trim(0));
        };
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
