/*
 * Builds the pooled effect for the last broken block: two added lights and a celebration inside
 * one object, faded together. Build runs once per object, while MovingEffect calls Shine at each
 * showing and then returns the object to the pool.
 */
using SkiaSharp;

namespace Zephra;

/// <summary>Light and confetti at the position of the last block to break.</summary>
static class LastHit
{
    const float Size = 666, ShownSeconds = 1.2f, FadeSeconds = 0.5f;

    public static SceneObject Build()
    {
        var burst = new SceneObject("burst", Size, Size) { new Fade() };
        burst.Scale = new(1 / Canvas.PerUnit);
        var celebration = new Celebration(burst, Size / 2, Size / 2, Size, confetti: 44);
        Light("fx_glow", 333, 0.4f);
        Light("fx_spark", 83, 1);
        return new("LastHit") { burst, new MovingEffect(_ => Shine(burst, celebration)) };

        void Light(string sprite, float size, float alpha)
        {
            // Centres the light: a size of 333 leaves a margin of (666 - 333) / 2 = 166.5 on each
            // side.
            var light = burst.Picture(sprite, (Size - size) / 2, (Size - size) / 2, size, size);
            light.Blend = SpriteBlend.Add;
            light.Color = SKColors.White.WithAlpha((byte)(255 * alpha));
        }
    }

    static Tween Shine(SceneObject burst, Celebration celebration)
    {
        var fade = burst.Get<Fade>()!;
        // The last showing ended at an alpha of 0, so a reused object would stay invisible without
        // this.
        fade.Alpha = 1;
        celebration.Show(true);
        return new Sequence().Wait(ShownSeconds).Append(fade.AlphaTo(0, FadeSeconds));
    }
}
