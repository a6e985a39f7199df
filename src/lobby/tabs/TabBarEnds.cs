using SkiaSharp;

namespace Zephra;

/// <summary>Continues the tab bar to the left and right edges of the window.</summary>
public sealed class TabBarEnds : Drawable
{
    /// <summary>
    /// The width of the picture's border, in canvas units. The ends reach beyond the window by this width, so that the border can't be
    /// seen.
    /// </summary>
    const float Border = 24;

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        var window = canvas.LocalClipBounds;
        if (window.Left < box.Left) TabFace.Draw(canvas, box with { Left = window.Left - Border, Right = box.Left }, "img_tab_off");
        if (window.Right > box.Right) TabFace.Draw(canvas, box with { Left = box.Right, Right = window.Right + Border }, "img_tab_off");
    }
}
