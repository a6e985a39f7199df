/*
 * Predicts each ball's next contact with `Arena.Cast` and compares it with the real one in
 * `Touched`, which then aims again; balls that deviate wait in `astray` until `FaultOf` reports
 * them.
 */
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>Checks predictions: at every bounce, a cast tells where the ball should touch next.</summary>
sealed class GuideLineScene : SoakScene
{
    const double Exact = 1e-9;

    readonly Dictionary<Disc, Contact> expected = [];
    readonly HashSet<Disc> astray = [];

    public GuideLineScene()
    {
        for (int row = 0; row < Rows; row++)
            for (int column = 0; column < Columns; column++)
                if (Random.Next(5) == 0) AddBox(CenterOf(column, row), CellWidth, CellHeight);
        AddBalls(200);
        foreach (var ball in Balls) Aim(ball);
        Arena.Touched = (ball, contact) =>
        {
            var guess = expected[ball];
            if (guess.Polygon != contact.Polygon || (guess.Center - contact.Center).Length > Exact) astray.Add(ball);
            Aim(ball);
        };
    }

    void Aim(Disc ball)
    {
        // The cast is two field heights long, 18.8 units, which is more than the field's diagonal
        // of about 10.9, so it reaches a wall at the latest.
        Arena.Cast(ball.Position, ball.Velocity * (Height / Speed * 2), Radius, out var contact);
        expected[ball] = contact;
    }

    protected override string? FaultOf(Disc ball) => astray.Remove(ball) ? "has not followed its guide line" : base.FaultOf(ball);
}
