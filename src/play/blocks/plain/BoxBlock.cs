namespace Zephra;

/// <summary>The plain block, and what most of the others are below their cover.</summary>
public class BoxBlock : CBlock;
