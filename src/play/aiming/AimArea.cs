using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>Where an aim may lead: above the lower edge of its box as far as the window goes. It begins within the box.</summary>
public sealed class AimArea : Drawable
{
    protected override bool Covers(Vector2 inBox) => inBox.Y >= 0;

    protected override void Draw(SKCanvas canvas, SKRect box) { }
}
