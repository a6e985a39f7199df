namespace Zephra.Engine;

/// <summary>The free room at each side of a box.</summary>
public readonly record struct Margins(float Left, float Top, float Right, float Bottom)
{
    public Margins(float all) : this(all, all, all, all) { }
    public Margins(float sides, float topAndBottom) : this(sides, topAndBottom, sides, topAndBottom) { }

    public float Width => Left + Right;
    public float Height => Top + Bottom;
}
