namespace Zephra;

/// When a view is shown to a player who wants to give up.
public enum InfoViewOrder { First, Second }
