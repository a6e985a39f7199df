using SkiaSharp;

namespace Zephra;

/// <summary>
/// The sky behind everything, which fills the window. Each page chooses its sky. Screens have no background of their own, except for some
/// that cover the whole game and bring a sky.
/// </summary>
public sealed class Backdrop : Drawable
{
    const float ChangeSeconds = 0.3f;

    static readonly SKPaint fade = new();
    static readonly PerRun<Sky> withoutPage = new(() => Sky.Lobby);
    static Backdrop? current;

    readonly Sky? own;
    SkyScene? shown, former;
    Task<SkyScene>? next;
    bool isHidden;
    double changedAt;

    Backdrop() => TakesPointer = false;

    /// <summary>Shows this sky instead of the page's, and begins to paint it at once.</summary>
    public Backdrop(Sky own) : this()
    {
        this.own = own;
        Paint(own);
    }

    /// <summary>Whether the new sky is ready. Otherwise, drawing the backdrop may have to wait for it.</summary>
    public bool IsPainted => next?.IsCompleted != false;

    /// <summary>The sky that is shown while there's no page, as at the start of the game.</summary>
    public static Sky WithoutPage { get => withoutPage.Value; set => withoutPage.Value = value; }

    static Sky OfPage => PageManager.CurrentPage?.Sky ?? WithoutPage;

    public static SceneObject Build()
    {
        var screen = Canvas.Screen("sky", int.MinValue);
        screen.Add(new Backdrop());
        return screen;
    }

    /// <summary>
    /// Begins to change to the new page's sky, without a fade. Called while a transition covers the screen. Completes when the sky can be
    /// shown.
    /// </summary>
    public static Task ChangeHidden()
    {
        if (current is not { IsDestroyed: false } backdrop) return Task.CompletedTask;
        backdrop.isHidden = backdrop.PaintNew(OfPage);
        return backdrop.next ?? Task.CompletedTask;
    }

    public static bool IsThere => current is { IsOn: true };

    /// <summary>Whether the sky looks the same as in the last frame.</summary>
    public static bool IsStill => !IsThere || current!.Fingerprint != null;

    /// <summary>Draws the sky again, in front of everything that was drawn since. An alpha of 255 hides all of that.</summary>
    public static void DrawAgain(SKCanvas canvas, SKRect box, byte alpha)
    {
        if (!IsThere) return;
        current!.Follow(OfPage);
        fade.Color = SKColors.White.WithAlpha(alpha);
        if (alpha < 255) canvas.SaveLayer(fade);
        else canvas.Save();
        canvas.Translate(box.Left, box.Top);
        current.shown!.Draw(canvas, (float)Clock.Game);
        canvas.Restore();
    }

    /// <summary>Begins to paint the first sky while the rest of the game is still being built.</summary>
    protected override void OnCreated()
    {
        if (own != null) return;
        current = this;
        if (!Sprites.Immediate) Paint(WithoutPage);
    }

    void Paint(Sky sky)
    {
        var scene = new SkyScene(sky);
        next = Sprites.Immediate ? Task.FromResult(scene.Paint()) : Task.Run(scene.Paint);
    }

    /// <summary>
    /// Begins to paint this sky, unless it's shown already or the last painting isn't over. Returns whether it has begun.
    /// </summary>
    bool PaintNew(Sky sky)
    {
        if (next != null || shown?.Fits(sky) == true) return false;
        Paint(sky);
        return true;
    }

    void Follow(Sky sky)
    {
        PaintNew(sky);
        // Wait for the first sky: without one the game's first picture would be empty.
        if (next == null || shown != null && !next.IsCompleted) return;
        former?.Dispose();
        former = shown;
        shown = next.Result.Keep();
        next = null;
        // There's no fade behind a transition, or if only the window's size has changed.
        changedAt = isHidden || former?.Sky == shown.Sky ? double.NegativeInfinity : Clock.Game;
        isHidden = false;
    }

    protected override int? Fingerprint =>
        next == null && former == null && shown is { IsStill: true } && shown.Fits(own ?? OfPage) ? 0 : null;

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        Follow(own ?? OfPage);
        canvas.Translate(box.Left, box.Top);
        float seconds = (float)Clock.Game, change = (float)(Clock.Game - changedAt) / ChangeSeconds;
        if (former != null && change < 1)
        {
            former.Draw(canvas, seconds);
            fade.Color = SKColors.White.WithAlpha((byte)(255 * change));
            canvas.SaveLayer(fade);
            shown!.Draw(canvas, seconds);
            canvas.Restore();
            return;
        }
        former?.Dispose();
        former = null;
        shown!.Draw(canvas, seconds);
    }

    protected override void OnDestroyed()
    {
        former?.Dispose();
        shown?.Dispose();
    }
}
