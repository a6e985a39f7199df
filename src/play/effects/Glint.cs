using SkiaSharp;

namespace Zephra;

/// <summary>Lights up a spark on a block now and then, to show that it has a special effect.</summary>
public sealed class Glint : Drawable
{
    const double IntervalSeconds = 2.2, LitSeconds = 0.45;

    /// <summary>The positions of sparks on the block, as shares of half its size.</summary>
    static readonly (float X, float Y)[] places = [(-0.8f, -0.6f), (0.7f, 0.4f), (0.5f, -0.8f), (-0.6f, 0.5f)];

    readonly Sprite? sprite = Sprites.Find("fx_spark");

    public Glint() => TakesPointer = false;

    /// <summary>
    /// The number of the last spark, and the part of its duration that has passed. Above 1, the spark is over. The times depend on the
    /// object's id, so that blocks don't all sparkle together.
    /// </summary>
    (int Round, double Lit) Now
    {
        get
        {
            double time = Clock.Game / IntervalSeconds + Owner.Id * 0.618, round = Math.Floor(time);
            return ((int)round, (time - round) * IntervalSeconds / LitSeconds);
        }
    }

    protected override int? Fingerprint => Now.Lit > 1 ? 0 : null;

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        var (round, lit) = Now;
        if (lit > 1) return;
        var (x, y) = places[round % places.Length];
        float size = 0.11f * MathF.Sin((float)lit * MathF.PI);
        x *= box.Width / 2;
        y *= box.Height / 2;
        sprite?.Draw(canvas, new(x - size, y - size, x + size, y + size), blend: SpriteBlend.Add);
    }
}
