namespace Zephra;

/// <summary>When a view is shown to a player who wants to give up.</summary>
public enum InfoViewOrder { First, Second }
