namespace QarthModule.Core;

/// The counted screen lock: it stays until every Lock has had its Unlock, or what Lock returned was disposed.
public static class ScreenMultiLock
{
    static IndicatorWithMessage? indicator;

    public static bool IsLock => indicator is { HoldCount: > 0 };

    /// Without a curtain the lock can't be seen.
    public static IDisposable Lock(bool enableCurtain = false, string message = "Loading...") =>
        IndicatorWithMessage.Initialize(ref indicator).Show(enableCurtain, message);

    public static IDisposable Lock(string message) => Lock(true, message);

    public static void Unlock()
    {
        if (IsLock) indicator!.ReleaseLast();
        else Debugger.Verbose("Cannot Unlock: check your Lock,Unlock pair");
    }
}
