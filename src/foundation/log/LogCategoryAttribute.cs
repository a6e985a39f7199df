namespace QarthPlatform.Diagnostics;

/// <summary>The category of the entries that a class writes with <see cref="Debugger.LogWithCategory"/>.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LogCategoryAttribute(string category) : Attribute
{
    public string category { get; } = category;
}
