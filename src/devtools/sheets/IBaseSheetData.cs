namespace Zephra;

/// <summary>The data of a spreadsheet row. Each game has its own rows for the results of levels.</summary>
public interface IBaseSheetData
{
    string[] GetValue();
    int LevelIndex { get; }
    string EndResult { get; }
    int InitialMoveCount { get; }
    int UsedMoveCount { get; }
}

/// <summary>The first row of a sheet.</summary>
public record SheetTitles(params string[] Titles) : IBaseSheetData
{
    public int LevelIndex { get; init; }
    public string EndResult { get; init; } = "";
    public int InitialMoveCount { get; init; }
    public int UsedMoveCount { get; init; }

    public string[] GetValue() => Titles;
}
