namespace Zephra;

/// <summary>A cheat, and the screen or feature that offers it.</summary>
public sealed record CheatInfo(object Caller, string ButtonName, Action Pressed)
{
    public string CallerName => Caller as string ?? Caller.GetType().Name;
}
