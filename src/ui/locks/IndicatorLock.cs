namespace QarthModule.Core;

/// <summary>The common part of all screen locks. Each kind has an indicator of its own.</summary>
public abstract class IndicatorLock<TKind> where TKind : IndicatorLock<TKind>
{
    static IndicatorWithMessage? indicator;

    private protected static IndicatorWithMessage Indicator => IndicatorWithMessage.Initialize(ref indicator);

    /// <summary>
    /// Whether the screen has a lock that hasn't ended yet. <see cref="IsLock"/> is false while the player can use a popup that was opened
    /// after the lock.
    /// </summary>
    private protected static bool IsHeld => indicator?.IsHeld == true;

    public static bool IsLock => indicator?.IsCovering == true;

    /// <summary>The message that the player sees. It can be changed during the wait.</summary>
    public static string Text { get => indicator?.Text ?? ""; set => indicator?.Text = value; }

    /// <summary>Locks the screen. Disposing the returned object unlocks it. Without a curtain the lock is invisible.</summary>
    public static IDisposable Lock(bool enableCurtain = false, string message = "Loading...") => Indicator.Show(enableCurtain, message);

    public static IDisposable Lock(string message) => Lock(true, message);
}
