using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>
/// Shows how to shoot, again and again. A finger drags across the board, and the launcher and the guide line turn with it. When the finger
/// lifts, balls fly along the line. A player who copies this has a good shot. The lesson is hidden while the player aims.
/// </summary>
public sealed class ShotLesson : Drawable, IFrame
{
    /// <summary>
    /// The fingertip's position in the hand's sprite, as shares of its size, and the angle in degrees by which the hand leans.
    /// </summary>
    const float TipX = 33 / 80f, TipY = 1 - 6 / 96f, Tilt = 22;

    const float DragSeconds = 1.6f, ShotSeconds = 1.1f, PressSeconds = 0.15f, LiftSeconds = 0.3f, RingRadius = 24;

    /// <summary>
    /// The start and the end of the finger's way, relative to the lesson's position. It leads past the blocks of the first level.
    /// </summary>
    static readonly Vector2 start = new(0, 95), end = new(200, 95);

    readonly Picture picture = new("img_hand") { TakesPointer = false };
    readonly SceneObject hand;
    readonly SKPaint ring = new() { Style = SKPaintStyle.Stroke, StrokeWidth = 3, IsAntialias = true },
        track = new() { IsAntialias = true };
    float time;

    public ShotLesson(SceneObject screen)
    {
        TakesPointer = false;
        hand = new("hand", 80, 96) { picture };
        hand.Pivot = new(TipX, TipY);
        hand.Rotation = Tilt;
        screen.Put(new("lesson") { this, hand }, 320, 779, 0, 0);
    }

    static GameManager Game => GameManager.Instance;

    protected override void OnEnabled() => time = 0;
    protected override void OnDisabled() => Game.StopAiming();

    public void OnFrame()
    {
        bool isShown = Game.MayShoot && !Game.IsAiming;
        if (hand.Active && !isShown && !Game.IsAiming) Game.StopAiming();
        hand.Active = isShown;
        if (!isShown)
        {
            time = 0;
            return;
        }
        time = (time + Clock.GameDelta) % (DragSeconds + ShotSeconds);
        hand.Position = Tip;
        hand.Scale = new(1 + 0.25f * (1 - Pressed));
        picture.Color = SKColors.White.WithAlpha((byte)(255 * Math.Clamp((DragSeconds + LiftSeconds - time) / LiftSeconds, 0, 1)));
        Game.Aim(Game.GetDirection(hand.WorldPosition));
        if (time > DragSeconds) Game.guideLine.ShowShot(time - DragSeconds);
    }

    Vector2 Tip => Vector2.Lerp(start, end, Ease.InOutSine.At(Math.Clamp((time - PressSeconds) / (DragSeconds - 2 * PressSeconds), 0, 1)));

    /// <summary>How firmly the finger presses on the board, from 0 to 1.</summary>
    float Pressed => Math.Clamp(Math.Min(time, DragSeconds - time) / PressSeconds, 0, 1);

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        if (!hand.Active || time > DragSeconds + PressSeconds) return;
        var tip = Tip;
        byte alpha = (byte)(107 * Pressed);
        track.Shader?.Dispose();
        track.Shader = SKShader.CreateLinearGradient(new(start.X, 0), new(tip.X + 1, 0),
            [SKColors.White.WithAlpha(0), SKColors.White.WithAlpha(alpha)], SKShaderTileMode.Clamp);
        canvas.DrawRoundRect(new(start.X, -start.Y - 7, tip.X, -start.Y + 7), 7, 7, track);
        // The ring springs open when the finger is lifted.
        ring.Color = SKColors.White.WithAlpha((byte)(204 * (time < PressSeconds ? Pressed : Math.Min(1, Pressed + 0.3f))));
        canvas.DrawCircle(tip.X, -tip.Y, RingRadius * (2 - Pressed), ring);
    }
}
