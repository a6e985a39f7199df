namespace Zephra.Engine;

/// <summary>Children one below another.</summary>
public sealed class Column(float spacing = 0) : Grid(1, 0, spacing);
