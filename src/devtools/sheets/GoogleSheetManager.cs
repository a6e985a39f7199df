namespace Zephra;

/// <summary>
/// Reads and writes a spreadsheet document. If a request fails, methods that read return null, and methods that write return false.
/// </summary>
public sealed class GoogleSheetManager(string sheetId)
{
    /// <summary>Whether the service's answers are logged.</summary>
    public static bool logResponse { get; set; }

    public async Task<bool?> HasSheet(string sheetName) =>
        bool.TryParse((await Ask(new("hasSheet", sheetId, sheetName)))?.value, out bool has) ? has : null;

    public async Task<int?> GetLastRow(string sheetName) =>
        int.TryParse((await Ask(new("getLastRow", sheetId, sheetName)))?.value, out int row) ? row : null;

    public async Task<bool> CreateSheet(string sheetName) => await Ask(new("createSheet", sheetId, sheetName)) != null;

    public async Task<bool> SetRow(string sheetName, int row, int column, string[] values) =>
        await Ask(new("setRow", sheetId, sheetName, row, column, values)) != null;

    public async Task<bool> SetRange(string sheetName, int row, int column, string[][] values) =>
        await Ask(new("setRange", sheetId, sheetName, row, column, values)) != null;

    static async Task<GoogleData?> Ask(SheetOrder order)
    {
        var answer = await Server.Ask(order);
        if (!answer.IsGood) Debugger.Warning($"{order.Order} for the sheet {order.SheetName}: {answer.Trouble} {answer.Reason}");
        return answer.IsGood ? answer.Value : null;
    }
}
