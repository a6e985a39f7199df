using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>An invisible drawing that receives the pointer. With a margin, it reaches beyond its object's box.</summary>
public sealed class TouchArea(float margin = 0) : Drawable
{
    public float Margin { get; set; } = margin;

    protected internal override bool Covers(Vector2 inBox) => Owner.Holds(inBox, new(Margin));

    protected internal override int? Fingerprint => 0;

    protected internal override void Draw(SKCanvas canvas, SKRect box) { }
}
