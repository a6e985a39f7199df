namespace Zephra;

/// <summary>Where two games differ in this, the player is asked which one he keeps. All else follows the game that is kept.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class ComparedAttribute : Attribute;
