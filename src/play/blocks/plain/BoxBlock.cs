namespace Zephra;

/// <summary>The plain block, and the base of most others.</summary>
public class BoxBlock : CBlock;
