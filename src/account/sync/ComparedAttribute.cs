namespace Zephra;

/// Where two games differ in this, the player is asked which one he keeps. All else follows the game that is kept.
[AttributeUsage(AttributeTargets.Field)]
sealed class ComparedAttribute : Attribute;
