using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// A component that can be seen.
public abstract class Drawable : Component
{
    /// Whether this drawing stops the pointer, so that nothing below it is pressed.
    public bool TakesPointer { get; set; } = true;

    /// Where it does so; the place is seen from the lower left corner of the owner's box.
    protected internal virtual bool Covers(Vector2 inBox) => Owner.Holds(inBox);

    /// Draws into the owner's box. The canvas has the owner's place, turn and scale; (0, 0) is its pivot and y points down.
    protected internal abstract void Draw(SKCanvas canvas, SKRect box);
}
