namespace Zephra;

/// <summary>
/// Marks a member by which two saves are compared. If they differ in such a member, the player is asked which save he keeps. If they only
/// differ in other members, he isn't asked.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class ComparedAttribute : Attribute;
