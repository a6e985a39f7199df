using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>
/// Darkens the whole window behind a popup, and keeps the player from pressing anything there. It also hides the page, so that only the sky
/// is left behind the popup. Some popups keep the page visible.
/// </summary>
public sealed class Curtain : FullCover, IColored
{
    /// <summary>
    /// How long the curtain stays after a popup has closed. If another popup or page follows within this time, nothing flickers.
    /// </summary>
    const float StaySeconds = 0.06f;

    /// <summary>How long the curtain takes to fade out.</summary>
    const float RiseSeconds = 0.2f;

    static Curtain? rising;

    /// <summary>The alpha at which the curtain has hidden everything but the sky. 0 if everything stays visible.</summary>
    byte clearAt;

    public SKColor Color { get; set; } = Tone.Curtain;

    /// <summary>Whether everything behind the curtain stays visible, only darker. Set for the curtain behind a bubble.</summary>
    public bool KeepsView { get; init; }

    /// <summary>Fades the curtain in. If the last curtain is still fading out, this one continues from there.</summary>
    public void Fall(float alpha, float seconds)
    {
        bool isClearing = !KeepsView && PageManager.CurrentPage != null && Owner.GetUpwards<PopupHandler>() is { KeepsView: false };
        clearAt = isClearing ? (byte)MathF.Round(alpha * 255) : (byte)0;
        Begin();
        this.AlphaTo(alpha, seconds);
    }

    /// <summary>Takes over the colour of the last curtain if that is still fading out. Returns false if there's no such curtain.</summary>
    bool Begin()
    {
        Color = Color.WithAlpha(0);
        if (rising is not { IsDestroyed: false }) return false;
        Color = rising.Color;
        rising.Owner.Destroy();
        return true;
    }

    /// <summary>
    /// Covers the old page when another one follows. If the curtain of a popup still hides the old page, the page stays hidden.
    /// </summary>
    internal void Cover()
    {
        clearAt = Begin() ? rising!.clearAt : (byte)0;
        if (clearAt > 0) Color = Color.WithAlpha(clearAt); // as dark as behind the popup
    }

    /// <summary>Makes the curtain opaque in front of the new page, so that it can fade out from there.</summary>
    internal void Uncover() => (Color, clearAt) = (Color.WithAlpha(255), 0);

    /// <summary>
    /// Fades the curtain out after the popup has closed, which takes `popupSeconds`. If another popup or page follows at once, it takes the
    /// curtain over, and nothing flickers.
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
