using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>A component that can be seen.</summary>
public abstract class Drawable : Component
{
    /// <summary>Whether this drawing stops the pointer, so that nothing below it is pressed.</summary>
    public bool TakesPointer { get; set; } = true;

    /// <summary>Where it does so; the place is seen from the lower left corner of the owner's box.</summary>
    protected internal virtual bool Covers(Vector2 inBox) => Owner.Holds(inBox);

    /// <summary>
    /// Draws into the owner's box. The canvas has the owner's place, turn and scale; (0, 0) is its pivot and y points down.
    /// </summary>
    protected internal abstract void Draw(SKCanvas canvas, SKRect box);

    /// <summary>
    /// A number that changes with the drawing's look; its place and size don't count. Null for a drawing that may change in each frame:
    /// while a card is open, this drawing and all after it are drawn again and again, and not kept as a picture.
    /// </summary>
    protected internal virtual int? Fingerprint => null;
}
