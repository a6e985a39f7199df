namespace Zephra;

/// <summary>When a player who wants to give up sees a <see cref="BaseInfoView"/>: at once, or after confirming.</summary>
public enum InfoViewOrder { First, Second }
