namespace Zephra;

/// <summary>Animates a bar to a value, and writes the value and its maximum on it.</summary>
public sealed class GaugeWithText(Bar bar) : Component
{
    float current;
    Tween? change;

    public int MaxValue { get; private set; }
    public bool IsFull => current == MaxValue;

    /// <summary>
    /// Animates the bar from its current value to the given one. Returns the animation, or null if the value is set at once.
    /// </summary>
    public Tween? UpdateGauge(int value, int maxValue, bool instant = false, float duration = 0.5f)
    {
        change?.Kill();
        MaxValue = maxValue;
        if (!instant && maxValue > 0) return change = Tween.Number(current, value, duration, Show).On(this);
        Show(maxValue > 0 ? value : 0);
        return null;
    }

    void Show(float value)
    {
        current = value;
        bar.Rate = MaxValue > 0 ? value / MaxValue : 0;
        bar.Label.Text = $"{(int)MathF.Round(value)}/{MaxValue}";
    }
}
