namespace Zephra.Engine;

/// <summary>Puts children side by side.</summary>
public sealed class Row : Grid
{
    public Row(float spacing = 0) : base(int.MaxValue, spacing) => Align = new(0.5f);
}
