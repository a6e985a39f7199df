namespace Zephra;

/// The plain block, and what most of the others are below their cover.
public class BoxBlock : CBlock;
