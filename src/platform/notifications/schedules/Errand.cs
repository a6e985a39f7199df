namespace Zephra;

/// <summary>
/// A program that the system's scheduler starts, with an argument and its value. The value may hold letters, digits and hyphens only. The
/// name identifies the errand.
/// </summary>
public sealed record Errand(string Name, string Program, string Argument, string Value);
