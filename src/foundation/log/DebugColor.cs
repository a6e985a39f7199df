namespace Zephra;

/// <summary>Colours for log entries.</summary>
public enum DebugColor { Cyan, Lime, Yellow, White, Orange, Purple, Red }
