using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// Balls in an empty field, where their exact positions are known: if the field is mirrored at each wall, every flight is a straight line.
/// </summary>
sealed class ClosedCellScene : SoakScene
{
    const double Exact = 1e-9;

    readonly Dictionary<Disc, (Vec Start, Vec Velocity)> launches = [];

    public ClosedCellScene()
    {
        AddBalls(200);
        foreach (var ball in Balls) launches[ball] = (ball.Position, ball.Velocity);
    }

    protected override string? FaultOf(Disc ball)
    {
        var (start, velocity) = launches[ball];
        var straight = start + velocity * (Arena.Steps * Clock.Step);
        var expected = new Vec(Folded(straight.X, Width), Folded(straight.Y, Height));
        return (ball.Position - expected).Length < Exact ? base.FaultOf(ball) : $"should be at {expected}";
    }

    static double Folded(double straight, double size)
    {
        double room = size - 2 * Radius;
        return Radius + Math.Abs(Math.IEEERemainder(straight - Radius, 2 * room));
    }
}
