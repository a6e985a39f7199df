namespace Zephra;

/// The level that is edited, and the files that it comes from. Where one can't be read or written, nothing has changed, neither here nor on
/// the disk.
public sealed class EditorLevel
{
    public LevelFolder Folder { get; set; } = LevelFolder.Of("main", Root.postfix);

    /// That of its file, from 1.
    public int Number { get; private set; } = 1;

    public EditorBoard Board { get; } = new();

    /// All but the board.
    public LevelData Data { get; private set; } = new();

    public bool IsChanged
    {
        get => Board.IsChanged;
        set => Board.IsChanged = value;
    }

    // ---- Files ----

    public void Load(int number)
    {
        Data = Folder.Read(number);
        Number = number;
        Board.MakeBoard(Data);
    }

    public void Save()
    {
        Folder.Write(Number, ToLevel());
        IsChanged = false;
    }

    /// At the end of the folder. It's empty, and begins with the numbers of the one that was here; but few have a reward.
    public void New(int width, int height)
    {
        Number = Folder.Count + 1;
        Data.reward = 0;
        Board.MakeBoard(width, height);
    }

    /// Several levels on top of each other become a new one. Its balls are those of the folder's last level. Answers why it can't be.
    public string? Merge(IReadOnlyCollection<int> numbers)
    {
        LevelData[] parts = [.. numbers.Select(Folder.Read)];
        if (Array.Find(parts, part => part.width != parts[0].width) is { } other)
            return $"Level {other.index + 1} is {other.width} columns wide, and the first one {parts[0].width}.";
        int balls = Folder.Read(Folder.Count).ballCount;
        New(parts[0].width, height: 0);
        foreach (var part in parts) Board.AddBoard(part);
        Board.LoosenHiddenBlocks();
        Data = new() { author = parts[^1].author, type = parts[^1].type, ballCount = balls };
        return null;
    }

    // ---- The level as it stands ----

    public LevelData ToLevel() => new()
    {
        author = Data.author, type = Data.type, reward = Data.reward, ballCount = Data.ballCount,
        star1 = Data.star1, star2 = Data.star2, star3 = Data.star3,
        width = Board.Width, height = Board.Height, visibleHeight = Board.VisibleHeight,
        tiles = [.. Board.Tiles.Select(tile => tile.IsFree ? new TileData(TileType.NONE, 0, 0, 0) : tile.Data)],
    };

    public LevelFault[] GetFaults() => [.. LevelRules.Faults(ToLevel())];
}
