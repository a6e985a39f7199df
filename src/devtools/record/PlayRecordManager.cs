namespace Zephra;

/// <summary>Writes a row for each level that the developer plays himself.</summary>
public static class PlayRecordManager
{
    static SolverResultLogger? logger;

    public static bool IsActive { get; private set; }

    public static void StartRecord(string sheetName)
    {
        if (!CheatManager.IsCheat || string.IsNullOrWhiteSpace(sheetName)) return;
        logger = new(sheetName, CustomSolverResult.Header);
        IsActive = true;
    }

    public static void StopRecord() => IsActive = false;

    public static void SendLog(CustomSolverResult result)
    {
        if (IsActive) logger!.Add(result.GetValue());
    }
}
