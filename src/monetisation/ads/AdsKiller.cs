namespace Zephra;

/// <summary>Ends an ad that doesn't end by itself. Works for one ad at a time.</summary>
public static class AdsKiller
{
    static readonly PerRun<Action?> reserved = new();

    public static bool IsAlreadyReserved => reserved.Value != null;

    /// <summary>Calls back after this number of seconds, unless <see cref="CallOff"/> is called before.</summary>
    public static void ReserveKillAds(int waitSeconds, Action killed)
    {
        if (IsAlreadyReserved) Debugger.Error("AdsKiller::ReserveKillAds - already reserved kill ads");
        else Wait(reserved.Value = killed, waitSeconds).Forget();
    }

    public static void CallOff() => reserved.Value = null;

    static async Task Wait(Action killed, int seconds)
    {
        await After.RealSeconds(seconds);
        if (reserved.Value != killed) return;
        reserved.Value = null;
        killed();
    }
}
