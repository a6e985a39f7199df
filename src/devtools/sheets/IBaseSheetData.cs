namespace Zephra;

/// <summary>A row of a sheet, as each game makes its own of a level's end.</summary>
public interface IBaseSheetData
{
    string[] GetValue();
    int LevelIndex { get; }
    string EndResult { get; }
    int InitialMoveCount { get; }
    int UsedMoveCount { get; }
}

/// <summary>A sheet's first row.</summary>
public record SheetTitles(params string[] Titles) : IBaseSheetData
{
    public int LevelIndex { get; init; }
    public string EndResult { get; init; } = "";
    public int InitialMoveCount { get; init; }
    public int UsedMoveCount { get; init; }

    public string[] GetValue() => Titles;
}
