namespace QarthModule.Core;

/// <summary>What every kind of screen lock does, each with an indicator of its own.</summary>
public abstract class IndicatorLock<TKind> where TKind : IndicatorLock<TKind>
{
    static IndicatorWithMessage? indicator;

    private protected static IndicatorWithMessage Indicator => IndicatorWithMessage.Initialize(ref indicator);

    /// <summary>Also while a newer popup can be used, and <see cref="IsLock"/> is false.</summary>
    private protected static bool IsHeld => indicator?.IsHeld == true;

    public static bool IsLock => indicator?.IsCovering == true;

    /// <summary>May change while the player waits.</summary>
    public static string Text { get => indicator?.Text ?? ""; set => indicator?.Text = value; }

    /// <summary>Without a curtain the lock can't be seen.</summary>
    public static IDisposable Lock(bool enableCurtain = false, string message = "Loading...") => Indicator.Show(enableCurtain, message);

    public static IDisposable Lock(string message) => Lock(true, message);
}
