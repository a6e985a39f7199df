namespace Zephra;

/// <summary>
/// The level that is being edited, and its file. If a file can't be read or written, nothing changes, neither here nor on the disk.
/// </summary>
public sealed class EditorLevel
{
    /// <summary>
    /// When a level is stacked on another one, its lowest rows are left out if they're empty. This applies to this number of rows.
    /// </summary>
    const int MergedFloor = 5;

    public LevelFolder Folder { get; set; } = LevelFolder.Of("main", Root.postfix);

    /// <summary>The number of the level's file, from 1.</summary>
    public int Number { get; private set; } = 1;

    public EditorManager Board { get; } = new();

    public bool IsChanged
    {
        get => Board.IsChanged;
        set => Board.IsChanged = value;
    }

    public LevelFault[] GetFaults() => [.. LevelRules.Faults(Board.ToLevel())];

    // ---- Files ----

    /// <summary>Returns the first number that has no file yet.</summary>
    public int GetNextLevelIndex() => Folder.Count + 1;

    public void Load(int number)
    {
        Board.MakeBoard(Folder.Read(number));
        Number = number;
    }

    /// <summary>Loads the level again if its file has changed. Otherwise, all changes can still be undone.</summary>
    public void Reload()
    {
        if (IsFileNew) Load(Number);
    }

    /// <summary>Whether the file isn't the one that was loaded or saved here last: somebody else has written it.</summary>
    public bool IsFileNew => Folder.Has(Number) && !Board.IsFrom(Folder.Read(Number));

    /// <summary>Returns the level as it was saved last, or null if it never was.</summary>
    public LevelData? LoadForPlay() => Folder.Has(Number) ? Folder.Read(Number) : null;

    public void Save()
    {
        Folder.Write(Number, Board.ToLevel());
        IsChanged = false;
    }

    /// <summary>Begins an empty level at the end of the folder.</summary>
    public void New(int width, int height, int visible)
    {
        Number = GetNextLevelIndex();
        Board.MakeBoard(width, height, visible);
    }

    /// <summary>
    /// Stacks several levels on a new board, which gets the number of balls of the folder's last level. Returns what the user should know:
    /// why that isn't possible, or what was changed. Null if there's nothing to tell.
    /// </summary>
    public string? Merge(IReadOnlyCollection<int> numbers)
    {
        LevelData[] parts = [.. numbers.Select(Folder.Read)];
        if (Array.Find(parts, part => part.width != parts[0].width) is { } other)
            return $"Level {other.index + 1} is {other.width} columns wide, and the first one {parts[0].width}.";
        var (width, last) = (parts[0].width, parts[^1]);
        TileData[][] rows = [.. parts.SelectMany((part, n) => part.tiles.Chunk(width)
            .Where((row, i) => n == 0 || i >= MergedFloor || Array.Exists(row, tile => tile.type != TileType.NONE)))];
        if (LevelRules.RefuseSize(width, rows.Length) is { } refusal) return refusal;
        Board.MakeBoard(new LevelData { author = last.author, type = last.type, ballCount = Folder.Read(Folder.Count).ballCount,
            width = width, height = rows.Length, visibleHeight = last.visibleHeight, tiles = [.. rows.SelectMany(row => row)] });
        Number = GetNextLevelIndex();
        int loosened = Board.LoosenHiddenBlocks();
        IsChanged = true;
        return loosened > 0 ? $"Blocks above the view can't be fixed: {loosened} have become NORMAL." : null;
    }
}
