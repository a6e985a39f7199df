using SkiaSharp;

namespace Zephra;

/// <summary>The background of a tab's button. In a tall window, it reaches beyond the button, down to the window's edge.</summary>
public sealed class TabFace : Drawable
{
    /// <summary>
    /// The width by which each background overlaps the next one, in canvas units. Without it, some windows would show a gap of a pixel.
    /// </summary>
    const float Seam = 0.5f;

    public bool IsActive { get; set; }

    protected override void Draw(SKCanvas canvas, SKRect box) => Draw(canvas, box, IsActive ? "img_tab_on" : "img_tab_off");

    internal static void Draw(SKCanvas canvas, SKRect box, string sprite) =>
        Sprites.Find(sprite)?.Draw(canvas,
            box with { Right = box.Right + Seam, Bottom = Math.Max(box.Bottom, canvas.LocalClipBounds.Bottom) });
}
