using SkiaSharp;

namespace Zephra;

/// <summary>
/// A rectangle with a colour, or with one for each corner: lower left, upper left, lower right and upper right. The colours tint its
/// texture, if it has one.
/// </summary>
public sealed class PlaneMeshObject : Drawable, IColored
{
    static readonly ushort[] triangles = [0, 1, 3, 0, 3, 2];

    readonly SKColor[] colors;
    readonly SKPaint paint = new();

    public PlaneMeshObject(SKColor color) => colors = [color, color, color, color];

    public PlaneMeshObject(SKColor lowerLeft, SKColor upperLeft, SKColor lowerRight, SKColor upperRight) =>
        colors = [lowerLeft, upperLeft, lowerRight, upperRight];

    /// <summary>Reads the colour of the lower left corner, and sets that of all four.</summary>
    public SKColor Color { get => colors[0]; set => Array.Fill(colors, value); }

    public SKImage? Texture
    {
        get;
        set
        {
            field = value;
            paint.Shader = value?.ToShader();
        }
    }

    /// <summary>
    /// The part of the texture that fills the rectangle, with (0, 0) for its upper left corner and (1, 1) for its lower right one.
    /// </summary>
    public SKRect Uv { get; set; } = new(0, 0, 1, 1);

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        if (Texture == null && !colors.AsSpan().ContainsAnyExcept(Color))
        {
            paint.Color = Color;
            canvas.DrawRect(box, paint);
            return;
        }
        paint.Color = SKColors.White;
        var places = Texture == null ? null : Corners(Uv, Texture.Width, Texture.Height);
        canvas.DrawVertices(SKVertexMode.Triangles, Corners(box), places, colors, SKBlendMode.Modulate, triangles, paint);
    }

    static SKPoint[] Corners(SKRect box, float width = 1, float height = 1) =>
    [
        new(box.Left * width, box.Bottom * height), new(box.Left * width, box.Top * height),
        new(box.Right * width, box.Bottom * height), new(box.Right * width, box.Top * height),
    ];
}
