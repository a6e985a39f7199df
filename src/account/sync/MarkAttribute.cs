namespace Zephra;

/// <summary>
/// Marks a flag that only says that the player has once seen or done something, such as a tutorial. If the flag is set in one save, it's
/// set in the other, too. The player isn't asked to choose between saves that only differ in such flags.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class MarkAttribute : Attribute;
