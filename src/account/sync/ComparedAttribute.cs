namespace Zephra;

/// <summary>
/// Marks the members that make two saves different: if one of them differs, the player chooses which save he keeps. If only other members
/// differ, he isn't asked.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class ComparedAttribute : Attribute;
