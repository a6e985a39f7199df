namespace Zephra;

/// <summary>A shutter block that stays where it is when the rows move down.</summary>
public sealed class FixedChangeBlock : ChangeBlock;
