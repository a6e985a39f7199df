/*
 * Simulates one volley: Fly launches the balls, steps the arena and puts the shapes of moving
 * blocks in place, while the arena's Touched and Entered callbacks pass contacts on to the board.
 * The constructor makes one shape for each cell that a block covers. Any later board must have the
 * same blocks at the same indexes, so one Flight can serve many copies of a level. Each Disc is
 * tagged with its Ball and each block shape with its Cell, which tells the callbacks what met. Fly
 * calls StartVolley itself but leaves EndVolley to the caller.
 */
using Zephra.Engine;

namespace Zephra.Tools.Levels;

using static TileType;

/// Flies volleys over a board until all balls are back on the ground. Lengths are the game's; x = 0 is the middle of the board.
sealed class Flight
{
    const double Speed = 9.5, SideWall = 2.8, Ceiling = 4.31, Ground = -3.83, LowestRow = -3.485, LaunchRange = 2.7;
    const double CellWidth = 0.62, CellHeight = 0.47, BrickWidth = 0.6, BrickHeight = 0.45, TriangleRadius = 0.28, TokenRadius = 0.22;
    const double DegreesPerSecond = 150;

    /// Seconds after which a player calls the balls back.
    const double Patience = 45;

    /// A block's shape in one of the cells that it covers.
    sealed record Cell(int Block, int Right, int Up, Polygon Shape);

    sealed class Ball
    {
        public readonly Disc Disc = new();
        public bool IsCopy, HasCopy;

        /// Since the last look at how straight it flies.
        public int Touches;

        public Ball(Vec position, Vec velocity)
        {
            Disc.Tag = this;
            Disc.Position = position;
            // Only the direction of the given velocity matters; every ball flies at Speed.
            Disc.Velocity = velocity.WithLength(Speed);
        }
    }

    readonly double scale, firstColumn;
    readonly Arena arena = new(new(-SideWall, Ground - 1), new(SideWall, Ceiling));
    readonly List<Cell> cells = [];
    readonly List<Ball> balls = [];
    Board board;

    public Flight(Board board)
    {
        this.board = board;
        // Boards up to 9 wide and 14 high keep full size; one 12 wide shrinks to 9 / 12 = 0.75.
        scale = Math.Min(1, Math.Min(9.0 / board.Width, 14.0 / board.Visible));
        firstColumn = -(board.Width - 1) / 2.0 * CellWidth * scale;
        // Walls are 1 thick and centred 0.5 outside, so their inner faces lie on the limits. There
        // is no floor: Fly takes out balls that fall below Ground.
        AddWall(-SideWall - 0.5, 0, 1, 12);
        AddWall(SideWall + 0.5, 0, 1, 12);
        AddWall(0, Ceiling + 0.5, 12, 1);
        for (int i = 0; i < board.Blocks.Length; i++)
        {
            var kind = board.Blocks[i].Kind;
            int size = kind.Size();
            for (int part = 0; part < size * size; part++)
            {
                // For a block of size 2, part 3 is the cell one to the right and one up. Parts
                // count from the lower left, which is the block's own X and Row.
                var cell = new Cell(i, part % size, part / size, ShapeOf(kind));
                cell.Shape.Tag = cell;
                cells.Add(cell);
            }
        }
        arena.Touched = Touch;
        arena.Entered = Enter;
    }

    void AddWall(double x, double y, double width, double height)
    {
        var wall = Polygon.Box(width, height);
        wall.Place(new(x, y));
        arena.Add(wall);
    }

    Polygon ShapeOf(TileType kind)
    {
        double x = BrickWidth / 2 * scale, y = BrickHeight / 2 * scale;
        Vec leftDown = new(-x, -y), rightDown = new(x, -y), rightUp = new(x, y), leftUp = new(-x, y);
        return kind switch
        {
            LD => new(leftDown, rightDown, leftUp),
            LU => new(leftDown, rightUp, leftUp),
            RD => new(leftDown, rightDown, rightUp),
            RU => new(rightDown, rightUp, leftUp),
            ROT => Round(3, TriangleRadius),
            _ when kind.IsToken() => Round(8, TokenRadius),
            _ => new(leftDown, rightDown, rightUp, leftUp),
        };
        Polygon Round(int corners, double radius) =>
            new([.. Enumerable.Range(0, corners).Select(i => Vec.Unit(90 + 360.0 / corners * i) * (radius * scale))]);
    }

    Vec Middle(double x, double row) => new(firstColumn + x * CellWidth * scale, LowestRow + row * CellHeight * scale);

    /// The angle from the launch point straight to a cell.
    public double Towards(double launchX, int x, int row)
    {
        // In radians, 0 to the right and a quarter turn straight up, as Fly takes it. A sliding
        // block is not followed.
        var way = Middle(x, row) - new Vec(launchX, Ground);
        return Math.Atan2(way.Y, way.X);
    }

    /// Shoots all balls. Gives the next launch point and the seconds a player watches, fast forward included.
    public (double X, double Seconds) Fly(Board board, double launchX, double angle)
    {
        this.board = board;
        board.StartVolley();
        foreach (var cell in cells) Set(cell);

        // Balls is read once, so balls gained during the flight first fly in the next volley.
        int waiting = board.Balls, group = 2 + board.Random(2), pause = 0;
        double nextX = double.NaN, time = 0, launched = 0;
        while ((waiting > 0 || balls.Count > 0) && !board.Recall && time < Patience)
        {
            // The first ball leaves at once. A pause of 2 leaves two steps empty, so a ball leaves
            // on every third step; after a group of two or three balls, three steps stay empty.
            if (waiting > 0 && pause-- == 0)
            {
                Add(new(new(launchX, Ground), new(Math.Cos(angle), Math.Sin(angle))));
                (waiting, pause, launched) = (waiting - 1, 2, time);
                if (--group == 0) (group, pause) = (2 + board.Random(2), 3);
            }
            foreach (var cell in cells)
                if (cell.Shape.Arena != null && board.Blocks[cell.Block].Moves) cell.Shape.MoveTo(PlaceOf(cell), AngleOf(cell));
            arena.Step();
            // Backwards, so that RemoveAt does not shift balls still to be looked at.
            for (int i = balls.Count - 1; i >= 0; i--)
            {
                var ball = balls[i];
                if (ball.Disc.Position.Y >= Ground) continue;
                // The first ball to land that is not a copy sets the next launch point, kept
                // within LaunchRange.
                if (double.IsNaN(nextX) && !ball.IsCopy) nextX = Math.Clamp(ball.Disc.Position.X, -LaunchRange, LaunchRange);
                arena.Remove(ball.Disc);
                balls.RemoveAt(i);
            }
            time += Clock.Step;
            board.Clock += Clock.Step;
        }
        // After a recall or when Patience runs out, balls are still in the air; they must not stay
        // for the next call.
        foreach (var ball in balls) arena.Remove(ball.Disc);
        balls.Clear();
        // The game doubles its speed 4 s after the last launch and triples it after 10 s.
        double after = time - launched, watched = Math.Min(4, after) + Math.Clamp(after - 4, 0, 6) / 2 + Math.Max(0, after - 10) / 3;
        // 13 s after the last launch are watched as 4 + 6 / 2 + 3 / 3 = 8 s. If no ball but copies
        // has landed, the launch point stays.
        return (double.IsNaN(nextX) ? launchX : nextX, launched + watched);
    }

    void Add(Ball ball)
    {
        balls.Add(ball);
        arena.Add(ball.Disc);
    }

    /// Puts a shape where its block stands now, if balls can meet it there.
    void Set(Cell cell)
    {
        ref readonly var block = ref board.Blocks[cell.Block];
        // Tested for each cell, so a tall block can be partly in view. A GC lets balls through,
        // and a PORTALOUT is only a place to come out.
        if (block.Gone || block.Kind is GC or PORTALOUT || block.Row + cell.Up >= board.Visible) arena.Remove(cell.Shape);
        else
        {
            cell.Shape.IsTrigger = block.Kind.IsToken();
            cell.Shape.Place(PlaceOf(cell), AngleOf(cell));
            arena.Add(cell.Shape);
        }
    }

    Vec PlaceOf(Cell cell)
    {
        ref readonly var block = ref board.Blocks[cell.Block];
        return Middle(block.X + cell.Right + board.SlideOffset(block), block.Row + cell.Up);
    }

    /// <summary>
    /// The minus makes a positive Spin turn clockwise: with a Spin of 1, a Clock of 3 s gives -450
    /// % 360 = -90 degrees.
    /// </summary>
    double AngleOf(Cell cell) => -board.Blocks[cell.Block].Spin * board.Clock * DegreesPerSecond % 360;

    void Touch(Disc disc, Contact contact)
    {
        // Comes before the check for a cell, so touches of walls count too.
        KeepFromShuttling((Ball)disc.Tag!);
        if (contact.Polygon.Tag is not Cell cell) return;
        ref readonly var block = ref board.Blocks[cell.Block];
        board.Strike(cell.Block, board.ColumnOf(block) + cell.Right, block.Row + cell.Up);
        // One strike can break many blocks through bombs, so all shapes are checked, not just the
        // one touched.
        RemoveBroken();
    }

    void RemoveBroken()
    {
        foreach (var cell in cells)
            if (board.Blocks[cell.Block].Gone) arena.Remove(cell.Shape);
    }

    /// After six touches a ball that flies almost straight up and down, or from side to side, gets a small slant.
    static void KeepFromShuttling(Ball ball)
    {
        if (++ball.Touches < 6) return;
        ball.Touches = 0;
        var (x, y) = ball.Disc.Velocity;
        // An upward speed of 9.5 gets -1.235 sideways, about 7 degrees off straight; Turn then
        // brings the length back to Speed.
        if (Math.Abs(x) < 0.05) Turn(ball.Disc, y * -0.13, y);
        else if (Math.Abs(y) < 0.05) Turn(ball.Disc, x, x * -0.13);
    }

    /// A ball flies into a token.
    void Enter(Disc disc, Contact contact)
    {
        var ball = (Ball)disc.Tag!;
        int token = ((Cell)contact.Polygon.Tag!).Block;
        board.Cross(token);
        RemoveBroken();
        var (x, y) = disc.Velocity;
        // A token that is gone by now still has its Kind, so this works after Cross.
        switch (board.Blocks[token].Kind)
        {
            // Half of the time the ball flies on unchanged. Otherwise it turns left or right and
            // upwards, by 45 degrees at most, as y never exceeds Speed.
            case MOVEUP when board.Random(2) == 1:
                Turn(disc, board.Random(2) == 1 ? Speed : -Speed, Math.Abs(y));
                break;
            case PORTALIN:
                int exit = Array.FindIndex(board.Blocks, block => block is { Gone: false, Kind: PORTALOUT } && block.Row < board.Visible);
                // Without an open exit in view, the ball just flies on.
                if (exit < 0) break;
                disc.Position = Middle(board.Blocks[exit].X, board.Blocks[exit].Row);
                // The exit turns clockwise, once in 2 s.
                Turn(disc, Math.Sin(Math.PI * board.Clock), Math.Cos(Math.PI * board.Clock));
                break;
            // A ball gets one copy in a volley and copies get none, so the number of balls can at
            // most double.
            case BALLCOPY when !ball.IsCopy && !ball.HasCopy:
                ball.HasCopy = true;
                Add(new(disc.Position, new(x + 2, y)) { IsCopy = true });
                break;
        }
    }

    static void Turn(Disc disc, double x, double y) => disc.Velocity = new Vec(x, y).WithLength(Speed);
}
