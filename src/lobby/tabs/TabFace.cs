using SkiaSharp;

namespace Zephra;

/// <summary>The card of a tab. Where the window goes on below the screen, so does the card.</summary>
public sealed class TabFace : Drawable
{
    /// <summary>Each card reaches so far under the next one: in some windows they meet within a pixel, which neither would fill.</summary>
    const float Seam = 0.5f;

    public bool IsActive { get; set; }

    protected override void Draw(SKCanvas canvas, SKRect box) => Draw(canvas, box, IsActive ? "img_tab_on" : "img_tab_off");

    internal static void Draw(SKCanvas canvas, SKRect box, string sprite) =>
        Sprites.Find(sprite)?.Draw(canvas,
            box with { Right = box.Right + Seam, Bottom = Math.Max(box.Bottom, canvas.LocalClipBounds.Bottom) });
}
