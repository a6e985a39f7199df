/*
 * Holds the board, the balls and the checks that the scenes share. A constructor that needs blocks
 * adds them before the balls, since `FreePlace` avoids just the blocks that are already there.
 * `Step` calls `BeforeStep`, moves the arena on, and asks `FaultOf` about each ball that isn't in
 * `Newcomers`. Scenes change the board in `BeforeStep` or in the arena's `Touched` callback, and
 * can add rules of their own to `FaultOf`.
 */
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// Balls that fly on a field of cells with walls. After every step the scene checks, with geometry of its own, whether each ball is in a
/// place where it may be.
/// </summary>
abstract class SoakScene
{
    protected const int Columns = 9, Rows = 20;
    protected const double CellWidth = 0.62, CellHeight = 0.47, Radius = 0.07, Speed = 9.5;
    protected const double Width = Columns * CellWidth, Height = Rows * CellHeight;
    const double WallThickness = 0.15;

    /// <summary>The rounding errors that are allowed, in world units.</summary>
    const double Tolerance = 1e-6;

    protected readonly Arena Arena = new(default, new(Width, Height));
    /// <summary>
    /// The fixed seed makes a scene repeatable, which `PhysicsSoak` relies on when it compares the
    /// hashes of two runs.
    /// </summary>
    protected readonly Random Random = new(1);
    protected readonly List<Block> Blocks = [];
    protected readonly List<Disc> Balls = [];

    /// <summary>Balls and blocks that were added or changed in this step. They may overlap until the next step.</summary>
    protected readonly HashSet<object> Newcomers = [];

    protected SoakScene()
    {
        const double half = WallThickness / 2;
        // The walls' inner faces lie exactly on the field's border. Walls aren't in `Blocks`, so
        // `FaultOf` checks the border separately.
        AddWall(Width / 2, -half, Width, WallThickness);
        AddWall(Width / 2, Height + half, Width, WallThickness);
        AddWall(-half, Height / 2, WallThickness, Height);
        AddWall(Width + half, Height / 2, WallThickness, Height);
    }

    public ulong Hash => Arena.Hash;
    public long BallSteps { get; private set; }
    public int Faults { get; private set; }
    public string? FirstFault { get; private set; }

    public void Step()
    {
        BeforeStep();
        // Must come before the arena's step: `Touched` adds to the set during the step, and the
        // loop below reads it.
        Newcomers.Clear();
        Arena.Step();
        foreach (var ball in Balls)
        {
            if (Newcomers.Contains(ball)) continue;
            BallSteps++;
            if (FaultOf(ball) is not { } fault) continue;
            Faults++;
            FirstFault ??= $"in step {Arena.Steps} a ball at {ball.Position} {fault}";
        }
    }

    protected virtual void BeforeStep() { }

    protected virtual string? FaultOf(Disc ball)
    {
        var (x, y) = ball.Position;
        // In this negated form, a NaN coordinate fails the comparisons and counts as outside.
        if (!(x >= Radius - Tolerance && x <= Width - Radius + Tolerance && y >= Radius - Tolerance && y <= Height - Radius + Tolerance))
            return "is outside the field";
        if (Math.Abs(ball.Velocity.Length - Speed) > Tolerance) return $"flies at {ball.Velocity.Length}";
        return IsFree(ball.Position) ? null : "is inside a block";
    }

    /// <summary>
    /// A ball that touches a block has a distance of 0.07 and is still free. The lower bounds from
    /// `Distance` are above 0.1, so they can't cause a fault.
    /// </summary>
    protected bool IsFree(Vec place)
    {
        foreach (var block in Blocks)
            if (block.IsSolid && block.Distance(place) < Radius - Tolerance && !Newcomers.Contains(block)) return false;
        return true;
    }

    protected static Vec CenterOf(int column, int row) => new((column + 0.5) * CellWidth, (row + 0.5) * CellHeight);

    protected Block AddBlock(Vec center, params Vec[] corners)
    {
        var block = new Block(corners);
        block.Shape.Place(center);
        Arena.Add(block.Shape);
        Blocks.Add(block);
        return block;
    }

    protected Block AddBox(Vec center, double width, double height)
    {
        double x = width / 2, y = height / 2;
        return AddBlock(center, new(-x, -y), new(x, -y), new(x, y), new(-x, y));
    }

    void AddWall(double x, double y, double width, double height)
    {
        var wall = Polygon.Box(width, height);
        wall.Place(new(x, y));
        Arena.Add(wall);
    }

    /// <summary>Fills about seven cells of ten with boxes and triangles. No ball fits between two neighbours.</summary>
    protected void FillBoard()
    {
        // Boxes of 0.53 by 0.38 leave gaps of 0.09 in cells of 0.62 by 0.47, while a ball is 0.14
        // wide.
        const double x = 0.265, y = 0.19;
        Vec[] corners = [new(-x, -y), new(x, -y), new(x, y), new(-x, y)];
        for (int row = 0; row < Rows; row++)
            for (int column = 0; column < Columns; column++)
            {
                if (Random.Next(10) >= 7) continue;
                // 0 to 3 drop that corner, which makes a triangle; 4 to 7 match no corner and keep
                // the box, so both shapes are equally likely.
                int missing = Random.Next(8);
                AddBlock(CenterOf(column, row), [.. corners.Where((_, corner) => corner != missing)]);
            }
    }

    protected void AddBalls(int count)
    {
        for (int i = 0; i < count; i++) AddBall(FreePlace());
    }

    protected Disc AddBall(Vec place)
    {
        var ball = new Disc { Position = place, Velocity = Vec.Unit(Random.NextDouble() * 360) * Speed };
        Arena.Add(ball);
        Balls.Add(ball);
        return ball;
    }

    protected Vec FreePlace()
    {
        // Draws again until no block is in the way, so the board must have room. Other balls
        // aren't considered.
        while (true)
        {
            var place = new Vec(Radius + Random.NextDouble() * (Width - 2 * Radius), Radius + Random.NextDouble() * (Height - 2 * Radius));
            if (IsFree(place)) return place;
        }
    }
}
