namespace Zephra;

/// <summary>
/// A member that only says that the player has been told something, or has done it once. If it's set in one of his saves, it's set in the
/// other, too. He isn't asked to choose between saves that only differ in such members.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class MarkAttribute : Attribute;
