using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// An empty field. If it's mirrored at each wall, every flight is a straight line, which gives the exact position of each ball.
/// </summary>
public sealed class ClosedCellScene : SoakScene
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
