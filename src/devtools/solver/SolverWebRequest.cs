namespace Zephra;

/// <summary>Reports how long the solver has taken for one play of a level, or for a whole run.</summary>
public sealed record SolverWebRequest(string RunGroup, int LevelIndex, TimeSpan ExecutionTime, string EndResult, int InitialMoveCount = 0,
    int UsedMoveCount = 0, params string[] Values)
{
    const float TimeoutSeconds = 5;

    /// <summary>Sends the report. Returns false if the service hasn't accepted it.</summary>
    public async Task<bool> SendLog()
    {
        if (await Server.Address(ConfigManager.Get("sheets", "url", "")) is not { } address) return false;
        List<(string Key, string Value)> query =
        [
            ("AppId", PlatformContext.AppID), ("AppVersion", App.Version), ("RunGroup", RunGroup), ("LevelIndex", $"{LevelIndex}"),
            ("ExecutionTime", $"{ExecutionTime:c}"), ("EndResult", EndResult),
            ("InitialMoveCount", $"{InitialMoveCount}"), ("UsedMoveCount", $"{UsedMoveCount}"),
            .. Values.Select((value, i) => ($"v{i + 1}", value)),
        ];
        string parameters = string.Join('&', query.Select(part => $"{part.Key}={Uri.EscapeDataString(part.Value)}"));
        return !(await WebRequestHelper.Get($"{address}/log.xlg?{parameters}", TimeoutSeconds)).Error.IsError;
    }
}
