namespace Zephra;

/// Held by a chain that the first hit breaks.
public sealed class ChainBlock : BoxBlock;
