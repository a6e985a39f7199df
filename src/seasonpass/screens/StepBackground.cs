using SkiaSharp;

namespace Zephra;

/// <summary>
/// The background of a step: a free and a premium half with a line between them, and the pattern of the season's holiday.
/// </summary>
public sealed class StepBackground : Drawable
{
    /// <summary>How long a step takes to light up when it opens.</summary>
    public const float OpenSeconds = 0.4f;

    const float LineWidth = 18, Edge = 3, PatternHeight = 800;

    static readonly SKColor lit = new(0x1AFFFFFF), shade = new(0x380A0E28);

    readonly SKPaint paint = new();
    PremiumPassTheme theme = PremiumPassTheme.Plain;
    Sprite? pattern;
    float top;

    /// <summary>How far the step has lit up: from 0 if it's locked to 1 if it's open.</summary>
    public float Openness { get; set; }

    /// <summary>Sets the look of the background. `top` is its distance from the top of the track, in canvas units.</summary>
    public void Show(PremiumPassTheme theme, float top, bool isOpen)
    {
        (this.theme, this.top, Openness) = (theme, top, isOpen ? 1 : 0);
        pattern = theme.IsPlain ? null : Sprites.Find(theme.Pattern);
    }

    public void LightUp() => _ = Tween.Number(Openness, 1, OpenSeconds, part => Openness = part).On(this);

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        float middle = box.MidX;
        Fill(canvas, box.Left, box.Top, middle - box.Left, box.Height, Mix(theme.Locked.Free, theme.Open.Free));
        Fill(canvas, middle, box.Top, box.Right - middle, box.Height, Mix(theme.Locked.Premium, theme.Open.Premium));
        Fill(canvas, middle - LineWidth / 2, box.Top, LineWidth, box.Height, Mix(theme.Locked.Line, theme.Open.Line));
        if (pattern != null) DrawPattern(canvas, box, pattern);
        Fill(canvas, box.Left, box.Top, box.Width, Edge, lit);
        Fill(canvas, box.Left, box.Bottom - Edge, box.Width, Edge, shade);
    }

    /// <summary>Draws the pattern so that it continues from one step to the next.</summary>
    void DrawPattern(SKCanvas canvas, SKRect box, Sprite pattern)
    {
        canvas.Save();
        canvas.ClipRect(box);
        for (float y = box.Top - top % PatternHeight; y < box.Bottom; y += PatternHeight)
            pattern.Draw(canvas, SKRect.Create(box.Left, y, box.Width, PatternHeight), SKColors.Black.WithAlpha(theme.PatternAlpha));
        canvas.Restore();
    }

    void Fill(SKCanvas canvas, float x, float y, float width, float height, SKColor color)
    {
        paint.Color = color;
        canvas.DrawRect(x, y, width, height, paint);
    }

    SKColor Mix(SKColor locked, SKColor open) =>
        new(Part(locked.Red, open.Red), Part(locked.Green, open.Green), Part(locked.Blue, open.Blue));

    byte Part(byte locked, byte open) => (byte)(locked + (open - locked) * Openness);
}
