namespace Zephra;

/// A bar that is full when a number has got to its greatest value. Both numbers stand on it.
public sealed class GaugeWithText : Component
{
    /// From the edge of the track to the fill, and what the track is higher.
    const float Inset = 4.5f, Higher = 11;

    readonly SceneObject fillImage;
    readonly Label gaugeText;
    float current;
    Tween? change;

    /// Measured as all parts of a screen are.
    public GaugeWithText(SceneObject on, float x, float y, float width, float height, string fill = "ui_bar_fill_aqua")
    {
        var track = on.Panel("ui_bar_track", x, y, width, height);
        fillImage = track.Picture(fill, Inset, Inset, height - Higher, height - Higher).Owner;
        fillImage.Pivot = new(0, 0.5f);
        fillImage.Offset = fillImage.Offset with { X = Inset };
        gaugeText = track.Text("", 0, 0, width, height, height * 0.55f, Tone.Ink);
        track.Add(this);
        Show(0);
    }

    public int MaxValue { get; private set; }
    public bool IsFull => current == MaxValue;

    /// Leads the bar from where it is to the value. Null: it's there at once.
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
        float rate = MaxValue > 0 ? Math.Clamp(value / MaxValue, 0, 1) : 0;
        fillImage.Active = rate > 0;
        fillImage.Width = Math.Max(fillImage.Height, rate * (Owner.Width - 2 * Inset));
        gaugeText.Text = $"{(int)MathF.Round(value)}/{MaxValue}";
    }
}
