using System.Numerics;

namespace Zephra;

/// <summary>The board: creates, moves, checks and removes blocks.</summary>
public sealed partial class GameManager
{
    /// <summary>Thunder takes one life from blocks with less life than this, and a share of their life from all others.</summary>
    const int FewLives = 4;

    /// <summary>The lowest row in which the rocket may fill an empty cell.</summary>
    const int RocketRow = 7;

    /// <summary>
    /// All blocks, at the index of their tile in the level. An entry is null if the tile makes no block, or if its block is gone.
    /// </summary>
    public List<CBlock?> Blocks { get; } = [];

    /// <summary>The blocks that must be broken to win. Broken ones stay in the list until they're removed from the board.</summary>
    public List<CBlock> RemoveBlocks { get; } = [];

    /// <summary>The blocks to break that are neither broken nor about to be.</summary>
    public IEnumerable<CBlock> BlocksLeft => RemoveBlocks.Where(block => block is { IsRemove: false, IsWillRemove: false });

    /// <summary>The visible cells, row by row from the ground.</summary>
    readonly List<BlockSlot> slots = [];

    /// <summary>
    /// The blocks that were broken in this turn. They return to the pool only when it ends: undo may need them, and effects may still refer
    /// to them.
    /// </summary>
    readonly List<CBlock> brokenBlocks = [];

    public int Width { get; private set; } = 9;
    public int Height { get; private set; }
    public int VisibleHeight { get; private set; } = 8;
    public float BlockScale { get; private set; } = 1;

    /// <summary>The highest life of the visible blocks to break. A block's colour depends on its own life relative to this one.</summary>
    public int blockMaxLife { get; private set; }
    public int totalLife { get; private set; }
    public int totalRemoveBlockCount { get; private set; }
    public int leftRemoveBlockCount => RemoveBlocks.Count;

    /// <summary>Returns the x coordinate of a column's centre within the object that holds the blocks.</summary>
    public float ColumnPlace(float column) => (column - (Width - 1) / 2f) * Board.CellWidth * BlockScale;

    public BlockSlot? GetSlot(int column, int row) =>
        column >= 0 && column < Width && row >= 0 && row < VisibleHeight && slots.Count > 0 ? slots[column + row * Width] : null;

    public bool IsExistBlock(int column, int row) => GetSlot(column, row)?.HasBlock == true;

    /// <summary>Returns the block whose tile was at this position at the start.</summary>
    public CBlock? GetBlock(int column, int row) => Blocks.ElementAtOrDefault(column + row * Width);

    // ---- Creating ----

    void CreateBoard(LevelData level)
    {
        (Width, Height, VisibleHeight) = (level.width, level.height, level.visibleHeight);
        BlockScale = Math.Min(1, Math.Min(FullWidth / Width, FullHeight / VisibleHeight));
        blockMaxLife = 0;
        for (int i = 0; i < Width * VisibleHeight; i++) slots.Add(new());
        bool isClear = level.record.isClear;
        for (int i = 0; i < level.tiles.Count; i++)
        {
            var block = CreateBlock(i, level.tiles[i], isClear);
            Blocks.Add(block);
            if (block is { HasMoveRange: false, TT: not TileType.NONE }) block.TakeCells();
        }
        foreach (var block in Blocks) block?.SetInfo();
        totalLife = GetTotalLife();
        totalRemoveBlockCount = RemoveBlocks.Count;
    }

    public CBlock? CreateBlock(int index, TileData tile, bool isClear) =>
        CreateBlock(index, index % Width, index / Width, index / Width, tile, isClear);

    /// <summary>Creates the block of one tile. Returns null if the type is unknown, or for an empty tile in the endless mode.</summary>
    public CBlock? CreateBlock(int index, int column, int row, int baseRow, TileData tile, bool isClear)
    {
        if (tile.type == TileType.COINADD && (isClear || PaidCoinBlocks.Contains(index)))
            tile = new(TileType.NORMAL, tile.life, tile.moveRange, tile.rotDir);
        if (BlockKinds.Find(tile.type) is not { } kind) return null;
        if (tile.type == TileType.NONE && GameMode.Current.IsEndless) return null;
        if (tile.type == TileType.KEY) Play.isKeyLevel = true;
        var block = Pool.GetItem<CBlock>(kind.Template, blockParent);
        block.SetInfo(tile);
        block.Owner.Scale = new(BlockScale);
        block.Owner.Position = new(ColumnPlace(column), row * Board.CellHeight * BlockScale);
        block.Init(index, column, row, baseRow);
        AddRemoveBlocks(block);
        return block;
    }

    public static bool IsBlockToRemove(CBlock? block) => block is { Kind.IsToBreak: true };

    public void AddRemoveBlocks(CBlock block)
    {
        if (IsBlockToRemove(block) && !RemoveBlocks.Contains(block)) RemoveBlocks.Add(block);
    }

    CBlock Replace(CBlock old, TileData tile)
    {
        int entry = Blocks.IndexOf(old);
        ClearAway(old);
        var block = CreateBlock(old.Index, old.X, old.Height, old.BaseHeight, tile, false)!;
        Blocks[entry] = block;
        block.TakeCells();
        block.SetInfo();
        return block;
    }

    // ---- Moving ----

    /// <summary>
    /// Moves the rows down by one, the lowest first. Returns true if they have to move again at once, because all blocks left are closed.
    /// </summary>
    public bool MoveBlocks()
    {
        bool hasMoved = false;
        foreach (var block in Blocks)
        {
            if (block is not { IsRemove: false }) continue;
            int row = block.Height;
            block.MoveDown();
            hasMoved |= block.Height < row;
            if (block.Height + 1 == VisibleHeight && block.IsHide) block.Show();
        }
        SetBlockBG(true);
        return hasMoved && CheckMoreMoveDown();
    }

    /// <summary>
    /// Whether all blocks left are closed ghosts or shutters, and high enough to move down again. They only open when the rows move down.
    /// </summary>
    bool CheckMoreMoveDown() => !IsNothingLeft
        && RemoveBlocks.TrueForAll(block => block is { IsRemove: true } or { TT: TileType.GC or TileType.CC, Height: >= 2 });

    /// <summary>
    /// Whether any block can still move down. Steel blocks never do. If the others are stuck above tokens that lie on steel, the player has
    /// to hit these tokens first.
    /// </summary>
    bool CanRowsMove => Blocks.Exists(block => block is { IsRemove: false, CanMoveDown: true });

    /// <summary>In the endless mode, adds the next row above all others, also above those that a revival has pushed out of view.</summary>
    void AddNextLine()
    {
        if (state == STATE.UNDO || GameMode.Current.NextRow(Play.turnCount + 2) is not { } row) return;
        int first = Blocks.Count, top = Math.Max(Height - 1, Blocks.Max(block => block is { IsRemove: false } ? block.Height + 1 : 0));
        for (int column = 0; column < Width; column++)
        {
            int index = first + column;
            var block = CreateBlock(index, column, top, index / Width, row[column], false);
            block?.SetInfo();
            Blocks.Add(block);
        }
    }

    /// <summary>Called for a revival: moves the rows up, some of them out of view.</summary>
    public void MoveLineUp(int count)
    {
        KzSoundHelper.Play("up");
        for (int i = Blocks.Count - 1; i >= 0; i--)
        {
            if (Blocks[i] is not { IsRemove: false } block) continue;
            block.MoveUp(count);
            if (block.Height >= VisibleHeight && !block.IsRemove) block.Leave();
        }
    }

    /// <summary>
    /// Replaces fixed blocks in the top row by plain ones. A revival may have moved them there, and they would never come down again.
    /// </summary>
    void ChangeFixedBlocksWhenReachedMaxHeight()
    {
        var visible = Blocks.OfType<CBlock>().Where(block => !block.IsRemove && block.Height < VisibleHeight).ToList();
        int average = visible.Count == 0 ? 1 : Math.Max(1, visible.Sum(block => block.Life) / visible.Count);
        // A block that is sliding over another one has no cell to rest in, so it stays as it is.
        foreach (var block in visible)
            if (block.IsFixed && block.Height + 1 >= VisibleHeight && (GetSlot(block.X, block.Height)!.Block ?? block) == block)
                Replace(block, new(TileType.NORMAL, block.TT == TileType.INFINITYFIXED ? average : Math.Max(1, block.Life), 0, 0));
    }

    // ---- Clearing away ----

    /// <summary>Takes a broken or removed block off the board.</summary>
    public void RemoveBlock(CBlock block)
    {
        MissionPopup.UpdateBlockCount(block);
        if (GetSlot(block.X, block.Height) is { MoveBlock: { } moving, Block: { IsRemove: false } resting } && moving == block)
            resting.SetCollider(true);
        block.PauseAnimation();
        block.SetTransparent(true);
        if (!brokenBlocks.Contains(block)) brokenBlocks.Add(block);
        if (GameMode.Current.IsWatched && block.Kind.IsToBreak && IsWon) CelebrateLastHit(block.Position);
    }

    void CelebrateLastHit(Vector2 place)
    {
        KzSoundHelper.Play("goodtext");
        ShowEffect("LastHit", place);
        fastForwardHandler.SlowDown();
    }

    void DestroyBrokenBlocks()
    {
        foreach (var block in brokenBlocks) ClearAway(block);
        brokenBlocks.Clear();
    }

    void ClearAway(CBlock block)
    {
        int entry = Blocks.IndexOf(block);
        if (entry >= 0) Blocks[entry] = null;
        RemoveBlocks.Remove(block);
        foreach (var slot in slots)
        {
            if (slot.Block == block) slot.Block = null;
            if (slot.MoveBlock == block) slot.MoveBlock = null;
        }
        block.KillAnimation();
        block.SetTransparent(false);
        Pool.Abandon(block.Owner);
    }

    void ReleaseBoard()
    {
        brokenBlocks.Clear();
        foreach (var block in Blocks.OfType<CBlock>().ToArray()) ClearAway(block);
        Blocks.Clear();
        RemoveBlocks.Clear();
        slots.Clear();
    }

    // ---- Colours ----

    /// <summary>
    /// Colours the visible blocks by their share of <see cref="blockMaxLife"/>. With `reset`, that value is calculated anew.
    /// </summary>
    public void SetBlockBG(bool reset)
    {
        if (RemoveBlocks.Count == 0) return;
        if (reset)
        {
            blockMaxLife = RemoveBlocks[0].Life;
            foreach (var block in RemoveBlocks)
                if (block.Height < VisibleHeight) blockMaxLife = Math.Max(blockMaxLife, block.Life);
        }
        foreach (var block in RemoveBlocks)
            if (block.Height < VisibleHeight && !block.IsRemove) block.SetSprite(GetSpriteIndex((float)block.Life / blockMaxLife));
    }

    /// <summary>Returns the number of a block's colour, from 1 to 6. `rate` is the block's life as a share of the highest one.</summary>
    public static int GetSpriteIndex(float rate) => (int)(rate * 10_000) switch
    {
        <= 1667 => 1,
        <= 3333 => 2,
        <= 5000 => 3,
        <= 6667 => 4,
        <= 8333 => 5,
        <= 10_000 => 6,
        _ => 1,
    };

    // ---- What helpers and boosters do ----

    /// <summary>Breaks the lowest row that has blocks to break, as the hammer does.</summary>
    void RemoveLowerLine()
    {
        if (BlocksLeft.MinBy(block => block.Height) is not { } lowest) return;
        KzSoundHelper.Play("itembomb");
        foreach (var block in RemoveBlocks.ToArray())
        {
            if (block.Height != lowest.Height || block.IsRemove) continue;
            block.CreateBlockCrashEffect(block);
            block.RemoveBlock(true);
        }
        var place = new Vector2(0, lowest.Owner.WorldPosition.Y);
        LineEffect.Shine("HammerLine", place);
        ShowEffect("Hammer", place);
    }

    /// <summary>Takes a share of their life from the visible blocks to break, as the thunder does. Closed blocks lose none.</summary>
    public void DecreaseLife(float share)
    {
        for (int i = RemoveBlocks.Count - 1; i >= 0; i--)
        {
            var block = RemoveBlocks[i];
            if (block.IsRemove || block.Height >= VisibleHeight) continue;
            int damage = block.Life < FewLives ? 1 : (int)(block.Life * share);
            block.DecreaseLife(damage);
            if (block is { Life: > 0, IsOpen: true })
                Pool.GetItem<ScoreEffect>("ScoreEffect", effectParent).ThunderShow(-damage, block.Position, block.Owner.Scale.X, 0.5f);
        }
        SetBlockBG(true);
    }

    /// <summary>Turns all ghosts into plain blocks, as the booster against ghosts does.</summary>
    void RemoveGhostBlock()
    {
        foreach (var block in Blocks)
            if (block is { IsRemove: false, TT: TileType.GO or TileType.GC }) block.SetReadyBooster();
    }

    /// <summary>
    /// Returns the possible targets of the rocket, which turns one of them into a firecracker: the visible plain blocks or, if there are
    /// none, empty cells high up.
    /// </summary>
    List<CBlock> RocketTargets()
    {
        var plain = RemoveBlocks.FindAll(block => block is { TT: TileType.NORMAL, HasMoveRange: false, IsRemove: false }
            && block.Height < VisibleHeight);
        return plain.Count > 0 ? plain : [.. Blocks.OfType<CBlock>().Where(block =>
            block.TT == TileType.NONE && block.Height >= RocketRow && block.Height < VisibleHeight
                && !IsExistBlock(block.X, block.Height))];
    }

    void ChangeToRandomBombBlock(CBlock block)
    {
        int life = block.Life > 0 ? block.Life : RemoveBlocks.Count > 0 ? RemoveBlocks.Sum(each => each.Life) / RemoveBlocks.Count : 1;
        Replace(block, new(TileType.RANDOMBOMB, Math.Max(1, life), 0, 0));
        SetBlockBG(true);
    }

    // ---- Questions ----

    public int GetTotalLife() => Blocks.Sum(block => block is { IsRemove: false } ? block.Life : 0);

    IEnumerable<CBlock> LiveBlocksInRow(int row) => Enumerable.Range(0, Width)
        .SelectMany(column => GetSlot(column, row) is { } slot ? new[] { slot.MoveBlock, slot.Block } : [])
        .OfType<CBlock>().Where(block => !block.IsRemove).Distinct();

    public int GetTotalRowLife(int row) => LiveBlocksInRow(row).Sum(block => block.Life);
    public int GetTotalRowCount(int row) => LiveBlocksInRow(row).Count();

    /// <summary>Returns the number that the lowest row with a block to break had at the start. The row on the ground is 1.</summary>
    public int GetDeadLineNumber() => 1 + BlocksLeft.Select(block => block.BaseHeight).DefaultIfEmpty().Min();

    /// <summary>The rows that still have blocks, by their numbers at the start. The row on the ground is 0.</summary>
    IEnumerable<int> RowsLeft => Blocks.OfType<CBlock>().Where(block => !block.IsRemove).Select(block => block.BaseHeight).Distinct();

    public int GetCurrHeight() => 1 + RowsLeft.DefaultIfEmpty().Min();
    public int GetCurrLineCount() => RowsLeft.Count();

    /// <summary>Whether balls fly through this block: it's a token, or stands for an empty cell.</summary>
    public static bool CheckType(CBlock block) => block.Kind.Family is BlockFamily.None or BlockFamily.Token;

    /// <summary>Whether the block is still there, and isn't a token that only helps the player.</summary>
    public static bool CanRemoveBlock(CBlock? block) => block is { IsRemove: false, Kind.IsHelp: false };

    /// <summary>Whether the object is a block that must be broken, and has no closed shutter.</summary>
    public bool IsBreakBlock(SceneObject block) =>
        RemoveBlocks.Exists(each => each.Owner == block && each.TT is not (TileType.CC or TileType.FCC));

    /// <summary>
    /// Whether the hammer's button has to glow: the row above the ground has more life than the player has balls, or a closed ghost is that
    /// low.
    /// </summary>
    bool ShowHammerGlow() => !hammerHandler.IsLock
        && (BallList.Count < GetTotalRowLife(WARNING_HEIGHT)
            || RemoveBlocks.Exists(block => block is { TT: TileType.GC, Height: <= WARNING_HEIGHT }));
}
