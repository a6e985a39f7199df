using SkiaSharp;

namespace Zephra;

/// <summary>The background of the race: the sky from dusk to space, with the player's lane on the left and the finishing line.</summary>
sealed class RaceTrack : Drawable
{
    public const int Lanes = 5;

    public const float Width = 520, Height = 698, LaneWidth = 104;

    /// <summary>The distance of the finishing line from the top of the track, in canvas units.</summary>
    const float LineTop = 290;

    /// <summary>The size of a rectangle in the checkered finishing line, in canvas units.</summary>
    const float CheckWidth = 12, CheckHeight = 10;

    const float Radius = 24, Border = 4, Rim = 3;

    static readonly SKPaint border = new() { Color = new(0xFF8E78E8), IsAntialias = true },
        rim = new() { Color = new(0xFF47329C), IsAntialias = true }, between = new() { Color = SKColors.White.WithAlpha(36) },
        white = new() { Color = SKColors.White }, red = new() { Color = Tone.Vermilion.Base },
        sky = Gradient([new(0xFF1B1250), new(0xFF2C1F80), new(0xFF7A48B4), new(0xFFC77BD6)], [0, 0.45f, 0.82f, 1]),
        ownLane = Gradient([SKColors.White.WithAlpha(18), SKColors.White.WithAlpha(51)], [0, 1]);

    static SKPaint Gradient(SKColor[] colors, float[] places) => new()
    {
        IsAntialias = true, Shader = SKShader.CreateLinearGradient(default, new(0, Height), colors, places, SKShaderTileMode.Clamp),
    };

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        canvas.Save();
        canvas.Translate(box.Left, box.Top);
        var track = SKRect.Create(Width, Height);
        canvas.DrawRoundRect(SKRect.Inflate(track, Rim, Rim), Radius + Rim, Radius + Rim, rim);
        canvas.DrawRoundRect(track, Radius, Radius, border);
        canvas.DrawRoundRect(SKRect.Inflate(track, -Border, -Border), Radius - Border, Radius - Border, sky);
        var own = SKRect.Create(Border, Border, LaneWidth - Border, Height - 2 * Border);
        canvas.DrawRoundRect(own, Radius - Border, Radius - Border, ownLane);
        for (int lane = 1; lane < Lanes; lane++) canvas.DrawRect(lane * LaneWidth - 1, 8, 2, Height - 16, between);
        DrawLine(canvas, Border, Width - Border, _ => 1);
        canvas.Restore();
    }

    /// <summary>Draws the finishing line. `strength` returns the line's opacity at an x coordinate.</summary>
    public static void DrawLine(SKCanvas canvas, float left, float right, Func<float, float> strength)
    {
        for (int check = 0; left + check * CheckWidth < right; check++)
            for (int row = 0; row < 2; row++)
            {
                float x = left + check * CheckWidth;
                var paint = (check + row) % 2 == 0 ? white : red;
                paint.Color = paint.Color.WithAlpha((byte)(255 * strength(x)));
                canvas.DrawRect(x, LineTop + row * CheckHeight, Math.Min(CheckWidth, right - x), CheckHeight, paint);
            }
    }
}
