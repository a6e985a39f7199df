namespace Zephra;

/// <summary>When a view is shown to a player who gives up: at once, or when he insists.</summary>
public enum InfoViewOrder { First, Second }
