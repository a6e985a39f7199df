using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// How a text looks. Sizes are canvas units.
public sealed record TextStyle(float Size = 22)
{
    public SKColor Color { get; init; } = SKColors.White;

    /// Surrounds the letters and falls below them; none unless told.
    public SKColor Outline { get; init; }

    /// A share of the size, as is the drop.
    public float OutlineWidth { get; init; } = 0.07f;
    public float Drop { get; init; } = 0.05f;

    /// From one line to the next, as a share of the size.
    public float LineHeight { get; init; } = 1.37f;

    /// Where the text stands in its box, as fractions from the bottom left.
    public Vector2 Align { get; init; } = new(0.5f);

    /// What is too long for them ends in an ellipsis.
    public int MaxLines { get; init; } = int.MaxValue;

    /// For what players write: shown as it is, without tags.
    public bool Literal { get; init; }
}
