namespace Zephra;

/// <summary>Bolted to its cell: it stays while the rows come down.</summary>
public sealed class FixedBlock : BoxBlock;
