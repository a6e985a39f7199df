namespace Zephra;

/// <summary>Stays where it is when the rows move down.</summary>
public sealed class FixedBlock : BoxBlock;
