namespace Zephra;

/// <summary>
/// Appends rows to a sheet while the game goes on. A row that can't be written is kept, and tried again with the next one.
/// </summary>
public sealed class SolverResultLogger(string sheetId, string sheetName, IBaseSheetData? header)
{
    readonly GoogleSheetManager sheetManager = new(sheetId);
    readonly List<string[]> waiting = [];
    Task writing = Task.CompletedTask;
    Task<int?>? preparing;
    int nextRow = 2;

    /// <summary>
    /// Writes a row below the sheet's earlier content, and returns whether that worked. The first new row has the number 2, however long
    /// the sheet already is.
    /// </summary>
    public Task<bool> SetRow(int row, int column, IBaseSheetData result) => SetRange(row, column, [result]);

    public Task<bool> SetRange(int row, int column, IEnumerable<IBaseSheetData> results) =>
        SetRange(row, column, [.. results.Select(result => result.GetValue())]);

    async Task<bool> SetRange(int row, int column, string[][] rows) =>
        await Prepare() is { } offset && await sheetManager.SetRange(sheetName, row + offset, column, rows);

    public void Add(params IBaseSheetData[] rows)
    {
        waiting.AddRange(rows.Select(row => row.GetValue()));
        if (writing.IsCompleted) writing = Write();
    }

    /// <summary>Writes all rows that are still waiting. Returns false if some couldn't be written.</summary>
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

    /// <summary>
    /// Returns the number of rows that the sheet had before, without its titles. Null if the sheet can't be opened or created; the next
    /// call tries again.
    /// </summary>
    Task<int?> Prepare() => preparing is null or { IsCompleted: true, Result: null } ? preparing = FindOrMake() : preparing;

    /// <summary>Finds or creates the sheet. The titles, if there are any, replace its first row.</summary>
    async Task<int?> FindOrMake()
    {
        if (await sheetManager.HasSheet(sheetName) is not { } exists) return null;
        int? last;
        if (exists) last = await sheetManager.GetLastRow(sheetName);
        else last = await sheetManager.CreateSheet(sheetName) ? 0 : null;
        bool isReady = last != null && (header == null || await sheetManager.SetRow(sheetName, 1, 1, header.GetValue()));
        return isReady ? Math.Max(last!.Value, 1) - 1 : null;
    }
}
