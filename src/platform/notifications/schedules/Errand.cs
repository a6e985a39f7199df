namespace Zephra;

/// <summary>
/// What the system is to start: a program with an argument and its value, which holds letters, digits and hyphens only. The name is the
/// errand's own.
/// </summary>
public sealed record Errand(string Name, string Program, string Argument, string Value);
