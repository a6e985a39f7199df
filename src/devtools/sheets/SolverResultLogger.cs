namespace Zephra;

/// <summary>
/// Writes rows into one sheet, below those that are there, while the game plays on. A row that can't be written is kept for the next try.
/// </summary>
public sealed class SolverResultLogger(string sheetId, string sheetName, IBaseSheetData? header)
{
    readonly GoogleSheetManager sheetManager = new(sheetId);
    readonly List<string[]> waiting = [];
    Task writing = Task.CompletedTask;

    /// <summary>Null until the sheet was found or made.</summary>
    int? nextRow;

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
        nextRow ??= await Prepare();
        while (nextRow is { } row && waiting.Count > 0)
        {
            string[][] rows = [.. waiting];
            if (!await sheetManager.SetRange(sheetName, row, 1, rows)) return;
            waiting.RemoveRange(0, rows.Length);
            nextRow += rows.Length;
        }
    }

    /// <summary>Whatever stood in the first row, the columns have their names of today.</summary>
    async Task<int?> Prepare()
    {
        if (await sheetManager.HasSheet(sheetName) is not { } exists) return null;
        int? last = exists ? await sheetManager.GetLastRow(sheetName) : await sheetManager.CreateSheet(sheetName) ? 0 : null;
        bool isReady = last != null && (header == null || await sheetManager.SetRow(sheetName, 1, 1, header.GetValue()));
        return isReady ? Math.Max(last!.Value, 1) + 1 : null;
    }
}
