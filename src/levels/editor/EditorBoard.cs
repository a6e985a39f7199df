namespace Zephra;

/// The board of the level editor: its tiles row by row, the lowest first. A change that a level can't have is refused with one line that
/// says why, and changes nothing.
public sealed class EditorBoard
{
    const int UsualLife = 10, NewBoardLife = 100;

    /// Of a level that's put on another one, so many rows at the bottom are left out where they are empty.
    const int MergedFloor = 5;

    readonly List<EditorTile> tiles = [];

    public int Width { get; private set; } = 9;
    public int Height => tiles.Count / Width;

    /// Rows that the player sees at first.
    public int VisibleHeight { get; set; } = 8;

    /// Since it was loaded or saved.
    public bool IsChanged { get; set; }

    public IReadOnlyList<EditorTile> Tiles => tiles;
    public EditorTile this[int x, int row] => tiles[x + row * Width];

    public IEnumerable<EditorTile> GetRow(int row) => tiles.Skip(row * Width).Take(Width);

    /// What a new block there gets.
    public int GetLife(int row) => GetRow(row).FirstOrDefault(tile => !tile.IsFree && tile.Kind.Balls == 0)?.Data.life
        ?? GetRow(row).Select(tile => tile.Data.life).FirstOrDefault(life => life > 0, UsualLife);

    static EditorTile NewTile(int life = UsualLife) => new(new(TileType.NONE, life, 0, 0));

    // ---- The whole board ----

    public void MakeBoard(int width, int height)
    {
        (Width, VisibleHeight) = (width, Math.Clamp(VisibleHeight, 1, Math.Max(1, height)));
        tiles.Clear();
        tiles.AddRange(Enumerable.Range(0, width * height).Select(_ => NewTile(NewBoardLife)));
        IsChanged = false;
    }

    public void MakeBoard(LevelData level)
    {
        (Width, VisibleHeight) = (level.width, level.visibleHeight);
        tiles.Clear();
        tiles.AddRange(level.tiles.Take(level.width * level.height).Select(tile => new EditorTile(tile)));
        IsChanged = false;
    }

    /// On top of what is there.
    public void AddBoard(LevelData level)
    {
        VisibleHeight = level.visibleHeight;
        var rows = level.tiles.Take(level.width * level.height).Chunk(level.width);
        if (tiles.Count > 0) rows = rows.Where((row, i) => i >= MergedFloor || Array.Exists(row, tile => tile.type != TileType.NONE));
        else Width = level.width;
        tiles.AddRange(rows.SelectMany(row => row).Select(tile => new EditorTile(tile)));
        IsChanged = true;
    }

    /// Above the view they would wait for ever.
    public void LoosenHiddenBlocks()
    {
        foreach (var tile in tiles.Skip(Width * VisibleHeight))
            if (tile.Kind.IsFixed) tile.SetType(TileType.NORMAL, UsualLife);
    }

    /// Keeps what lies inside.
    public void ChangeBoard(int width, int height)
    {
        EditorTile[] old = [.. tiles];
        int oldWidth = Width, oldHeight = Height;
        tiles.Clear();
        for (int row = 0; row < height; row++)
            for (int x = 0; x < width; x++) tiles.Add(x < oldWidth && row < oldHeight ? old[x + row * oldWidth] : NewTile());
        Width = width;
        IsChanged = true;
    }

    /// Below the row that has been there, from 0.
    public void AddLine(int row)
    {
        tiles.InsertRange(row * Width, Enumerable.Range(0, Width).Select(_ => NewTile()));
        IsChanged = true;
    }

    public void RemoveLine(int row)
    {
        tiles.RemoveRange(row * Width, Width);
        IsChanged = true;
    }

    public void ChangeLife(int row, int life)
    {
        foreach (var tile in GetRow(row)) tile.SetLife(life);
        IsChanged = true;
    }

    public void ChangeAllLife(int life)
    {
        for (int row = 0; row < Height; row++) ChangeLife(row, life);
    }

    // ---- One tile ----

    /// A larger block from further left or below reaches here.
    public bool IsCovered(int x, int row) => GetCovering(x, row) != null;

    EditorTile? GetCovering(int x, int row)
    {
        for (int down = 0; down <= Math.Min(row, 2); down++)
            for (int left = 0; left <= Math.Min(x, 2); left++)
                if (left + down > 0 && this[x - left, row - down] is var tile && tile.Kind.Span > Math.Max(left, down)) return tile;
        return null;
    }

    /// The block that is there already gets more life instead.
    public string? Paint(int x, int row, TileType type)
    {
        if (this[x, row].Type != type) return ChangeType(x, row, type);
        this[x, row].AddLife();
        IsChanged = true;
        return null;
    }

    public string? ChangeType(int x, int row, TileType type)
    {
        if (Refuse(x, row, type) is { } reason) return reason;
        int span = type.Kind.Span, life = GetLife(row);
        for (int up = 0; up < span; up++)
            for (int right = 0; right < span; right++)
                if (right + up > 0) this[x + right, row + up].SetType(TileType.NONE, life);
        this[x, row].SetType(type, life);
        IsChanged = true;
        return null;
    }

    string? Refuse(int x, int row, TileType type)
    {
        var kind = type.Kind;
        if (GetCovering(x, row) is { } larger) return $"{larger.Type} covers this cell.";
        if (kind.IsFixed && row >= VisibleHeight) return $"{type} stays where it is, so it must be in view.";
        if (type == TileType.KEY && tiles.Exists(tile => tile.Type == type)) return "There is a key already.";
        if (x + kind.Span > Width || row + kind.Span > Height) return $"{type} needs {kind.Span} x {kind.Span} cells, and there aren't as many.";
        for (int up = 0; up < kind.Span; up++)
            for (int right = 0; right < kind.Span; right++)
                if (GetCovering(x + right, row + up) is { } other && other != this[x, row]) return $"{type} would overlap {other.Type}.";
        return null;
    }

    public void SetLife(int x, int row, int life)
    {
        this[x, row].SetLife(life);
        IsChanged = true;
    }

    public string? Slide(int x, int row, int by)
    {
        var tile = this[x, row].Data;
        int range = tile.moveRange + by;
        if (x + range < 0 || x + range >= Width) return "The board ends there.";
        tile.moveRange = range;
        IsChanged = true;
        return null;
    }

    public string? Turn(int x, int row, int by)
    {
        var tile = this[x, row].Data;
        if (tile.type != TileType.ROT) return $"Only {TileType.ROT} turns.";
        tile.rotDir = Math.Clamp(tile.rotDir + by, -1, 1);
        IsChanged = true;
        return null;
    }
}
