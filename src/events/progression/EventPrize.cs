using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>A reward that flies out of a chest and comes to rest where it can be seen.</summary>
public sealed class EventPrize : Component
{
    const float Side = 96, MaxWidth = 130, GlowSide = 128, FlightSeconds = 0.3f;

    readonly Picture picture;
    readonly Label count;

    /// <summary>Adds the reward to an object. It's invisible until it flies.</summary>
    public EventPrize(SceneObject on)
    {
        on.Put(new("prize") { this }, 0, 0, 0, 0);
        Owner.Picture("fx_glow", -GlowSide / 2, -GlowSide / 2, GlowSide, GlowSide).Color = SKColors.White.WithAlpha(128);
        picture = Owner.Picture("icon_ruby", 0, 0, Side, Side);
        count = Owner.Text("", -25, 15, 100, 40, 27.5f, Tone.Ink);
        Owner.Scale = default;
    }

    /// <summary>
    /// Lets the reward fly and grow to this scale. `from` and `to` are relative to the middle of the object that the reward is on; y points
    /// up.
    /// </summary>
    public void Fly(string sprite, string text, Vector2 from, Vector2 to, float scale, float delay)
    {
        picture.Name = sprite;
        picture.FitSize();
        if (picture.Owner.Width > MaxWidth) picture.FitSize(MaxWidth / picture.Owner.Width);
        picture.Owner.Position = default;
        count.Text = text;
        Owner.Scale = default;
        Owner.Position = from;
        Owner.MoveTo(to, FlightSeconds).Ease(Ease.OutBack).After(delay);
        Owner.ScaleTo(scale, FlightSeconds).Ease(Ease.OutBack).After(delay);
    }

    public void Hide()
    {
        Tween.Complete(Owner);
        Owner.Scale = default;
    }
}
