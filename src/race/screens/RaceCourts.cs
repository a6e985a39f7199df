using SkiaSharp;

namespace Zephra;

/// <summary>
/// Continues the finishing line and the edges of the lanes on both sides of the card, if the window is wide. These lines fade out towards
/// the window's sides.
/// </summary>
sealed class RaceCourts : Drawable
{
    /// <summary>The ratio of the window's height to its width above which there's no room for these lines.</summary>
    const double MaxSlenderness = 1.6;

    /// <summary>The number of lanes on each side.</summary>
    const int Lanes = 3;
    const float Reach = Lanes * RaceTrack.LaneWidth;

    const float LineStrength = 0.6f, EdgeStrength = 0.24f;

    static readonly SKPaint edge = new()
    {
        Shader = SKShader.CreateLinearGradient(default, new(0, RaceTrack.Height),
            [SKColors.Transparent, SKColors.White, SKColors.Transparent], [0, 0.45f, 1], SKShaderTileMode.Clamp),
    };

    public RaceCourts() => TakesPointer = false;

    /// <summary>Returns the opacity of a line at a distance from the track: 1 beside the track, 0 at the outer end.</summary>
    static float StrengthAt(float x) => 1 - x / Reach;

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        if (View.Window.Y / View.Window.X > MaxSlenderness) return;
        foreach (int side in (int[])[-1, 1])
        {
            canvas.Save();
            canvas.Translate(box.MidX + side * RaceTrack.Width / 2, box.Top);
            canvas.Scale(side, 1);
            for (float x = RaceTrack.LaneWidth; x < Reach; x += RaceTrack.LaneWidth)
            {
                edge.Color = SKColors.White.WithAlpha((byte)(255 * EdgeStrength * StrengthAt(x)));
                canvas.DrawRect(x - 1, 0, 2, RaceTrack.Height, edge);
            }
            RaceTrack.DrawLine(canvas, 0, Reach, x => LineStrength * StrengthAt(x));
            canvas.Restore();
        }
    }
}
