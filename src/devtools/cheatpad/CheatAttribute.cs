namespace Zephra;

/// <summary>Marks a public method without parameters as a cheat. It gets a button with this name on the cheat pad.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CheatAttribute(string buttonName) : Attribute
{
    public string ButtonName => buttonName;
}
