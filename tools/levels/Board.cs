/*
 * Keeps the state of one level in play, while the flight of the balls is worked out by the caller.
 * For each volley, StartVolley comes first, then Strike or Cross for each contact, then EndVolley,
 * which brings the rows down. Contacts lead to Hit, which takes life, and Break, which scores and
 * sets off bombs that break further blocks. Blocks keep their index and are only marked Gone, so
 * indexes held elsewhere stay valid. The resting grid finds blocks by cell; sliding blocks are
 * left out of it and found by their column at the current Clock. Row 0 is the lowest.
 */
namespace Zephra.Tools.Levels;

using static TileType;

/// A level during play: where each block stands, what a hit does to it and what follows when it breaks.
sealed class Board
{
    /// <summary>
    /// A struct, so copying the array copies the whole state; changes must go through a ref or the
    /// array element.
    /// </summary>
    public struct Block
    {
        public TileType Kind;
        public int Life, X, Row, Slide, Spin;

        /// Volleys until a covered block opens.
        public int Cover;

        /// The one soft cell of a text block, an index into TextCells.
        public int HitCell;
        public bool Locked, Chained, Used, Gone;

        public readonly bool Closed => Locked || Cover > 0 || Kind is CC or FCC or GC;
        public readonly bool Moves => Slide != 0 || Spin != 0;
        public readonly bool Counts => !Gone && Kind.Counts();
    }

    static readonly (int X, int Row)[] TextCells = [(0, 0), (0, 1), (1, 1), (1, 0)];

    public readonly int Width, Visible;
    public readonly Block[] Blocks;

    readonly int[] sliders;

    /// The block of each visible cell, or -1.
    readonly int[] resting;

    /// Pickups that fill the power gauge.
    readonly int powers;
    int brokenInVolley;

    public int Balls, Score, PowersTaken;

    /// This volley flies as power balls.
    public bool PowerVolley;

    /// An all-bomb called the balls back.
    public bool Recall;

    /// Seconds of flight so far: sliding and turning blocks follow it.
    public double Clock;
    public uint Luck = 1;

    public Board(LevelData level)
    {
        (Width, Visible, Balls) = (level.width, level.visibleHeight, level.ballCount);
        // Tiles run row by row from the lowest: with a width of 9, tile 20 stands in column 2 of
        // row 2. Empty tiles are dropped, so a block's index is not its tile's.
        Blocks = [.. level.tiles.Select((tile, i) => new Block
        {
            Kind = tile.type, Life = tile.life, Slide = tile.moveRange, Spin = tile.rotDir, X = i % Width, Row = i / Width,
            Locked = tile.type == LOCK, Chained = tile.type == CHAIN, Gone = tile.type == NONE,
            Cover = tile.type switch { LOCKDROP1 => 1, LOCKDROP2 => 2, LOCKDROP3 => 3, _ => 0 },
        }).Where(block => !block.Gone)];
        sliders = [.. Enumerable.Range(0, Blocks.Length).Where(i => Blocks[i].Slide != 0)];
        powers = Blocks.Count(block => block.Kind == BOOSTER);
        resting = new int[Width * Visible];
        Array.Fill(resting, -1);
        for (int i = 0; i < Blocks.Length; i++) Occupy(Blocks[i], i);
    }

    Board(Board other)
    {
        (Width, Visible, sliders, powers) = (other.Width, other.Visible, other.sliders, other.powers);
        Blocks = new Block[other.Blocks.Length];
        resting = new int[other.resting.Length];
        CopyFrom(other);
    }

    public Board Clone() => new(this);

    /// <summary>
    /// Reuses the arrays, so both boards must stem from the same level. brokenInVolley is not
    /// copied; between volleys that is harmless, as StartVolley sets it to zero.
    /// </summary>
    public void CopyFrom(Board other)
    {
        other.Blocks.CopyTo(Blocks, 0);
        other.resting.CopyTo(resting, 0);
        (Balls, Score, PowersTaken, PowerVolley) = (other.Balls, other.Score, other.PowersTaken, other.PowerVolley);
        (Recall, Clock, Luck) = (other.Recall, other.Clock, other.Luck);
    }

    /// <summary>
    /// A xorshift step on Luck, then the remainder, from 0 to below - 1; below must be positive.
    /// The same Luck repeats the same draws. Luck must not be 0, as it would stay 0. From 1, the
    /// first step gives 270369, so Random(2) returns 1.
    /// </summary>
    public int Random(int below)
    {
        Luck ^= Luck << 13;
        Luck ^= Luck >> 17;
        Luck ^= Luck << 5;
        return (int)(Luck % (uint)below);
    }

    /// The block resting in a visible cell, or -1.
    public int At(int x, int row)
    {
        int i = x < 0 || x >= Width || row < 0 || row >= Visible ? -1 : resting[x + row * Width];
        // Break leaves the grid as it is, so broken blocks still stand in it and are filtered out
        // here.
        return i >= 0 && Blocks[i].Gone ? -1 : i;
    }

    /// Columns that a sliding block is away from its own one: it needs 0.7 s for each.
    public double SlideOffset(in Block block)
    {
        if (block.Slide == 0) return 0;
        // A triangle wave: with a Slide of 2, a Clock of 2.1 s is 3 columns into a round trip of
        // 4, so the offset is 4 - 3 = 1. A negative Slide mirrors it to the left.
        double way = Math.Abs(block.Slide), t = Clock / 0.7 % (2 * way);
        return Math.Sign(block.Slide) * (t < way ? t : 2 * way - t);
    }

    /// The column that a block is over now.
    public int ColumnOf(in Block block) => (int)Math.Round(block.X + SlideOffset(block));

    /// A ball strikes the block in one of its cells; a power ball also hits the cells around it.
    public void Strike(int i, int x, int row)
    {
        Hit(i, x, row);
        if (!PowerVolley) return;
        // A neighbour that covers several of these cells is hit once in each. The struck block has
        // had its hit, and sliding neighbours are not in the grid, so they are spared.
        for (int dy = -1; dy <= 1; dy++)
            for (int dx = -1; dx <= 1; dx++)
                if (At(x + dx, row + dy) is >= 0 and var near && near != i) Hit(near, x + dx, row + dy);
    }

    void Hit(int i, int x, int row)
    {
        ref var block = ref Blocks[i];
        if (block.Gone || block.Closed || block.Kind == INFINITYFIXED || block.Kind.IsToken() || !IsSoft(block, x, row)) return;
        // The first hit only takes the chain: a chained block with 3 lives needs 4 hits.
        if (block.Chained) block.Chained = false;
        else if (--block.Life < 1) Break(i);
    }

    static bool IsSoft(in Block block, int x, int row) => block.Kind != TXT || (x - block.X, row - block.Row) == TextCells[block.HitCell];

    void Break(int i)
    {
        ref var block = ref Blocks[i];
        if (block.Gone) return;
        // Marked before the effects, as bombs call Break again: two bombs within each other's
        // reach would otherwise recurse without end.
        block.Gone = true;
        if (block.Kind.IsToken()) return;
        int n = ++brokenInVolley;
        // The nth block of a volley brings n times a growing rate: the 5th 50, the 6th 66, the
        // 16th 240.
        Score += n * (n <= 5 ? 10 : n <= 10 ? 11 : n <= 15 ? 12 : 15);
        switch (block.Kind)
        {
            case BOMB: SweepRow(block.Row); break;
            case COLUMNBOMB: SweepColumn(block.X); break;
            case CROSSBOMB: SweepRow(block.Row); SweepColumn(block.X); break;
            case AROUNDBOMB:
                for (int dx = -1; dx <= 1; dx++)
                    for (int dy = -1; dy <= 1; dy++) Sweep(block.X + dx, block.Row + dy);
                break;
            case RANDOMBOMB: ShootFive(); break;
            case KEY:
                for (int k = 0; k < Blocks.Length; k++) Blocks[k].Locked = false;
                break;
            case ALLBOMB:
                for (int k = 0; k < Blocks.Length; k++)
                    if (Blocks[k].Counts) Break(k);
                Recall = true;
                break;
        }
    }

    void SweepRow(int row)
    {
        for (int x = 0; x < Width; x++) Sweep(x, row);
    }

    void SweepColumn(int x)
    {
        for (int row = 0; row < Visible; row++) Sweep(x, row);
    }

    /// <summary>
    /// Breaks what is in the cell at once, whatever its life, chain, lock or cover. Sliding blocks
    /// count where ColumnOf puts them at this moment.
    /// </summary>
    void Sweep(int x, int row)
    {
        if (At(x, row) is >= 0 and var resting && CanSweep(Blocks[resting], x, row)) Break(resting);
        foreach (int i in sliders)
            if (!Blocks[i].Gone && Blocks[i].Row == row && ColumnOf(Blocks[i]) == x) Break(i);
    }

    static bool CanSweep(in Block block, int x, int row) =>
        block.Kind is not (ROWHIT or COLUMNHIT or MOVEUP or INFINITYFIXED or BALLADD or BOOSTER or GC) && IsSoft(block, x, row);

    void ShootFive()
    {
        var targets = Enumerable.Range(0, Blocks.Length).Where(i =>
            Blocks[i] is { Counts: true, Slide: 0, Kind: not (ALLBOMB or GC) } && Blocks[i].Row < Visible).ToList();
        var plain = targets.Where(i => Blocks[i].Kind is not (RANDOMBOMB or BOMB or CC or FCC)).ToList();
        // With five or more plain targets, the bombs and closed kinds left out above cannot be
        // drawn.
        if (plain.Count > 4) targets = plain;
        for (int shot = 0; shot < 5 && targets.Count > 0; shot++)
        {
            int pick = Random(targets.Count);
            Break(targets[pick]);
            // Nothing is drawn twice, but a target that an earlier shot's chain reaction broke
            // still uses up a shot.
            targets.RemoveAt(pick);
        }
    }

    /// A ball flies through a token. What the token does to the ball itself is the flight's business.
    public void Cross(int i)
    {
        ref var token = ref Blocks[i];
        token.Used = true;
        switch (token.Kind)
        {
            case BALLADD or BALLADD2 or BALLADD3:
                Balls += token.Life;
                token.Gone = true;
                break;
            case BOOSTER:
                PowersTaken++;
                token.Gone = true;
                break;
            case ROWHIT:
                HitLine(0, token.Row, 1, 0);
                token.Gone = --token.Life < 1;
                break;
            case COLUMNHIT:
                HitLine(token.X, 0, 0, 1);
                token.Gone = --token.Life < 1;
                break;
        }
    }

    void HitLine(int x, int row, int dx, int dy)
    {
        // Walks to the edge of the view. An ALLBOMB takes one hit for neighbouring cells of its
        // own, other blocks one in each cell.
        for (int last = -1; x < Width && row < Visible; x += dx, row += dy)
            if (At(x, row) is >= 0 and var i && (i != last || Blocks[i].Kind != ALLBOMB)) Hit(last = i, x, row);
    }

    public void StartVolley()
    {
        brokenInVolley = 0;
        Recall = false;
        // Needs all BOOSTER blocks of the level to be taken. None is left after that, so
        // PowersTaken stays at -1 and a game has one power volley at most.
        PowerVolley = powers > 0 && PowersTaken == powers;
        if (PowerVolley) PowersTaken = -1;
    }

    /// All rows come down by one; a second time when only closed ghosts and closed covers are left.
    public void EndVolley()
    {
        MoveDown();
        if (OnlyClosedLeft()) MoveDown();
        // Skips empty screens until a counting block is in view. The limit ends the loop when
        // those above cannot come down, such as FIXED ones.
        for (int i = 0; i < 100 && !Cleared && !Lost && NothingInView; i++) MoveDown();
    }

    public int LifeLeft => Blocks.Sum(block => block.Counts ? block.Life : 0);
    public bool Cleared => !Array.Exists(Blocks, block => block.Counts);
    public bool Lost => Array.Exists(Blocks, block => block.Counts && block.Row < 1);
    bool NothingInView => !Array.Exists(Blocks, block => block.Counts && block.Row < Visible);
    /// <summary>
    /// From row 2 or higher, the extra step ends in row 1 at the lowest, so it cannot lose the
    /// game.
    /// </summary>
    bool OnlyClosedLeft() => !Cleared && Array.TrueForAll(Blocks, block => !block.Counts || (block.Kind is GC or CC && block.Row >= 2));

    void MoveDown()
    {
        // Blocks are stored from the lowest row up, so a block has left its cells before the one
        // above asks IsFreeBelow, and a whole column comes down together. Sliding blocks do not
        // wait for free cells.
        for (int i = 0; i < Blocks.Length; i++)
        {
            ref var block = ref Blocks[i];
            if (block.Gone) continue;
            bool moves = !block.Chained && block.Kind is not (FIXED or INFINITYFIXED or FCO or FCC)
                && (block.Slide != 0 || IsFreeBelow(block));
            if (moves)
            {
                Occupy(block, -1);
                block.Row--;
                Occupy(block, i);
            }
            if (!block.Kind.IsToken()) ChangeState(ref block, moves);
            else if (block.Row < 1 || block.Used) Vanish(ref block);
        }
    }

    void Vanish(ref Block token)
    {
        token.Gone = true;
        if (token.Kind is not (PORTALIN or PORTALOUT)) return;
        for (int i = 0; i < Blocks.Length; i++)
            if (Blocks[i].Kind is PORTALIN or PORTALOUT) Blocks[i].Gone = true;
    }

    void ChangeState(ref Block block, bool moved)
    {
        block.Kind = block.Kind switch { FCO => FCC, FCC => FCO, var same => same };
        // A text block that stayed turns here, in any row; one that moved turns below, so it turns
        // once a step at most.
        if (block.Kind == TXT && !moved) block.HitCell = (block.HitCell + 1) % 4;
        // The rest changes only below the top visible row.
        if (block.Row >= Visible - 1) return;
        block.Kind = block.Kind switch { CO => CC, CC => CO, GO => GC, GC => GO, var same => same };
        if (block.Cover > 0) block.Cover--;
        if (block.Kind == TXT && moved) block.HitCell = (block.HitCell + 1) % 4;
    }

    bool IsFreeBelow(in Block block)
    {
        for (int dx = 0; dx < block.Kind.Size(); dx++)
            if (At(block.X + dx, block.Row - 1) >= 0) return false;
        return true;
    }

    /// <summary>
    /// The cells follow from Row, so MoveDown clears them with -1 before it changes Row and enters
    /// the index afterwards. Rows above the view are entered only when they come into it.
    /// </summary>
    void Occupy(in Block block, int value)
    {
        if (block.Slide != 0) return;
        int size = block.Kind.Size();
        for (int dy = 0; dy < size; dy++)
            for (int dx = 0; dx < size; dx++)
                if (block.Row + dy is >= 0 and var row && row < Visible) resting[block.X + dx + row * Width] = value;
    }
}
