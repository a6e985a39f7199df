/*
 * Checks the memory load every ten seconds once StartReporting has been called, and logs a warning
 * when the load rises above the runtime's own threshold.
 */
namespace Zephra;

/// <summary>Logs when the computer runs short of memory, which often explains the errors that follow.</summary>
public static class MemoryReporter
{
    const double IntervalSeconds = 10, Megabyte = 1024 * 1024;

    static readonly PerRun<bool> isRunning = new();

    public static void StartReporting()
    {
        if (isRunning.Value) Debugger.Warning("MemoryReporter aleady running...");
        else Report().Forget();
        isRunning.Value = true;
    }

    static async Task Report()
    {
        bool wasShort = false;
        while (true)
        {
            // The runtime takes these figures at a garbage collection, so they stay the same until
            // the next one.
            var memory = GC.GetGCMemoryInfo();
            bool isShort = memory.MemoryLoadBytes > memory.HighMemoryLoadThresholdBytes;
            // Warns only when the shortage begins: the readings short, short, enough, short give
            // two warnings.
            if (isShort && !wasShort) OnTrimMemory(memory.MemoryLoadBytes / Megabyte, memory.TotalAvailableMemoryBytes / Megabyte);
            wasShort = isShort;
            await After.RealSeconds(IntervalSeconds);
        }
    }

    static void OnTrimMemory(double used, double all) =>
        Debugger.Warning($"MemoryReporter.OnTrimMemory: {NativeInterface.GetUsedMemoryByMegabytes():0}mb of {used:0}/{all:0}mb");
}
