namespace QarthModule.Core;

/// The counted screen lock: it stays until everybody who locked has disposed what he was given.
public static class ScreenMultiLock
{
    static IndicatorWithMessage? indicator;

    public static bool IsLock => indicator is { HoldCount: > 0 };

    /// May change while the player waits.
    public static string Text { get => indicator?.Text ?? ""; set => indicator?.Text = value; }

    /// Without a curtain the lock can't be seen.
    public static IDisposable Lock(bool enableCurtain = false, string message = "Loading...") =>
        IndicatorWithMessage.Initialize(ref indicator).Show(enableCurtain, message);

    public static IDisposable Lock(string message) => Lock(true, message);
}
