namespace Zephra.Engine;

/// <summary>
/// Lets the player set a number on a track, which is the object's box. The handle marks the value. The fill covers the track up to the
/// handle; its anchors must stretch it over the track.
/// </summary>
public sealed class Slider : ValueControl<float>, IDraggable
{
    readonly SceneObject handle;
    readonly SceneObject? fill;

    public Slider(SceneObject handle, SceneObject? fill = null) : base(0)
    {
        (this.handle, this.fill) = (handle, fill);
        PressedScale = 1;
    }

    public float Min { get; set => Restrict(ref field, value); }
    public float Max { get; set => Restrict(ref field, value); } = 1;

    /// <summary>
    /// The number of presses of an arrow key that lead through the whole range. Unused for whole numbers: each press changes them by 1.
    /// </summary>
    public int KeySteps { get; set; } = 20;

    /// <summary>Called when the player presses Enter or Space, as to confirm a value set with the arrow keys.</summary>
    public Action? Chosen { get; set; }

    /// <summary>Whether the value is always a whole number.</summary>
    public bool IsWhole { get; set => Restrict(ref field, value); }

    void Restrict<T>(ref T limit, T value)
    {
        limit = value;
        Value = Value;
        if (Owner != null) ShowValue(); // the same value has another position now
    }

    private protected override float Allowed(float value)
    {
        if (IsWhole) value = MathF.Round(value);
        return Math.Max(Min, Math.Min(value, Max));
    }

    private protected override void ShowValue()
    {
        float rate = Max > Min ? (Value - Min) / (Max - Min) : 0;
        handle.Anchors = Anchors.At(rate, 0.5f);
        handle.Offset = new((0.5f - rate) * handle.Width, 0); // keeps the whole handle on the track
        fill?.Anchors = fill.Anchors with { Right = rate + handle.Offset.X / Owner.Width };
    }

    void Follow(Touch touch)
    {
        float x = Owner.FromWorld(touch.Position).X - Owner.Corner.X - handle.Width / 2;
        Value = Min + (Max - Min) * Math.Clamp(x / (Owner.Width - handle.Width), 0, 1);
    }

    public override void OnTap(Touch touch) => Follow(touch);

    public void OnDragReady(Touch touch)
    {
        if (Pointer.Around(this) == null) Follow(touch);
    }

    /// <summary>Begins to move the handle. A drag up or down moves the list around the slider instead, if there's one.</summary>
    public void OnDragStart(Touch touch)
    {
        if (touch.Sideways > 0 || !touch.HandOn()) Follow(touch);
    }

    public void OnDrag(Touch touch) => Follow(touch);
    public void OnDragEnd(Touch touch) { }

    private protected override void Use() => Chosen?.Invoke();

    public override bool OnKey(Key key)
    {
        if (key is not (Key.Left or Key.Right)) return Chosen != null && base.OnKey(key);
        float step = IsWhole ? 1 : (Max - Min) / KeySteps;
        Value += key == Key.Right ? step : -step;
        return true;
    }
}
