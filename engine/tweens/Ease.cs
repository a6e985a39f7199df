namespace Zephra.Engine;

/// <summary>
/// The pace of a tween: how much of its way is done after a part of its time. Springy ones can be tuned:
/// <code>Ease.OutBack with { Amplitude = 3 }</code>
/// </summary>
public readonly record struct Ease
{
    enum Curve { Linear, Quad, Cubic, Quart, Sine, Back, Elastic, Punch }

    /// <summary>In starts slowly, out ends slowly.</summary>
    enum Side { In, Out, InOut }

    /// <summary>Goes beyond the end by a tenth of the way.</summary>
    const float TenthBeyond = 1.70158f;

    public static readonly Ease Linear = default;
    public static readonly Ease InQuad = new(Curve.Quad, Side.In), OutQuad = new(Curve.Quad, Side.Out);
    public static readonly Ease InOutQuad = new(Curve.Quad, Side.InOut);
    public static readonly Ease InCubic = new(Curve.Cubic, Side.In), OutCubic = new(Curve.Cubic, Side.Out);
    public static readonly Ease InOutCubic = new(Curve.Cubic, Side.InOut);
    public static readonly Ease OutQuart = new(Curve.Quart, Side.Out);
    public static readonly Ease OutSine = new(Curve.Sine, Side.Out), InOutSine = new(Curve.Sine, Side.InOut);
    public static readonly Ease InBack = new(Curve.Back, Side.In, TenthBeyond), OutBack = new(Curve.Back, Side.Out, TenthBeyond);
    public static readonly Ease OutElastic = new(Curve.Elastic, Side.Out, 1, 0.3f);

    /// <summary>Swings out and back, ever less, and ends where it began. Elasticity 0 never swings to the other side.</summary>
    internal static Ease Punch(int swings, float elasticity) => new(Curve.Punch, Side.In, elasticity, 1f / swings);

    readonly Curve curve;
    readonly Side side;

    Ease(Curve curve, Side side, float amplitude = 0, float period = 0) =>
        (this.curve, this.side, Amplitude, Period) = (curve, side, amplitude, period);

    /// <summary>How far back and elastic go beyond the end.</summary>
    public float Amplitude { get; init; }

    /// <summary>One swing of elastic, as a part of the tween's time.</summary>
    public float Period { get; init; }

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
        Curve.Back => t * t * ((Amplitude + 1) * t - Amplitude),
        Curve.Elastic => Elastic(t),
        Curve.Punch => Swing(t),
        _ => t,
    };

    float Elastic(float t)
    {
        if (t is <= 0 or >= 1) return t;
        float height = MathF.Max(1, Amplitude), turn = MathF.Tau / Period;
        return -height * MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1) * turn - MathF.Asin(1 / height));
    }

    float Swing(float t)
    {
        if (t is <= 0 or >= 1) return 0;
        float firstCrest = 1 - Period / 4; // the curve is to reach 1 there
        float swing = MathF.Sin(t * MathF.Tau / Period) * (1 - t) / firstCrest;
        return swing < 0 ? swing * Amplitude : swing;
    }
}
