namespace Zephra;

/// <summary>
/// Changes all levels of a folder at once. In another data set's folder, only the levels that have a file there are changed.
/// </summary>
public sealed class LevelBatch(LevelFolder folder)
{
    const int AddedRows = 5;
    const float LifeFactor = 1.43f;

    public static readonly (int First, int Last) SavedAgain = (1, 355), Multiplied = (67, 835);

    /// <summary>Adds five empty rows at the bottom of every level from this number on.</summary>
    public void AddRows(int first) => Change((first, folder.Count), level =>
    {
        level.tiles.InsertRange(0, Enumerable.Range(0, AddedRows * level.width).Select(_ => new TileData(TileType.NONE, 0, 0, 0)));
        level.height += AddedRows;
        level.visibleHeight += AddedRows;
    });

    /// <summary>Rewrites the levels in <see cref="SavedAgain"/>, to give them the current file format.</summary>
    public void SaveAgain() => Change(SavedAgain, _ => { });

    public void MultiplyLife() => Change(Multiplied, level =>
    {
        foreach (var tile in level.tiles)
            if (tile.type.Kind.HasLife) tile.life = (int)(tile.life * LifeFactor);
    });

    /// <summary>
    /// Changes the levels with these numbers. All are changed in memory before the first file is written: if one can't be read, no file is
    /// changed.
    /// </summary>
    void Change((int First, int Last) numbers, Action<LevelData> change)
    {
        LevelData[] levels = [.. folder.OwnNumbers.Where(number => number >= numbers.First && number <= numbers.Last).Select(folder.Read)];
        foreach (var level in levels)
        {
            change(level);
            if (LevelRules.RefuseSize(level.width, level.height) is { } refusal)
                throw new IOException($"No level was changed, as {folder.Name}/{level.index + 1}.txt can't have this size. {refusal}");
        }
        foreach (var level in levels) folder.Write(level.index + 1, level);
    }
}
