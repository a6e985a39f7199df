namespace Zephra.Engine;

/// <summary>An easing curve. It gives a tween's progress for each moment of its duration.</summary>
public readonly record struct Ease
{
    enum Curve { Linear, Quad, Cubic, Quart, Sine, Back, Elastic, Punch }

    /// <summary>In starts slowly, Out ends slowly, InOut does both.</summary>
    enum Side { In, Out, InOut }

    /// <summary>Lets the Back curve overshoot by a tenth of the way.</summary>
    const float TenthBeyond = 1.70158f;

    public static readonly Ease Linear = default;
    public static readonly Ease InQuad = new(Curve.Quad, Side.In), OutQuad = new(Curve.Quad, Side.Out);
    public static readonly Ease InCubic = new(Curve.Cubic, Side.In), OutCubic = new(Curve.Cubic, Side.Out);
    public static readonly Ease InOutCubic = new(Curve.Cubic, Side.InOut);
    public static readonly Ease OutQuart = new(Curve.Quart, Side.Out);
    public static readonly Ease OutSine = new(Curve.Sine, Side.Out), InOutSine = new(Curve.Sine, Side.InOut);
    public static readonly Ease InBack = new(Curve.Back, Side.In), OutBack = new(Curve.Back, Side.Out);

    readonly Curve curve;
    readonly Side side;

    /// <summary>The period of a curve that swings, as a fraction of the tween's duration, and the curve's first amplitude.</summary>
    readonly float period, amplitude;

    Ease(Curve curve, Side side, float period = 0, float amplitude = 0) =>
        (this.curve, this.side, this.period, this.amplitude) = (curve, side, period, amplitude);

    /// <summary>
    /// Overshoots the end and swings around it with decreasing amplitude. The first amplitude is at least 1; the period of a swing is a
    /// fraction of the tween's duration.
    /// </summary>
    public static Ease OutElastic(float amplitude, float period) => new(Curve.Elastic, Side.Out, period, Math.Max(1, amplitude));

    /// <summary>Swings to both sides with decreasing amplitude, and ends at the start value.</summary>
    internal static Ease Punch(int swings) => new(Curve.Punch, Side.In, 1f / swings);

    public float At(float time) => side switch
    {
        Side.In => In(time),
        Side.Out => 1 - In(1 - time),
        _ => time < 0.5f ? In(time * 2) / 2 : 1 - In(2 - time * 2) / 2,
    };

    float In(float t) => curve switch
    {
        Curve.Quad => t * t,
        Curve.Cubic => t * t * t,
        Curve.Quart => t * t * t * t,
        Curve.Sine => 1 - MathF.Cos(t * MathF.PI / 2),
        Curve.Back => t * t * ((TenthBeyond + 1) * t - TenthBeyond),
        Curve.Elastic => Spring(t),
        Curve.Punch => Swing(t),
        _ => t,
    };

    float Spring(float t)
    {
        if (t is <= 0 or >= 1) return t;
        float start = MathF.Asin(1 / amplitude); // makes the curve begin at 0
        return amplitude * MathF.Pow(2, -10 * (1 - t)) * MathF.Sin(start - (1 - t) * MathF.Tau / period);
    }

    float Swing(float t)
    {
        if (t is <= 0 or >= 1) return 0;
        float firstCrest = 1 - period / 4; // makes the curve reach 1 there
        return MathF.Sin(t * MathF.Tau / period) * (1 - t) / firstCrest;
    }
}
