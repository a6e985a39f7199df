namespace Zephra;

/// <summary>A shutter block that is bolted to its cell.</summary>
public sealed class FixedChangeBlock : ChangeBlock;
