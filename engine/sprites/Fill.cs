using SkiaSharp;

namespace Zephra.Engine;

/// <summary>The side at which the visible part begins. With Around, the visible part grows clockwise from the top.</summary>
public enum FillFrom { Left, Right, Bottom, Top, Around }

/// <summary>The visible part of a sprite, from 0 to 1, for bars and gauges.</summary>
public readonly record struct Fill(FillFrom From, float Amount)
{
    static readonly SKPath?[] wedges = new SKPath?[360];

    internal void Clip(SKCanvas canvas, SKRect box)
    {
        if (Amount >= 1) return;
        if (From == FillFrom.Around)
        {
            ClipAround(canvas, box);
            return;
        }
        float width = box.Width * Amount, height = box.Height * Amount;
        canvas.ClipRect(From switch
        {
            FillFrom.Left => box with { Right = box.Left + width },
            FillFrom.Right => box with { Left = box.Right - width },
            FillFrom.Top => box with { Bottom = box.Top + height },
            _ => box with { Top = box.Bottom - height },
        }, antialias: true);
    }

    void ClipAround(SKCanvas canvas, SKRect box)
    {
        int degrees = (int)(Amount * 360);
        float radius = box.Width + box.Height; // larger than the distance to the corners
        canvas.Translate(box.MidX, box.MidY);
        canvas.Scale(radius);
        canvas.ClipPath(wedges[degrees] ??= Wedge(degrees), antialias: true);
        canvas.Scale(1 / radius);
        canvas.Translate(-box.MidX, -box.MidY);
    }

    static SKPath Wedge(int degrees)
    {
        using var wedge = new SKPathBuilder();
        wedge.MoveTo(0, 0);
        wedge.ArcTo(new SKRect(-1, -1, 1, 1), -90, degrees, forceMoveTo: false);
        wedge.Close();
        return wedge.Detach();
    }
}
