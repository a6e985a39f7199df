namespace Zephra.Tools.Levels;

using static TileType;

/// Flies volleys over a board: balls bounce off walls and blocks at constant speed until all are back on the ground.
/// Lengths are the game's: a cell is 0.62 x 0.47, and x = 0 is the middle of the board.
sealed class Flight
{
    const double Radius = 0.07, Speed = 9.5, Step = 0.02;

    /// Seconds after which a player calls the balls back.
    const double Patience = 45;
    const double SideWall = 2.8, Ceiling = 4.31, Ground = -3.83, LowestRow = -3.485, LaunchRange = 2.7;
    const double BrickWidth = 0.60, BrickHeight = 0.45, TriangleRadius = 0.28, TokenRadius = 0.22, DegreesPerSecond = 150;

    /// One side of a shape, seen from the shape's middle; its normal points outwards.
    readonly record struct Side(double X, double Y, double NormalX, double NormalY, double Length);

    /// Way: the share of the step before the touch; above 1 when there is none. Block: -1 for a wall.
    readonly record struct Touch(double Way, double NormalX, double NormalY, int Block = -1, int X = 0, int Row = 0);

    static readonly Touch None = new(2, 0, 0);

    struct Ball
    {
        public double X, Y, VX, VY;

        /// The token that the ball is in, or -1.
        public int Inside;

        /// Since the last look at how straight it flies.
        public int Touches;
        public bool Flying, IsCopy, HasCopy;
    }

    readonly double scale, cellWidth, cellHeight, firstColumn;
    readonly Side[] brick;

    /// The half bricks, by their type.
    readonly Side[][] corners;

    /// The turning triangle in steps of 3 degrees.
    readonly Side[][] turned = new Side[120][];

    Ball[] balls = new Ball[64];
    int count;

    public Flight(LevelData level)
    {
        scale = Math.Min(1, Math.Min(9.0 / level.width, 14.0 / level.visibleHeight));
        (cellWidth, cellHeight) = (0.62 * scale, 0.47 * scale);
        firstColumn = -(level.width - 1) / 2.0 * cellWidth;
        double x = BrickWidth / 2 * scale, y = BrickHeight / 2 * scale;
        brick = Shape((-x, -y), (x, -y), (x, y), (-x, y));
        corners =
        [
            brick, Shape((-x, -y), (x, -y), (-x, y)), Shape((-x, -y), (x, y), (-x, y)),
            Shape((-x, -y), (x, -y), (x, y)), Shape((x, -y), (x, y), (-x, y)),
        ];
        for (int i = 0; i < turned.Length; i++)
        {
            (double, double) Tip(int degrees)
            {
                var (sin, cos) = Math.SinCos((degrees + 3 * i) * Math.PI / 180);
                return (TriangleRadius * scale * cos, TriangleRadius * scale * sin);
            }
            turned[i] = Shape(Tip(90), Tip(210), Tip(330));
        }
    }

    /// Tips in counter-clockwise order.
    static Side[] Shape(params (double X, double Y)[] tips) => [.. tips.Select((a, i) =>
    {
        var b = tips[(i + 1) % tips.Length];
        double length = Math.Sqrt((b.X - a.X) * (b.X - a.X) + (b.Y - a.Y) * (b.Y - a.Y));
        return new Side(a.X, a.Y, (b.Y - a.Y) / length, (a.X - b.X) / length, length);
    })];

    double MiddleX(double x) => firstColumn + x * cellWidth;
    double MiddleY(double row) => LowestRow + row * cellHeight;
    int ColumnAt(double x) => (int)Math.Floor((x - firstColumn) / cellWidth + 0.5);
    int RowAt(double y) => (int)Math.Floor((y - LowestRow) / cellHeight + 0.5);

    /// The angle from the launch point straight to a cell.
    public double Towards(double launchX, int x, int row) => Math.Atan2(MiddleY(row) - Ground, MiddleX(x) - launchX);

    /// Shoots all balls. Gives the next launch point and the seconds a player watches, fast forward included.
    public (double X, double Seconds) Fly(Board board, double launchX, double angle)
    {
        board.StartVolley();
        count = 0;
        int waiting = board.Balls, group = 2 + board.Random(2), pause = 0, flying = 0;
        double nextX = double.NaN, time = 0, launched = 0;
        while ((waiting > 0 || flying > 0) && !board.Recall && time < Patience)
        {
            if (waiting > 0 && pause-- == 0)
            {
                var (up, right) = Math.SinCos(angle);
                Add(new Ball { X = launchX, Y = Ground, VX = Speed * right, VY = Speed * up, Inside = -1, Flying = true });
                (waiting, pause, launched) = (waiting - 1, 2, time);
                if (--group == 0) (group, pause) = (2 + board.Random(2), 3);
            }
            flying = 0;
            for (int i = 0; i < count; i++)
            {
                if (!balls[i].Flying) continue;
                Move(board, i);
                if (balls[i].Flying) flying++;
                else if (double.IsNaN(nextX) && !balls[i].IsCopy) nextX = Math.Clamp(balls[i].X, -LaunchRange, LaunchRange);
            }
            time += Step;
            board.Clock += Step;
        }
        // The game doubles its speed 4 s after the last launch and triples it after 10 s.
        double after = time - launched, watched = Math.Min(4, after) + Math.Clamp(after - 4, 0, 6) / 2 + Math.Max(0, after - 10) / 3;
        return (double.IsNaN(nextX) ? launchX : nextX, launched + watched);
    }

    void Add(Ball ball)
    {
        if (count == balls.Length) Array.Resize(ref balls, 2 * count);
        balls[count++] = ball;
    }

    void Move(Board board, int i)
    {
        ref var ball = ref balls[i];
        double left = 1;
        for (int bounce = 0; bounce < 8 && left > 0; bounce++)
        {
            double dx = ball.VX * Step * left, dy = ball.VY * Step * left;
            var touch = FirstTouch(board, ball.X, ball.Y, dx, dy);
            double way = Math.Min(1, touch.Way);
            ball.X += dx * way;
            ball.Y += dy * way;
            left *= 1 - way;
            if (ball.Y < Ground)
            {
                ball.Flying = false;
                return;
            }
            if (touch.Way > 1) break;

            double inwards = 2 * (ball.VX * touch.NormalX + ball.VY * touch.NormalY);
            ball.VX -= inwards * touch.NormalX;
            ball.VY -= inwards * touch.NormalY;
            KeepFromShuttling(ref ball);
            if (touch.Block >= 0) board.Strike(touch.Block, touch.X, touch.Row);
            if (board.Recall) return;
        }
        CrossToken(board, i);
    }

    Touch FirstTouch(Board board, double x, double y, double dx, double dy)
    {
        var first = None;
        void Wall(double distance, double approach, double normalX, double normalY)
        {
            if (approach > 0 && distance / approach < first.Way) first = new(Math.Max(0, distance / approach), normalX, normalY);
        }
        Wall(SideWall - Radius - x, dx, -1, 0);
        Wall(SideWall - Radius + x, -dx, 1, 0);
        Wall(Ceiling - Radius - y, dy, 0, -1);
        if (first.Way > 1) first = None;

        void Block(int i, double column, int row)
        {
            var touch = TouchShape(ShapeOf(board, board.Blocks[i]), x - MiddleX(column), y - MiddleY(row), dx, dy);
            if (touch.Way < first.Way) first = touch with { Block = i, X = (int)Math.Round(column), Row = row };
        }
        int right = ColumnAt(Math.Max(x, x + dx) + Radius), top = RowAt(Math.Max(y, y + dy) + Radius);
        for (int row = RowAt(Math.Min(y, y + dy) - Radius); row <= top; row++)
            for (int column = ColumnAt(Math.Min(x, x + dx) - Radius); column <= right; column++)
                if (board.At(column, row) is >= 0 and var i && board.Blocks[i] is { Solid: true, Spin: 0 }) Block(i, column, row);
        foreach (int i in board.Movers)
        {
            ref readonly var block = ref board.Blocks[i];
            double column = block.X + board.SlideOffset(block);
            bool near = Math.Abs(x - MiddleX(column)) < 0.65 && Math.Abs(y - MiddleY(block.Row)) < 0.65;
            if (near && block.Solid && block.Row < board.Visible) Block(i, column, block.Row);
        }
        return first;
    }

    Side[] ShapeOf(Board board, in Board.Block block) => block.Kind switch
    {
        LD or LU or RD or RU => corners[(int)block.Kind],
        ROT => turned[(int)(120 - block.Spin * board.Clock * DegreesPerSecond / 3 % 120) % 120],
        _ => brick,
    };

    /// When a ball that goes from (x, y) by (dx, dy), both seen from the shape's middle, touches the shape.
    static Touch TouchShape(Side[] shape, double x, double y, double dx, double dy)
    {
        double enter = double.NegativeInfinity, exit = 1, nearest = double.NegativeInfinity;
        int entered = 0, nearestSide = 0;
        for (int i = 0; i < shape.Length; i++)
        {
            ref readonly var s = ref shape[i];
            double gap = (x - s.X) * s.NormalX + (y - s.Y) * s.NormalY - Radius, away = dx * s.NormalX + dy * s.NormalY;
            if (gap > nearest) (nearest, nearestSide) = (gap, i);
            if (away < 0)
            {
                if (-gap / away > enter) (enter, entered) = (-gap / away, i);
            }
            else if (gap > 0) return None;
            else if (away > 0) exit = Math.Min(exit, -gap / away);
        }
        // It touches already, after a bounce or because the block slid.
        if (nearest <= 0) (enter, entered) = (0, nearestSide);
        else if (enter > exit) return None;

        ref readonly var side = ref shape[entered];
        double along = (y + dy * enter - side.Y) * side.NormalX - (x + dx * enter - side.X) * side.NormalY;
        if (along >= 0 && along <= side.Length)
            return dx * side.NormalX + dy * side.NormalY < 0 ? new(enter, side.NormalX, side.NormalY) : None;

        ref readonly var tip = ref shape[along < 0 ? entered : (entered + 1) % shape.Length];
        double fromX = x - tip.X, fromY = y - tip.Y;
        double a = dx * dx + dy * dy, b = fromX * dx + fromY * dy, c = fromX * fromX + fromY * fromY - Radius * Radius;
        double root = b * b - a * c;
        if (b >= 0 || root <= 0) return None;
        double way = Math.Max(0, c / (Math.Sqrt(root) - b));
        (fromX, fromY) = (fromX + dx * way, fromY + dy * way);
        double distance = Math.Sqrt(fromX * fromX + fromY * fromY);
        return new(way, fromX / distance, fromY / distance);
    }

    /// After six touches a ball that flies almost straight up and down, or from side to side, gets a small slant.
    static void KeepFromShuttling(ref Ball ball)
    {
        if (++ball.Touches < 6) return;
        ball.Touches = 0;
        if (Math.Abs(ball.VX) < 0.05) Turn(ref ball, ball.VY * -0.13, ball.VY);
        else if (Math.Abs(ball.VY) < 0.05) Turn(ref ball, ball.VX, ball.VX * -0.13);
    }

    void CrossToken(Board board, int b)
    {
        ref var ball = ref balls[b];
        int column = ColumnAt(ball.X), row = RowAt(ball.Y), i = board.At(column, row);
        if (i < 0 || !board.Blocks[i].Kind.IsToken())
        {
            ball.Inside = -1;
            return;
        }
        double dx = ball.X - MiddleX(column), dy = ball.Y - MiddleY(row), reach = TokenRadius * scale + Radius;
        if (ball.Inside == i || dx * dx + dy * dy > reach * reach || board.Blocks[i].Kind == PORTALOUT) return;
        ball.Inside = i;
        board.Cross(i);
        switch (board.Blocks[i].Kind)
        {
            case MOVEUP when board.Random(2) == 1:
                Turn(ref ball, board.Random(2) == 1 ? Speed : -Speed, Math.Abs(ball.VY));
                break;
            case PORTALIN:
                int exit = Array.FindIndex(board.Blocks, block => block is { Gone: false, Kind: PORTALOUT } && block.Row < board.Visible);
                if (exit < 0) break;
                (ball.X, ball.Y, ball.Inside) = (MiddleX(board.Blocks[exit].X), MiddleY(board.Blocks[exit].Row), exit);
                // The exit turns clockwise, once in 2 s.
                Turn(ref ball, Math.Sin(Math.PI * board.Clock), Math.Cos(Math.PI * board.Clock));
                break;
            case BALLCOPY when !ball.IsCopy && !ball.HasCopy:
                ball.HasCopy = true;
                var copy = ball with { IsCopy = true };
                Turn(ref copy, copy.VX + 2, copy.VY);
                Add(copy);
                break;
        }
    }

    static void Turn(ref Ball ball, double x, double y)
    {
        double faster = Speed / Math.Sqrt(x * x + y * y);
        (ball.VX, ball.VY) = (x * faster, y * faster);
    }
}
