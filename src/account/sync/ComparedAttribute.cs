namespace Zephra;

/// <summary>
/// If two saves differ in a member with this attribute, the player is asked which one he keeps. All other members come from the save that
/// he keeps.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class ComparedAttribute : Attribute;
