namespace Zephra;

/// Bolted to its cell: it stays while the rows come down.
public sealed class FixedBlock : BoxBlock;
