using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>Something that was in a chest: it flies out and comes to rest where it can be seen.</summary>
public sealed class EventPrize : Component
{
    const float Side = 96, Widest = 130, GlowSide = 128, FlightSeconds = 0.3f;

    readonly Picture picture;
    readonly Label count;

    /// <summary>The prize can't be seen yet.</summary>
    public EventPrize(SceneObject on)
    {
        on.Put(new("prize") { this }, 0, 0, 0, 0);
        Owner.Picture("fx_glow", -GlowSide / 2, -GlowSide / 2, GlowSide, GlowSide).Color = SKColors.White.WithAlpha(128);
        picture = Owner.Picture("icon_ruby", 0, 0, Side, Side);
        count = Owner.Text("", -25, 15, 100, 40, 27.5f, Tone.Ink);
        Owner.Scale = default;
    }

    /// <summary>From place to place, seen from the middle of what it's on, and to so many times its size; y points up.</summary>
    public void Fly(string sprite, string text, Vector2 from, Vector2 to, float scale, float delay)
    {
        picture.Name = sprite;
        picture.FitSize();
        if (picture.Owner.Width > Widest) picture.FitSize(Widest / picture.Owner.Width);
        picture.Owner.Position = default;
        count.Text = text;
        Owner.Scale = default;
        Owner.Position = from;
        _ = Owner.MoveTo(to, FlightSeconds).Ease(Ease.OutBack).After(delay);
        _ = Owner.ScaleTo(scale, FlightSeconds).Ease(Ease.OutBack).After(delay);
    }

    public void Hide()
    {
        Tween.Complete(Owner);
        Owner.Scale = default;
    }
}
