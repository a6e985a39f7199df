using SkiaSharp;

namespace QarthModule.Core;

/// Covers the screen so that nothing below can be pressed, for as long as somebody holds it. The latest hold decides how it looks.
sealed class IndicatorWithMessage : Drawable
{
    /// Above every popup.
    const int CanvasOrder = 30_000;
    static readonly SKColor curtain = SKColors.Black.WithAlpha(204);

    readonly List<Hold> holds = [];

    sealed class Hold(IndicatorWithMessage indicator, bool enableCurtain, string message) : IDisposable
    {
        public readonly bool EnableCurtain = enableCurtain;
        public readonly string Message = message;

        /// Ends this hold and no other; a second time does nothing.
        public void Dispose() => indicator.Release(this);
    }

    public int HoldCount => IsDestroyed ? 0 : holds.Count;

    /// The given one, or a new one where there is none or its world has gone.
    public static IndicatorWithMessage Initialize(ref IndicatorWithMessage? indicator)
    {
        if (indicator is { IsDestroyed: false }) return indicator;
        var screen = Canvas.Screen(nameof(IndicatorWithMessage), CanvasOrder);
        World.Keep(screen);
        return indicator = screen.Add(new IndicatorWithMessage());
    }

    public IDisposable Show(bool enableCurtain, string message)
    {
        var hold = new Hold(this, enableCurtain, message);
        holds.Add(hold);
        Owner.Active = true;
        return hold;
    }

    void Release(Hold hold)
    {
        holds.Remove(hold);
        Owner.Active = holds.Count > 0;
    }

    public void ReleaseLast() => Release(holds[^1]);

    public void ReleaseAll()
    {
        holds.Clear();
        Owner.Active = false;
    }

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        if (holds is not [.., { EnableCurtain: true } hold]) return;
        canvas.DrawColor(curtain);
    }
}
