namespace Zephra;

/// <summary>Leads a bar to a value, 0 being its least and 1 its greatest one.</summary>
public sealed class Gauge(Bar bar, float minValue = 0, float maxValue = 1) : Component
{
    const float Seconds = 0.5f;

    Tween? change;

    /// <summary>Starts from where the bar is. Null: it's there at once.</summary>
    public Tween? UpdateGauge(float value, bool instant = false)
    {
        change?.Kill();
        float rate = minValue + (maxValue - minValue) * value;
        if (!instant) return change = Tween.Number(bar.Rate, rate, Seconds, now => bar.Rate = now).On(this);
        bar.Rate = rate;
        return null;
    }
}
