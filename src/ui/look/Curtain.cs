using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>
/// Dims the whole window behind a popup and stops the pointer. It also hides the page, so that only the sky stays visible, unless the popup
/// wants to keep the view.
/// </summary>
public sealed class Curtain : FullCover, IColored
{
    /// <summary>
    /// How long the curtain stays dark after a popup has closed, in seconds. If another popup or a page follows, it begins within this
    /// time.
    /// </summary>
    const float StaySeconds = 0.06f;

    /// <summary>How long the curtain takes to disappear, in seconds.</summary>
    const float RiseSeconds = 0.2f;

    static Curtain? rising;

    /// <summary>The alpha at which the curtain has hidden everything but the sky. 0 if everything behind it stays visible.</summary>
    byte clearAt;

    public SKColor Color { get; set; } = Tone.Curtain;

    /// <summary>Whether everything behind the curtain stays visible, as when it only dims a part of a popup.</summary>
    public bool KeepsView { get; init; }

    /// <summary>Darkens the window, beginning with the darkness that the last curtain has at this moment.</summary>
    public void Fall(float alpha, float seconds)
    {
        bool isClearing = !KeepsView && PageManager.CurrentPage != null && Owner.GetUpwards<PopupHandler>() is { KeepsView: false };
        clearAt = isClearing ? (byte)MathF.Round(alpha * 255) : (byte)0;
        Begin();
        this.AlphaTo(alpha, seconds);
    }

    /// <summary>Takes over the colour of the last curtain and removes it. Returns false if it has gone already.</summary>
    bool Begin()
    {
        Color = Color.WithAlpha(0);
        if (rising is not { IsDestroyed: false }) return false;
        Color = rising.Color;
        rising.Owner.Destroy();
        return true;
    }

    /// <summary>
    /// Called before the curtain covers a page that is being replaced. Anything that a popup has hidden on that page doesn't appear once
    /// more.
    /// </summary>
    internal void Cover()
    {
        clearAt = Begin() ? rising!.clearAt : (byte)0;
        if (clearAt > 0) Color = Color.WithAlpha(clearAt); // as dark as behind the popup
    }

    /// <summary>Called when the new page has taken the old one's place behind the curtain.</summary>
    internal void Uncover() => (Color, clearAt) = (Color.WithAlpha(255), 0);

    /// <summary>
    /// Lets the curtain disappear after the popup, which takes popupSeconds to close. If something else follows at once, nothing flickers.
    /// </summary>
    public void Rise(float popupSeconds = 0)
    {
        rising = new Curtain { Color = Color, clearAt = clearAt, TakesPointer = false };
        var screen = Canvas.Screen("rising curtain", Owner.Parent!.Get<Canvas>()!.Order - 1);
        screen.Add(rising);
        screen.SetParent(null);
        rising.AlphaTo(0, RiseSeconds).Ease(Ease.InQuad).After(popupSeconds + StaySeconds).Then(screen.Destroy);
        Color = Color.WithAlpha(0);
    }

    protected override bool Covers(Vector2 inBox) => true;

    protected override bool IsSeen => Color.Alpha > 0;

    protected override bool HidesAll => clearAt > 0 && Color.Alpha >= clearAt && Backdrop.IsThere;

    protected override int? Fingerprint => clearAt == 0 || !IsSeen || Backdrop.IsStill ? Color.GetHashCode() : null;

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        if (clearAt > 0 && Color.Alpha > 0) Backdrop.DrawAgain(canvas, box, (byte)Math.Min(255, 255 * Color.Alpha / clearAt));
        canvas.DrawColor(Color, SKBlendMode.SrcOver);
    }
}
