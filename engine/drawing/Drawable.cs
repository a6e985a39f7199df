using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>A component that the renderer draws.</summary>
public abstract class Drawable : Component
{
    /// <summary>Whether this drawing receives the pointer, so that nothing behind it is pressed.</summary>
    public bool TakesPointer { get; set; } = true;

    /// <summary>
    /// Whether the drawing receives the pointer at a position, which is relative to the lower left corner of the owner's box.
    /// </summary>
    protected internal virtual bool Covers(Vector2 inBox) => Owner.Holds(inBox);

    /// <summary>
    /// Draws into the owner's box. The canvas is already moved, turned and scaled like the owner: (0, 0) is the owner's pivot, and y points
    /// down.
    /// </summary>
    protected internal abstract void Draw(SKCanvas canvas, SKRect box);

    /// <summary>
    /// A hash of the drawing's look, without its place and size. It shows whether the drawing has changed since the last frame: while a
    /// popup is open, drawings that stand still can come from a cached picture. Null for a drawing that may change in each frame: this
    /// drawing and all after it are then drawn in every frame.
    /// </summary>
    protected internal virtual int? Fingerprint => null;
}
