using SkiaSharp;

namespace QarthModule.Core;

/// <summary>
/// Covers the screen while the player has to wait, so that nothing can be pressed. Each piece of code that makes the player wait adds a
/// hold. The latest hold decides how the cover looks. Popups that were opened after a hold can still be used, as the code may be waiting
/// for the player's answer there. Every hold ends after some time, even if nobody has released it.
/// </summary>
sealed class IndicatorWithMessage : Component, IFrame
{
    /// <summary>The sorting order of the indicator: above every popup.</summary>
    const int CanvasOrder = 30_000;

    const byte CurtainAlpha = 204;
    const float SecondsATurn = 1.2f;

    /// <summary>
    /// How long the curtain takes to fade in. The first frames hardly darken the screen: else it would flash whenever the services answer
    /// at once.
    /// </summary>
    const float FadeSeconds = 0.4f;

    /// <summary>
    /// The longest time for which a hold covers the screen. After this time the hold ends, even if its code is still waiting.
    /// </summary>
    const float MaxHoldSeconds = 20;

    readonly List<Hold> holds = [];
    readonly Curtain curtain = new();
    readonly Label message = new("", new(25) { Outline = new(0xFF120C33) });
    readonly SceneObject indicator;

    /// <summary>The latest hold that covers the screen now.</summary>
    Hold? shown;

    /// <summary>Seconds since the curtain began to fade in.</summary>
    float curtainSeconds;

    sealed class Hold(IndicatorWithMessage indicator, bool enableCurtain, string message) : IDisposable
    {
        public string Message = message;
        public float Seconds;
        readonly int popups = PopupManager.ShowCount;

        public bool Covers => !PopupManager.IsAwaitingAnswer(popups);

        /// <summary>Whether the curtain darkens the screen. It doesn't while a popup opens for which the player has waited.</summary>
        public bool IsDark => enableCurtain && !PopupManager.HasNewer(popups);

        /// <summary>Ends this hold only. A second call does nothing.</summary>
        public void Dispose() => indicator.Release(this);
    }

    IndicatorWithMessage()
    {
        indicator = new("indicator", 132, 132) { new Picture("img_pinwheel") { TakesPointer = false } };
        var screen = Canvas.Screen(nameof(IndicatorWithMessage), CanvasOrder);
        screen.Add(curtain);
        screen.Add(indicator);
        screen.Add(new SceneObject("message", 560, 80) { message });
        message.Owner.Y = -115;
        screen.Add(this);
        World.Keep(screen);
    }

    /// <summary>Returns the given indicator, or a new one if there's none or if it was destroyed with its scene.</summary>
    public static IndicatorWithMessage Initialize(ref IndicatorWithMessage? indicator) =>
        indicator = indicator is { IsDestroyed: false } ? indicator : new();

    public bool IsCovering => !IsDestroyed && curtain.IsOn;

    public bool IsHeld => Latest != null;

    Hold? Latest => IsDestroyed ? null : holds.LastOrDefault();

    /// <summary>The message of the latest hold. It's only visible if the hold enables the curtain.</summary>
    public string Text
    {
        get => Latest?.Message ?? "";
        set
        {
            if (Latest is not { } latest) return;
            latest.Message = value;
            Refresh();
        }
    }

    public IDisposable Show(bool enableCurtain, string message)
    {
        var hold = new Hold(this, enableCurtain, message);
        holds.Add(hold);
        Refresh();
        return hold;
    }

    void Release(Hold hold)
    {
        holds.Remove(hold);
        Refresh();
    }

    /// <summary>Releases the oldest hold, whoever has added it. If others remain, the latest one decides how the indicator looks.</summary>
    public void ReleaseOldest() => Release(holds[0]);

    public void ReleaseAll()
    {
        holds.Clear();
        Refresh();
    }

    void Refresh()
    {
        Owner.Active = holds.Count > 0;
        shown = holds.FindLast(hold => hold.Covers);
        curtain.Enabled = shown != null;
        ShowCurtain();
        message.Say(shown?.Message ?? "");
    }

    void ShowCurtain()
    {
        if (shown?.IsDark != true) curtainSeconds = 0;
        float share = Math.Min(1, curtainSeconds / FadeSeconds);
        curtain.Color = SKColors.Black.WithAlpha((byte)(CurtainAlpha * share * share));
        indicator.Active = message.Owner.Active = share >= 1;
    }

    public void OnFrame()
    {
        foreach (var hold in holds)
            if (hold.Covers) hold.Seconds += Clock.FrameDelta;
        holds.RemoveAll(hold => hold.Seconds > MaxHoldSeconds);
        if (holds.FindLast(hold => hold.Covers) != shown || holds.Count == 0) Refresh();
        curtainSeconds += Clock.FrameDelta;
        ShowCurtain();
        indicator.Rotation -= 360 / SecondsATurn * Clock.FrameDelta;
    }
}
