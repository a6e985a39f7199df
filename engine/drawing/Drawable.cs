using SkiaSharp;

namespace Zephra.Engine;

/// A component that can be seen.
public abstract class Drawable : Component
{
    /// Whether the box of this drawing stops the pointer, so that nothing below it is pressed.
    public bool TakesPointer { get; set; } = true;

    /// Draws into the owner's box. The canvas has the owner's place, turn and scale; (0, 0) is its pivot and y points down.
    protected internal abstract void Draw(SKCanvas canvas, SKRect box);
}
