/*
 * Draws a light that climbs the board in 0.6 seconds of game time while it fades. Enabling it
 * resets its age, so a pooled object starts afresh, and OnFrame returns it to the pool at the end.
 */
using SkiaSharp;

namespace Zephra;

/// A light that rises through the board and takes the rows along.
public sealed class TimeSlipEffect : Drawable, IFrame
{
    const float Seconds = 0.6f, Height = 0.9f;

    readonly Sprite? sprite = Sprites.Find("fx_line");
    float age;

    protected override void OnEnabled() => age = 0;

    public void OnFrame()
    {
        age += Clock.GameDelta;
        if (age >= Seconds) Pool.Abandon(Owner);
    }

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        float part = Math.Min(1, age / Seconds);
        // Negated because the canvas's y grows downwards.
        float y = -float.Lerp(Board.Ground + Height / 2, Board.Ceiling - Height / 2, Ease.OutQuad.At(part));
        sprite?.Draw(canvas, new(-Board.Side, y - Height / 2, Board.Side, y + Height / 2), SKColors.White.WithAlpha((byte)(255 * (1 - part))));
    }
}
