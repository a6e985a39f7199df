namespace Zephra;

/// <summary>A block that stays where it is when the rows move down.</summary>
public sealed class FixedBlock : BoxBlock;
