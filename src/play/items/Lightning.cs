/*
 * Draws six bolts that start one after another, each with a flash, a fall and a fade. The paths
 * are built once and shared, and only the age and speed change. Strike enables the drawing,
 * OnFrame advances the age and disables it after ShownSeconds, and ThunderHandler reads Enabled to
 * tell whether bolts are striking.
 */
using SkiaSharp;

namespace Zephra;

/// <summary>Paper lightning bolts that strike the board one after another.</summary>
public sealed class Lightning : Drawable, IFrame
{
    /// <summary>The game time until all bolts have disappeared.</summary>
    public const float ShownSeconds = 1.1f;

    /// <summary>
    /// At speed 1 the last bolt starts at 5 * 0.12 = 0.6 and is gone at 0.6 + 0.07 + 0.35 = 1.02,
    /// just within ShownSeconds. Keep that sum below it when changing a time or adding a place.
    /// </summary>
    const float IntervalSeconds = 0.12f, FallSeconds = 0.07f, FadeSeconds = 0.35f;

    /// <summary>The opacity of the flash over the whole board for each bolt.</summary>
    const float Flare = 0.22f;

    /// <summary>The positions at which the bolts strike.</summary>
    static readonly (float X, float Y)[] places = [(-1.5f, -0.6f), (1.3f, 0.4f), (-0.1f, -1.5f), (2.2f, -1), (-2.3f, 0.6f), (0.6f, -0.4f)];

    /// <summary>
    /// Must stay below places, as static fields are initialised in textual order. The index as seed
    /// gives each bolt its own fixed shape.
    /// </summary>
    static readonly SKPath[] bolts = [.. places.Select((place, i) => Bolt(place.X, place.Y, new Random(i)))];

    readonly SKPaint outline = Line(Tone.Gold.Deep, 0.27f), face = Line(Tone.Gold.Base, 0.2f), light = Line(Tone.Gold.Light, 0.08f),
        sky = new() { Color = Tone.Violet.Light.WithAlpha((byte)(255 * Flare)), BlendMode = SKBlendMode.Plus };

    float age, speed;

    public Lightning() => Enabled = TakesPointer = false;

    static SKPaint Line(SKColor color, float width) => new()
    {
        Color = color, StrokeWidth = width, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Miter, StrokeMiter = 5,
        IsAntialias = true,
    };

    /// <summary>Builds a bolt from the ceiling, with a few sharp folds.</summary>
    static SKPath Bolt(float x, float end, Random random)
    {
        var bolt = new SKPathBuilder();
        float y = Board.Ceiling + 0.3f;
        bolt.MoveTo(x + 0.7f, -y);
        // Each fold drops by 1 to 1.4, so the tip lands at the end or up to 1.4 below it.
        while (y > end)
        {
            y -= 1 + 0.4f * random.NextSingle();
            bolt.LineTo(x - 0.25f, -y);
            var (back, up) = y > end ? (0.5f, 0.2f) : (0.063f, 0.044f); // the last fold only sharpens the tip
            bolt.LineTo(x - 0.25f + back, -y - up);
        }
        return bolt.Detach();
    }

    /// <summary>
    /// Starts the bolts over, even if some are still striking. The speed shortens the bolts' times
    /// but not ShownSeconds, so a speed below about 0.93 would cut off the last fade.
    /// </summary>
    public void Strike(float speed)
    {
        this.speed = speed;
        age = 0;
        Enabled = true;
    }

    public void OnFrame()
    {
        age += Clock.GameDelta;
        if (age >= ShownSeconds) Enabled = false;
    }

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        for (int i = 0; i < bolts.Length; i++)
        {
            // The bolt's own time: at age 0.3 and speed 1, bolt 2 is at 0.3 - 0.24 = 0.06, still
            // falling.
            float time = age * speed - i * IntervalSeconds;
            if (time is < 0 or > FallSeconds + FadeSeconds) continue;
            float left = 1 - Math.Clamp((time - FallSeconds) / FadeSeconds, 0, 1);
            canvas.Save();
            canvas.ClipRect(new(-Board.Side, -Board.Ceiling, Board.Side, -Board.Ground));
            if (time < FallSeconds) canvas.DrawPaint(sky);
            // Clips overlap, so this one narrows the board's clip to a strip that grows down from
            // the ceiling and uncovers the bolt. It comes after the flash, which must fill the
            // whole board.
            canvas.ClipRect(new(-Board.Side, -Board.Ceiling, Board.Side, -Board.Ceiling + 10 * Math.Min(1, time / FallSeconds)));
            foreach (var paint in (ReadOnlySpan<SKPaint>)[outline, face, light])
            {
                // Sets the alpha anew for each bolt, because the bolts share these paints and fade
                // at different times.
                paint.Color = paint.Color.WithAlpha((byte)(255 * left));
                canvas.DrawPath(bolts[i], paint);
            }
            canvas.Restore();
        }
    }
}
