namespace Zephra;

/// <summary>
/// A flag that says that the player has been told something, or has done something once. If it's set in one of his saves, it's set in the
/// other one, too. He isn't asked to choose between saves that only differ in such flags.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class MarkAttribute : Attribute;
