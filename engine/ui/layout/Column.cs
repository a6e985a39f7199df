namespace Zephra.Engine;

/// <summary>Puts children below one another.</summary>
public sealed class Column(float spacing = 0) : Grid(1, 0, spacing);
