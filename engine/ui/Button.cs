using SkiaSharp;

namespace Zephra.Engine;

public class Button(Action<SceneObject>? tapped = null) : Control
{
    /// <summary>
    /// The time until a new button that costs something is awake: by then, players have seen that the screen has changed.
    /// </summary>
    const double WakeSeconds = 0.6;

    /// <summary>The looks of a button that wakes up: it begins half transparent, and is opaque only once it's awake.</summary>
    static readonly SKColorFilter[] wakingLooks = [.. Enumerable.Range(128, 64)
        .Select(alpha => SKColorFilter.CreateBlendMode(SKColors.White.WithAlpha((byte)alpha), SKBlendMode.DstIn))];

    double newSince = double.NegativeInfinity;

    /// <summary>Called with the button's object. Add listeners with +=, replace all with =, remove all with null.</summary>
    public Action<SceneObject>? Tapped { get; set; } = tapped;

    /// <summary>
    /// Whether a click costs the player something. Such a button first fades in, and ignores clicks until it's awake: they were meant for
    /// what was there before.
    /// </summary>
    public bool CostsSomething
    {
        get;
        set
        {
            if (field != value) MarkAsNew();
            field = value;
        }
    }

    public bool IsAwake => Wakefulness >= 1;

    /// <summary>From 0 for a new button to 1 or more for one that is awake.</summary>
    double Wakefulness => CostsSomething ? (Clock.SinceStart - newSince) / WakeSeconds : 1;

    /// <summary>Called when the button appears, when it can be reached again, and when it gets another effect.</summary>
    public void MarkAsNew() => newSince = Clock.SinceStart;

    /// <summary>Marks all buttons as new. Called when something has gone that covered them or was in their place.</summary>
    public static void MarkAllAsNew()
    {
        foreach (var button in World.All<Button>()) button.MarkAsNew();
    }

    private protected override bool Answers => IsAwake;

    private protected override void Use()
    {
        if (IsAwake) Tapped.Call(Owner); // the button may have got another effect since it was pressed
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        MarkAsNew();
    }

    internal override SKColorFilter? Look =>
        IsAwake || !Interactable ? base.Look : wakingLooks[(int)(Wakefulness * Wakefulness * wakingLooks.Length)];
}
