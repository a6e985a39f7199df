namespace Zephra.Tools;

/// <summary>The log of a run of the solver. Each run has a file of its own, in the folder of its sheet.</summary>
sealed class RunLog
{
    readonly string file;

    public RunLog(string folder, SolverSetting setting, float timeScale)
    {
        file = Path.Join(Directory.CreateDirectory(Path.Join(folder, setting.sheetName)).FullName, $"{Guid.NewGuid()}.txt");
        Add($"StartApplication: {DateTime.Now}");
        Add($"""
            Parameter: 
            RunGroup: {setting.sheetName}
            Levels: {setting.levels}
            PlayCount: {setting.playCount}
            MoveMultiplier: {setting.allowedMoveMultiplier}
            ExtraParameter: {setting.extraParameter}
            TimeScale: {timeScale}
            """);
    }

    public void Add(string line) => File.AppendAllText(file, $"{line}\n");
}
