namespace Zephra;

/// <summary>
/// Marks a member by which two saves are compared. If they differ in such a member, the player is asked which save to keep. If they only
/// differ in other members, the player isn't asked.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class ComparedAttribute : Attribute;
