namespace Zephra;

/// <summary>Marks a public method without parameters as something that developers can do, by a button of that name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CheatAttribute(string buttonName) : Attribute
{
    public string ButtonName => buttonName;
}
