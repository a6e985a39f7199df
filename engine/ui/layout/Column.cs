namespace Zephra.Engine;

/// Children one below another.
public sealed class Column(float spacing = 0) : Grid(1, 0, spacing);
