namespace QarthModule.Core;

/// <summary>
/// Keeps the player's hands off the screen while something runs. Not counted: Unlock ends it for everybody who locked. To end no more than
/// your own lock, also after an error, dispose what Lock returns.
/// </summary>
public static class ScreenLock
{
    static IndicatorWithMessage? indicator;

    public static bool IsLock => indicator is { HoldCount: > 0 };

    /// <summary>May change while the player waits.</summary>
    public static string Text { get => indicator?.Text ?? ""; set => indicator?.Text = value; }

    /// <summary>Without a curtain the lock can't be seen.</summary>
    public static IDisposable Lock(bool enableCurtain = false, string message = "Loading...") =>
        IndicatorWithMessage.Initialize(ref indicator).Show(enableCurtain, message);

    public static IDisposable Lock(string message) => Lock(true, message);

    public static void Unlock() => indicator?.ReleaseAll();
}
