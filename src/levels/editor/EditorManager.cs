namespace Zephra;

/// <summary>
/// The editor's model: the board's tiles, row by row from the bottom, and the other data of the level. If a block can't be placed or can't
/// slide as the user wants, the change is refused with a reason. All other changes can be undone.
/// </summary>
public sealed class EditorManager
{
    const int UsualLife = 10, NewBoardLife = 100;

    readonly Stack<State> past = [], undone = [];
    readonly List<EditTile> tiles = [];
    string? unchanged;

    /// <summary>The level before a step that can be undone. `Stroke` is the stroke of the brush that made the step, or null.</summary>
    readonly record struct State(int Width, int VisibleHeight, EditTile[] Tiles, EditorDetails Details, object? Stroke = null);

    public EditorManager() => MakeBoard(Width, VisibleHeight);

    public int Width { get; private set; } = 9;
    public int Height => tiles.Count / Width;

    /// <summary>The number of rows that are in view when the level begins.</summary>
    public int VisibleHeight { get; private set; } = 8;

    public EditorDetails Details { get; private set; } = new();

    /// <summary>Whether the level differs from what was loaded or saved last.</summary>
    public bool IsChanged
    {
        get => LevelText.Write(ToLevel()) != unchanged;
        set => unchanged = value ? null : LevelText.Write(ToLevel());
    }

    /// <summary>Whether this is the level that was loaded or saved last.</summary>
    public bool IsFrom(LevelData level)
    {
        var other = new EditorManager();
        other.MakeBoard(level); // leaves out what the editor doesn't keep
        return other.unchanged == unchanged;
    }

    /// <summary>The number of levels that were begun or loaded since the start.</summary>
    public int OpenedCount { get; private set; }

    public IReadOnlyList<EditTile> Tiles => tiles;
    public EditTile this[int x, int row] => tiles[x + row * Width];

    public IEnumerable<EditTile> GetRow(int row) => tiles.Skip(row * Width).Take(Width);

    /// <summary>Returns the life that a new block in this row gets.</summary>
    public int GetLife(int row) => GetRow(row).FirstOrDefault(tile => tile.Kind.HasLife)?.Data.life
        ?? GetRow(row).Where(tile => tile.IsFree).Select(tile => tile.Data.life).FirstOrDefault(life => life > 0, UsualLife);

    /// <summary>Returns an empty cell. Without a life, its first block gets that of its row.</summary>
    static EditTile NewTile(int life = 0) => new(new(TileType.NONE, life, 0, 0));

    public LevelData ToLevel() => new()
    {
        author = Details.Author, type = Details.Type, reward = Details.Reward, ballCount = Details.BallCount,
        star1 = Details.Star1, star2 = Details.Star2, star3 = Details.Star3,
        width = Width, height = Height, visibleHeight = VisibleHeight,
        tiles = [.. tiles.Select(tile => tile.Data)],
    };

    // ---- Changes ----

    void Change(Action change, object? stroke = null)
    {
        var before = Snapshot();
        string written = LevelText.Write(ToLevel());
        change();
        if (LevelText.Write(ToLevel()) != written) AddToPast(before, stroke);
    }

    /// <summary>Adds a step that can be undone. All changes of a stroke are one step.</summary>
    void AddToPast(State before, object? stroke)
    {
        if (stroke == null || !past.TryPeek(out var last) || last.Stroke != stroke) past.Push(before with { Stroke = stroke });
        undone.Clear();
    }

    /// <summary>Makes a change, unless it would break a rule. Returns that rule, or null if the change was made.</summary>
    string? TryChange(Action change, object? stroke = null)
    {
        var before = Snapshot();
        LevelFault[] faults = [.. LevelRules.Misplaced(ToLevel())];
        change();
        if (LevelRules.Misplaced(ToLevel()).Except(faults).FirstOrDefault() is { } fault)
        {
            Restore(before);
            return fault.Text;
        }
        AddToPast(before, stroke);
        return null;
    }

    State Snapshot() => new(Width, VisibleHeight, [.. tiles.Select(tile => tile.Copy())], Details);

    void Restore(State state)
    {
        (Width, VisibleHeight, Details) = (state.Width, state.VisibleHeight, state.Details);
        tiles.Clear();
        tiles.AddRange(state.Tiles);
    }

    public string? Undo() => Swap(past, undone) ? null : "There is nothing to undo.";
    public string? Redo() => Swap(undone, past) ? null : "There is nothing to do again.";

    bool Swap(Stack<State> from, Stack<State> to)
    {
        if (!from.TryPop(out var state)) return false;
        to.Push(Snapshot());
        Restore(state);
        return true;
    }

    // ---- Another level ----

    /// <summary>Begins an empty level with the author and the number of balls of the current one.</summary>
    public void MakeBoard(int width, int height, int? visible = null) => Begin(new(width,
        Math.Clamp(visible ?? VisibleHeight, 1, Math.Max(1, height)),
        [.. Enumerable.Range(0, width * height).Select(_ => NewTile(NewBoardLife))],
        new() { Author = Details.Author, BallCount = Details.BallCount }));

    public void MakeBoard(LevelData level) =>
        Begin(new(level.width, level.visibleHeight,
            [.. level.tiles.Take(level.width * level.height).Select(tile => new EditTile(tile))], EditorDetails.Of(level)));

    void Begin(State state)
    {
        Restore(state);
        past.Clear();
        undone.Clear();
        IsChanged = false;
        OpenedCount++;
    }

    /// <summary>Turns fixed blocks above the view into ordinary ones: they would never come down. Returns their number.</summary>
    public int LoosenHiddenBlocks()
    {
        EditTile[] hidden = [.. tiles.Skip(Width * VisibleHeight).Where(tile => tile.Kind.IsFixed)];
        foreach (var tile in hidden) tile.SetType(TileType.NORMAL, UsualLife);
        return hidden.Length;
    }

    public void ChangeDetails(Func<EditorDetails, EditorDetails> change) => Change(() => Details = change(Details));

    // ---- Rows and columns ----

    /// <summary>Changes the size of the board, and the number of rows in view. Tiles that still fit are kept.</summary>
    public void ChangeBoard(int width, int height, int? visible = null) => Change(() =>
    {
        EditTile[] old = [.. tiles];
        int oldWidth = Width, oldHeight = Height;
        tiles.Clear();
        for (int row = 0; row < height; row++)
            for (int x = 0; x < width; x++) tiles.Add(x < oldWidth && row < oldHeight ? old[x + row * oldWidth] : NewTile());
        Width = width;
        VisibleHeight = Math.Clamp(visible ?? VisibleHeight, 1, height);
    });

    public void ShowRows(int count) => Change(() => VisibleHeight = Math.Clamp(count, 1, Height));

    /// <summary>Inserts an empty row below the row of this index. With `isInView`, one more row is in view when the level begins.</summary>
    public void AddLine(int row, bool isInView = false) => Change(() =>
    {
        tiles.InsertRange(row * Width, Enumerable.Range(0, Width).Select(_ => NewTile()));
        if (isInView) VisibleHeight++;
    });

    public void RemoveLine(int row, bool isInView = false) => Change(() =>
    {
        tiles.RemoveRange(row * Width, Width);
        if (isInView || Height < VisibleHeight) VisibleHeight = Math.Max(1, VisibleHeight - 1);
    });

    /// <summary>Inserts an empty row at the bottom. All rows that were in view stay in view.</summary>
    public void AddUnderLine() => AddLine(0, isInView: true);
    public void RemoveUnderLine() => RemoveLine(0, isInView: true);

    public void ChangeLife(int row, int life) => Change(() => SetLife(GetRow(row), life));

    public void ChangeAllLife(int life) => Change(() => SetLife(tiles, life));

    static void SetLife(IEnumerable<EditTile> tiles, int life)
    {
        foreach (var tile in tiles) tile.SetLife(life);
    }

    // ---- One tile ----

    /// <summary>Whether a larger block further left or below covers this cell.</summary>
    public bool IsCovered(int x, int row)
    {
        for (int down = 0; down <= Math.Min(row, 2); down++)
            for (int left = 0; left <= Math.Min(x, 2); left++)
                if (left + down > 0 && this[x - left, row - down].Kind.Span > Math.Max(left, down)) return true;
        return false;
    }

    /// <summary>
    /// Places a block of this type. If the cell has one already, the life of that block is doubled instead, then tripled, then set back.
    /// </summary>
    public string? Paint(int x, int row, TileType type, object? stroke = null)
    {
        if (this[x, row].Type != type) return ChangeType(x, row, type, stroke);
        Change(() => this[x, row].AddLife(), stroke);
        return null;
    }

    /// <summary>
    /// Changes the type of a cell's block. If the new block is larger than a cell, it replaces the blocks that it covers.
    /// </summary>
    public string? ChangeType(int x, int row, TileType type, object? stroke = null) => TryChange(() =>
    {
        int span = type.Kind.Span, life = GetLife(row);
        for (int up = 0; up < Math.Min(span, Height - row); up++)
            for (int right = 0; right < Math.Min(span, Width - x); right++)
                this[x + right, row + up].SetType(right + up == 0 ? type : TileType.NONE, life);
    }, stroke);

    public void SetLife(int x, int row, int life) => Change(() => this[x, row].SetLife(life));

    public string? Slide(int x, int row, int by) => TryChange(() => this[x, row].Data.moveRange += by);

    /// <summary>Changes the direction of rotation: left, none, right.</summary>
    public void Turn(int x, int row, int by) => Change(() => this[x, row].Data.rotDir = Math.Clamp(this[x, row].Data.rotDir + by, -1, 1));
}
