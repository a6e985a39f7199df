using SkiaSharp;

namespace Zephra;

/// <summary>A picture in the sky. `X` and `Y` are its centre in canvas units from the screen's upper left corner.</summary>
sealed record SkyPart(Sprite Sprite, float X, float Y, float Width, float Alpha = 1)
{
    /// <summary>How far a picture must have left the window before it comes back on the other side, in canvas units.</summary>
    const float Margin = 120;

    const float SwaySeconds = 7;

    static readonly SKColorFilter night = SKColorFilter.CreateBlendMode(new(0xFF4F4390), SKBlendMode.Modulate);

    /// <summary>The speed to the right, in canvas units per second.</summary>
    public float Wind { get; init; }

    /// <summary>The speed downwards, in canvas units per second.</summary>
    public float Fall { get; init; }

    /// <summary>How far the picture moves up and down from its position, in canvas units.</summary>
    public float Sway { get; init; }

    /// <summary>The phase of the movement up and down, in radians: pictures with the same phase move together.</summary>
    public float Phase { get; init; }

    /// <summary>The angle at the beginning, in degrees clockwise.</summary>
    public float Angle { get; init; }

    /// <summary>How fast the picture turns, in degrees per second clockwise.</summary>
    public float Spin { get; init; }

    public bool IsMirrored { get; init; }

    /// <summary>Whether the picture has the dark colours of the night.</summary>
    public bool IsDark { get; init; }

    SKRect Box
    {
        get
        {
            float height = Width * Sprite.Height / Sprite.Width;
            return new(-Width / 2, -height / 2, Width / 2, height / 2);
        }
    }

    /// <summary>Draws the picture where the wind has carried it after this number of seconds.</summary>
    public void Draw(SKCanvas canvas, SKRect area, float seconds)
    {
        float x = Wind == 0 ? X : Wrap(X + Wind * seconds, area.Left, area.Right);
        float y = Fall == 0 ? Y : Wrap(Y + Fall * seconds, area.Top, area.Bottom);
        Place(canvas, x, y + Sway * MathF.Sin(seconds * MathF.Tau / SwaySeconds + Phase), Angle + Spin * seconds % 360);
        Sprite.Draw(canvas, Box, SKColors.White.WithAlpha((byte)(Alpha * 255)));
        canvas.Restore();
    }

    /// <summary>Draws the picture at its initial position. Can be called from any thread.</summary>
    public void Paint(SKCanvas canvas)
    {
        Place(canvas, X, Y, Angle);
        bool isPlain = Alpha == 1 && !IsDark;
        using var look = new SKPaint { Color = SKColors.White.WithAlpha((byte)(Alpha * 255)), ColorFilter = IsDark ? night : null };
        if (!isPlain) canvas.SaveLayer(Box, look);
        Sprite.Paint(canvas, Box);
        if (!isPlain) canvas.Restore();
        canvas.Restore();
    }

    /// <summary>Moves the canvas to the picture. The caller has to restore it.</summary>
    void Place(SKCanvas canvas, float x, float y, float angle)
    {
        canvas.Save();
        canvas.Translate(x, y);
        if (angle != 0) canvas.RotateDegrees(angle);
        if (IsMirrored) canvas.Scale(-1, 1);
    }

    static float Wrap(float place, float from, float to)
    {
        float room = to - from + 2 * Margin, inside = (place - from + Margin) % room;
        return from - Margin + (inside < 0 ? inside + room : inside);
    }
}
