namespace Zephra;

/// Lets the player choose between two games of his, unless they're the same.
static class DataConflictResolver
{
    /// He's asked in the lobby, where nothing else is going on.
    static bool IsReadyToResolve => PageManager.CurrentPage is MainPage && !PageManager.IsChanging && PopupManager.CurrentPopup is null or DatasyncPopup;

    public static async Task<ResolveDataConflictResult> Execute(SavedGame device, SavedGame server)
    {
        if (!server.IsWhole) return ResolveDataConflictResult.Error;
        if (device.IsSameAs(server)) return ResolveDataConflictResult.SelectClient;
        await After.Until(static () => IsReadyToResolve);
        var result = await DatasyncSelectDataPopup.Open(device, server);
        Debugger.Info($"----------- DataConflictResolver :: result : {result}");
        return result;
    }
}
