/*
 * Each draw goes through both ball lists, turns the visible balls, extends their trails and
 * collects the trail sprites, then puts these on the canvas, one batch for each sprite.
 */
using SkiaSharp;

namespace Zephra;

/// <summary>
/// Draws the trails below the balls, and turns the flying balls. The <see cref="BallLook"/> of each ball says how. The object's origin is
/// the centre of the world.
/// </summary>
public sealed class BallTrails : Drawable
{
    const float SwingsASecond = 1.5f;

    readonly Dictionary<string, SpriteBatch> batches = [];

    public BallTrails() => TakesPointer = false;

    static GameManager Game => GameManager.Instance;

    /// <summary>
    /// Gives 0 only while each ball is hidden, or at rest with its trail faded; otherwise null.
    /// </summary>
    protected override int? Fingerprint =>
        Game.BallList.Concat(Game.CopyBallList).All(ball => !ball.IsShow || !ball.IsMove && ball.Trail.HasGone(ball.Look)) ? 0 : null;

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        foreach (var ball in Game.BallList) Draw(ball);
        foreach (var ball in Game.CopyBallList) Draw(ball);
        foreach (var (_, batch) in batches) batch.Draw(canvas);
    }

    void Draw(Ball ball)
    {
        if (!ball.IsShow)
        {
            // Otherwise a ball that is soon shown again nearby would continue its old trail.
            ball.Trail.Clear();
            return;
        }
        ball.Owner.DrawnTurned = ball.IsMove ? TurnOf(ball) : 0;
        ball.Trail.Follow(ball.Owner.WorldPosition + ball.Owner.DrawnAside, ball.Look.Apart);
        if (Sprites.Find(ball.Look.Trail) is not { } sprite) return;
        if (!batches.TryGetValue(ball.Look.Trail, out var batch)) batches[ball.Look.Trail] = batch = new(sprite);
        ball.Trail.Draw(batch, ball.Look);
    }

    static float TurnOf(Ball ball)
    {
        var look = ball.Look;
        if (look.IsLookingAhead) return (float)((Vec)ball.Velocity).Degrees;
        if (look.Swing > 0) return look.Swing * MathF.Sin((float)(Clock.Game * SwingsASecond * Math.Tau % Math.Tau) + ball.Owner.Id);
        // Adds to the last turn: flying right with a Spin of 500, a frame of 0.02 seconds turns
        // the ball by -10 degrees. At rest it goes back to 0.
        return (ball.Owner.DrawnTurned - MathF.Sign(ball.Velocity.X) * look.Spin * Clock.GameDelta) % 360;
    }
}
