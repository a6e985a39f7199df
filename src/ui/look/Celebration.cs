using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>Rotating rays and a burst of confetti, for rewards and wins.</summary>
public sealed class Celebration : Component
{
    /// <summary>How fast the rays turn, in degrees per second.</summary>
    const float RaysSpeed = 30;

    public static readonly SKColor[] ConfettiColors =
        [Tone.Lemon.Base, Tone.Emerald.Base, Tone.Azure.Base, Tone.Violet.Base, Tone.Pink.Base, Tone.Vermilion.Base];

    readonly Particles confetti;

    /// <summary>
    /// Adds the rays and the confetti to a screen. Parts that are to be in front of them have to be added later. The size is that of the
    /// rays.
    /// </summary>
    public Celebration(SceneObject body, float middleX, float middleY, float size, int confetti = 30)
    {
        body.Put(new("celebration") { this }, middleX - size / 2, middleY - size / 2, size, size);
        Rays(Owner, size / 2, size / 2, size);
        this.confetti = Owner.Put(new("confetti"), size / 2 - 120, size / 2 - 70, 240, 60).Add(new Particles("fx_confetti")
        {
            PlaysWhenShown = false, Burst = confetti, Life = (2.5f, 4), Direction = (20, 160), Speed = (350, 1000),
            Gravity = 330, Drag = 1.6f, Spin = (-90, 90), Tumble = (120, 360), Scale = (0.8f, 1.2f), Colors = ConfettiColors,
        });
    }

    /// <summary>Adds rays without confetti, for rewards that can be claimed.</summary>
    public static SceneObject Rays(SceneObject on, float middleX, float middleY, float size)
    {
        var rays = on.Picture("fx_rays", middleX - size / 2, middleY - size / 2, size, size);
        rays.Color = SKColors.White.WithAlpha(128);
        rays.Owner.Add(new ShineRotate(RaysSpeed));
        return rays.Owner;
    }

    /// <summary>
    /// Adds small stars that appear together with the rays. X and Y are the stars' centres, in the same coordinates as the centre of the
    /// rays.
    /// </summary>
    public Celebration Sparks(params ReadOnlySpan<(float X, float Y, float Size)> places)
    {
        Vector2 corner = new(Owner.Offset.X - Owner.Width / 2, -Owner.Offset.Y - Owner.Height / 2);
        Owner.Put(new("sparks"), -corner.X, -corner.Y, 0, 0).Sparks(places);
        return this;
    }

    public void Show(bool isWon)
    {
        Owner.Active = isWon;
        if (isWon) confetti.Play();
    }
}
