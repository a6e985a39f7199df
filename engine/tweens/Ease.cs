namespace Zephra.Engine;

/// <summary>The pace of a tween: how much of its way is done after a part of its time.</summary>
public readonly record struct Ease
{
    enum Curve { Linear, Quad, Cubic, Quart, Sine, Back, Punch }

    /// <summary>In starts slowly, out ends slowly.</summary>
    enum Side { In, Out, InOut }

    /// <summary>Lets back go beyond the end by a tenth of the way.</summary>
    const float TenthBeyond = 1.70158f;

    public static readonly Ease Linear = default;
    public static readonly Ease InQuad = new(Curve.Quad, Side.In), OutQuad = new(Curve.Quad, Side.Out);
    public static readonly Ease InCubic = new(Curve.Cubic, Side.In), OutCubic = new(Curve.Cubic, Side.Out);
    public static readonly Ease InOutCubic = new(Curve.Cubic, Side.InOut);
    public static readonly Ease OutQuart = new(Curve.Quart, Side.Out);
    public static readonly Ease InOutSine = new(Curve.Sine, Side.InOut);
    public static readonly Ease InBack = new(Curve.Back, Side.In), OutBack = new(Curve.Back, Side.Out);

    /// <summary>Swings out to both sides, ever less, and ends where it began.</summary>
    internal static Ease Punch(int swings) => new(Curve.Punch, Side.In, 1f / swings);

    readonly Curve curve;
    readonly Side side;

    /// <summary>Of a punch: how much of the tween's time one swing takes.</summary>
    readonly float period;

    Ease(Curve curve, Side side, float period = 0) => (this.curve, this.side, this.period) = (curve, side, period);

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
        Curve.Punch => Swing(t),
        _ => t,
    };

    float Swing(float t)
    {
        if (t is <= 0 or >= 1) return 0;
        float firstCrest = 1 - period / 4; // the curve is to reach 1 there
        return MathF.Sin(t * MathF.Tau / period) * (1 - t) / firstCrest;
    }
}
