namespace Zephra;

/// <summary>Animates a bar to a value from 0 to 1. At 0, the filled share of the bar is `minValue`; at 1, it's `maxValue`.</summary>
public sealed class Gauge(Bar bar, float minValue = 0, float maxValue = 1) : Component
{
    const float Seconds = 0.5f;

    Tween? change;

    /// <summary>
    /// Animates the bar from its current value to the given one. Returns the animation, or null if the value is set at once.
    /// </summary>
    public Tween? UpdateGauge(float value, bool instant = false)
    {
        change?.Kill();
        float rate = minValue + (maxValue - minValue) * value;
        if (!instant) return change = Tween.Number(bar.Rate, rate, Seconds, now => bar.Rate = now).On(this);
        bar.Rate = rate;
        return null;
    }
}
