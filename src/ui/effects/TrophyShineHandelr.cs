using SkiaSharp;

namespace Zephra;

/// <summary>Sweeps a band of light over its object's picture again and again.</summary>
public sealed class TrophyShineHandelr(float speed = 1, float interval = 1) : Drawable, IFrame
{
    /// <summary>The band of light, for a picture that is one unit wide. It slants like the paper folds in the sprites.</summary>
    static readonly SKPaint band = new()
    {
        BlendMode = SKBlendMode.SrcIn,
        Shader = SKShader.CreateLinearGradient(new(-0.2f, -0.1f), new(0.2f, 0.1f),
            [SKColors.Transparent, SKColors.White.WithAlpha(170), SKColors.Transparent], SKShaderTileMode.Clamp),
    };

    /// <summary>The seconds until the next sweep.</summary>
    float rest;

    /// <summary>The progress of the current sweep, from 0 to 1.</summary>
    float progress;

    protected override void OnEnabled() => rest = progress = 0;

    public void OnFrame()
    {
        if (rest > 0)
        {
            rest -= Clock.GameDelta;
            return;
        }
        progress += Clock.GameDelta * speed;
        if (progress <= 1) return;
        progress = 0;
        rest = interval;
    }

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        if (progress == 0 || Owner.Get<Picture>()?.Sprite is not { } sprite) return;
        canvas.SaveLayer();
        sprite.Draw(canvas, box, SKColors.White, SpriteBlend.Flat);
        canvas.Translate(box.Left + box.Width * (1.5f * progress - 0.25f), box.MidY);
        canvas.Scale(box.Width);
        canvas.DrawPaint(band);
        canvas.Restore();
    }
}
