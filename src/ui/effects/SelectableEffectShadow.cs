namespace Zephra;

/// <summary>Moves the letters of a button down onto their shadows while it's pressed.</summary>
public sealed class SelectableEffectShadow : Component, IPressable, IFrame
{
    const float FadeSeconds = 0.1f;

    (Label Label, float Drop)[] baseDistances = [];
    bool pressed;

    /// <summary>How far the letters have moved down: 0 is not at all, 1 is completely.</summary>
    float sunk;

    protected override void OnCreated() => baseDistances = [.. Owner.All<Label>().Select(label => (label, label.Style.Drop))];

    public void OnPress(Touch touch) => pressed = true;
    public void OnRelease(Touch touch) => pressed = false;

    public void OnFrame()
    {
        bool isDown = pressed && Pointer.Over?.IsPartOf(Owner) == true;
        Sink(Math.Clamp(sunk + (isDown ? 1 : -1) * Clock.FrameDelta / FadeSeconds, 0, 1));
    }

    public void ResetDistance() => Sink(0);

    void Sink(float to)
    {
        if (sunk == to) return;
        sunk = to;
        foreach (var (label, drop) in baseDistances) label.Style = label.Style with { Drop = drop * (1 - sunk) };
    }

    protected override void OnDisabled()
    {
        pressed = false;
        ResetDistance();
    }
}
