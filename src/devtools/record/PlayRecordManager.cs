namespace Zephra;

/// <summary>Writes a row into a spreadsheet for each level that a developer plays by hand.</summary>
public static class PlayRecordManager
{
    static IPlayRecordHandler playRecordHandler = new CustomSolverHandler();
    static SolverResultLogger? logger;

    public static bool IsActive => logger != null;

    /// <summary>The first row of the sheet.</summary>
    public static IBaseSheetData? SheetHeader { get; set; } = CustomSolverResult.Header;

    /// <summary>Lets another spreadsheet take the rows.</summary>
    public static void SetPlayRecordHandler(IPlayRecordHandler handler) => playRecordHandler = handler;

    public static void StartRecord(string sheetName)
    {
        if (!CheatManager.IsCheat || string.IsNullOrWhiteSpace(sheetName)) return;
        logger = new(playRecordHandler.GetGoogleSheetId(), sheetName, SheetHeader);
    }

    public static void StopRecord() => logger = null;

    public static void SendLog(IBaseSheetData result) => logger?.Add(result);
}
