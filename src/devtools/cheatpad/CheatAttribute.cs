namespace Zephra;

/// <summary>Marks a public method without parameters as a cheat. The cheat pad has a button of that name for it.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CheatAttribute(string buttonName) : Attribute
{
    public string ButtonName => buttonName;
}
