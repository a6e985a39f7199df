using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>
/// Dims the whole window behind a popup and keeps the pointer from it. Of what is there, only the sky stays, unless the popup wants more.
/// </summary>
public sealed class Curtain : FullCover, IColored
{
    /// <summary>What follows a popup, another one or a page, begins within the first of these.</summary>
    const float StaySeconds = 0.06f, RiseSeconds = 0.2f;

    static Curtain? rising;

    /// <summary>The alpha at which the curtain has hidden all but the sky; 0 where what lies behind it stays in sight.</summary>
    byte clearAt;

    public SKColor Color { get; set; } = Tone.Curtain;

    /// <summary>It falls on a part of a popup, which is seen behind it.</summary>
    public bool KeepsView { get; init; }

    /// <summary>Goes on from where the last curtain has come to.</summary>
    public void Fall(float alpha, float seconds)
    {
        bool isClearing = !KeepsView && PageManager.CurrentPage != null && Owner.GetUpwards<PopupHandler>() is { KeepsView: false };
        clearAt = isClearing ? (byte)MathF.Round(alpha * 255) : (byte)0;
        Begin();
        this.AlphaTo(alpha, seconds);
    }

    /// <summary>Where the last curtain has come to, if it's still rising.</summary>
    bool Begin()
    {
        Color = Color.WithAlpha(0);
        if (rising is not { IsDestroyed: false }) return false;
        Color = rising.Color;
        rising.Owner.Destroy();
        return true;
    }

    /// <summary>Over a page that makes room for another. What a popup has hidden of it doesn't show up once more.</summary>
    internal void Cover()
    {
        clearAt = Begin() ? rising!.clearAt : (byte)0;
        if (clearAt > 0) Color = Color.WithAlpha(clearAt); // as dark as behind the popup
    }

    /// <summary>For the new page.</summary>
    internal void Uncover() => (Color, clearAt) = (Color.WithAlpha(255), 0);

    /// <summary>Once the popup has gone, which takes so many seconds. Nothing flickers where something else follows at once.</summary>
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
