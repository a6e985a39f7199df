namespace QarthModule.Core;

/// <summary>The counted screen lock: it stays until everybody who locked has unlocked, or disposed what he was given.</summary>
public static class ScreenMultiLock
{
    static IndicatorWithMessage? indicator;

    public static bool IsLock => indicator is { HoldCount: > 0 };

    /// <summary>May change while the player waits.</summary>
    public static string Text { get => indicator?.Text ?? ""; set => indicator?.Text = value; }

    /// <summary>Without a curtain the lock can't be seen.</summary>
    public static IDisposable Lock(bool enableCurtain = false, string message = "Loading...") =>
        IndicatorWithMessage.Initialize(ref indicator).Show(enableCurtain, message);

    public static IDisposable Lock(string message) => Lock(true, message);

    /// <summary>Takes one lock back, whoever's it is.</summary>
    public static void Unlock()
    {
        if (IsLock) indicator!.ReleaseOldest();
        else Debugger.Verbose("Cannot Unlock: check your Lock,Unlock pair");
    }
}
