namespace Zephra;

/// <summary>Lets the player choose between two games of his, unless they're the same.</summary>
static class DataConflictResolver
{
    static readonly PerWorld<ResolveDataConflictResult> result = new();
    static readonly PerWorld<bool> wasAskedAtStart = new();

    /// <summary>The last answer; None while nothing was to be answered.</summary>
    public static ResolveDataConflictResult DataConflictResult { get => result.Value; set => result.Value = value; }

    /// <summary>The player was asked by the sync at the game's start.</summary>
    public static bool HasShownDataConflictPopupInInitLogin => wasAskedAtStart.Value;

    /// <summary>He's asked in the lobby, where nothing else is going on, or wherever he signs in.</summary>
    public static bool IsReadyToResolve => PopupManager.CurrentPopup is DatasyncPopup
        || PageManager.CurrentPage is MainPage && !PageManager.IsChanging && PopupManager.CurrentPopup == null;

    public static async Task<ResolveDataConflictResult> Execute(SavedGame device, SavedGame server)
    {
        DataConflictResult = !server.IsWhole ? ResolveDataConflictResult.Error
            : KaironHelper.IsGameTaken ? ResolveDataConflictResult.SelectServer
            : device.IsSameAs(server) || device.LooksLike(server) ? ResolveDataConflictResult.SelectClient
            : await AskPlayer(device, server);
        Debugger.Info($"----------- DataConflictResolver :: result : {DataConflictResult}");
        return DataConflictResult;
    }

    static async Task<ResolveDataConflictResult> AskPlayer(SavedGame device, SavedGame server)
    {
        await After.Until(static () => IsReadyToResolve);
        if (!LoadingHandler.IsInitSyncComplete) wasAskedAtStart.Value = true;
        return await DatasyncSelectDataPopup.Open(device, server);
    }
}
