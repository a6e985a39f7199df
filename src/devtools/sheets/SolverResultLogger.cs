namespace Zephra;

/// <summary>
/// Writes rows into one sheet, below those that are there, while the game plays on. A row that can't be written is kept for the next try.
/// </summary>
public sealed class SolverResultLogger(string sheetId, string sheetName, IBaseSheetData? header)
{
    readonly GoogleSheetManager sheetManager = new(sheetId);
    readonly List<string[]> waiting = [];
    Task writing = Task.CompletedTask;
    Task<int?>? preparing;
    int nextRow = 2;

    /// <summary>Below what the sheet held before: row 2 is the first free one. True once they are written.</summary>
    public Task<bool> SetRow(int row, int column, IBaseSheetData result) => SetRange(row, column, [result]);

    public Task<bool> SetRange(int row, int column, IEnumerable<IBaseSheetData> results) =>
        SetRange(row, column, [.. results.Select(static result => result.GetValue())]);

    async Task<bool> SetRange(int row, int column, string[][] rows) =>
        await Prepare() is { } offset && await sheetManager.SetRange(sheetName, row + offset, column, rows);

    public void Add(params IBaseSheetData[] rows)
    {
        waiting.AddRange(rows.Select(static row => row.GetValue()));
        if (writing.IsCompleted) writing = Write();
    }

    /// <summary>Whether everything is written now.</summary>
    public async Task<bool> Finish()
    {
        await writing;
        await Write();
        return waiting.Count == 0;
    }

    async Task Write()
    {
        while (waiting.Count > 0)
        {
            string[][] rows = [.. waiting];
            if (!await SetRange(nextRow, 1, rows)) return;
            waiting.RemoveRange(0, rows.Length);
            nextRow += rows.Length;
        }
    }

    /// <summary>By how much the sheet's own rows are further down; null where it couldn't be found or made, which is tried again.</summary>
    Task<int?> Prepare() => preparing is null or { IsCompleted: true, Result: null } ? preparing = FindOrMake() : preparing;

    /// <summary>Whatever stood in the first row, the columns have their names of today.</summary>
    async Task<int?> FindOrMake()
    {
        if (await sheetManager.HasSheet(sheetName) is not { } exists) return null;
        int? last = exists ? await sheetManager.GetLastRow(sheetName) : await sheetManager.CreateSheet(sheetName) ? 0 : null;
        bool isReady = last != null && (header == null || await sheetManager.SetRow(sheetName, 1, 1, header.GetValue()));
        return isReady ? Math.Max(last!.Value, 1) - 1 : null;
    }
}
