namespace Zephra;

/// <summary>A block with a shutter that stays where it is when the rows move down.</summary>
public sealed class FixedChangeBlock : ChangeBlock;
