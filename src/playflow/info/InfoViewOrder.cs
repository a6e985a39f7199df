namespace Zephra;

/// <summary>Whether a warning is shown as soon as the player wants to give up a level, or after he has insisted.</summary>
public enum InfoViewOrder { First, Second }
