namespace Zephra;

/// <summary>Something that developers can do, and who offers it.</summary>
public sealed record CheatInfo(object Caller, string ButtonName, Action Pressed)
{
    public string CallerName => Caller as string ?? Caller.GetType().Name;
}
