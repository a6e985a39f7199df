using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>The scene of a video: a balloon brings the reward and lands in the last second.</summary>
sealed class BalloonScene : AdScene
{
    const float Seconds = 6, LandingSeconds = 1, SwingSeconds = 2.4f;

    /// <summary>How far the balloon swings to each side, in degrees.</summary>
    const float Swing = 3;

    /// <summary>How far the balloon moves up and down, in canvas units.</summary>
    const float Ride = 10;

    /// <summary>The balloon's scale when it has landed.</summary>
    const float FarScale = 0.14f;

    /// <summary>The landing place on the distant island, relative to the scene's corner.</summary>
    static readonly Vector2 landing = new(486, -764);

    readonly SceneObject balloon, parcel;
    readonly Vector2 air;

    public BalloonScene() : base(Sky.Adventure, Seconds, "Your reward is on its way!", "Stay until it has landed")
    {
        var rays = Scene.Picture("fx_rays", -192, -112, 1024, 1024);
        rays.Color = SKColors.White.WithAlpha(77);
        rays.Owner.Add(new ShineRotate(-30));
        Glow(SKColors.White.WithAlpha(60), -64, 36, 768);
        var far = SKColors.White.WithAlpha(153);
        Cloud(-6, 212, 151, 36, far);
        Cloud(504, 287, 173, -60, far);
        Scene.Picture("img_island", 444, 669, 184, 202);
        Scene.Picture("img_pinwheel", 494, 678, 84, 84).Owner.Add(new ShineRotate(-120));
        Kite(67, 397, 50, 16).Add(new BounceAnimation(Direction.Vertical, 14, 2));
        Kite(531, 491, 34, -14).Add(new BounceAnimation(Direction.Vertical, -10, 1.6f));
        balloon = Scene.Picture("img_balloon", 89, 146, 402, 600).Owner;
        air = balloon.Offset;
        Cloud(-36, 739, 292, 60, SKColors.White);
        Cloud(362, 792, 216, -60, SKColors.White);
        parcel = Bar.Owner.Picture("icon_parcel", 0, -20, 77, 77).Owner;
        Bar.Owner.Picture("icon_home_on", 434, -20, 67, 67);
    }

    protected override void Move(float passed)
    {
        float phase = passed * Seconds / SwingSeconds * MathF.Tau;
        float down = Ease.InOutCubic.At(Math.Max(0, 1 - (1 - passed) * Seconds / LandingSeconds));
        balloon.Rotation = Swing * MathF.Sin(phase) * (1 - down);
        balloon.Offset = Vector2.Lerp(air + new Vector2(0, Ride * MathF.Sin(phase / 2)), landing, down);
        balloon.Scale = new(1 + (FarScale - 1) * down);
        parcel.Offset = parcel.Offset with { X = 38 + passed * (Bar.Owner.Width - 76) };
    }
}
