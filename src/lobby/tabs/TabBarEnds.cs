using SkiaSharp;

namespace Zephra;

/// <summary>Continues the tab bar to both sides of the window.</summary>
public sealed class TabBarEnds : Drawable
{
    /// <summary>How far the ends reach beyond the window, in canvas units: there, the border of their picture is cut off.</summary>
    const float Border = 24;

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        var window = canvas.LocalClipBounds;
        if (window.Left < box.Left) TabFace.Draw(canvas, box with { Left = window.Left - Border, Right = box.Left }, "img_tab_off");
        if (window.Right > box.Right) TabFace.Draw(canvas, box with { Left = box.Right, Right = window.Right + Border }, "img_tab_off");
    }
}
