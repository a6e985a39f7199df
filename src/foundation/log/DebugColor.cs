namespace Zephra;

/// <summary>Says in the code what kind of line a log gets.</summary>
public enum DebugColor { Cyan, Lime, Yellow, White, Orange, Purple, Red }
