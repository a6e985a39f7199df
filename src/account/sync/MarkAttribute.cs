namespace Zephra;

/// <summary>
/// The player has been told something, or has done it once. What is marked in one of his games is marked in the other, too, and he isn't
/// asked to choose between two that differ only in this.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class MarkAttribute : Attribute;
