namespace Zephra;

/// A shutter block that is bolted to its cell.
public sealed class FixedChangeBlock : ChangeBlock;
