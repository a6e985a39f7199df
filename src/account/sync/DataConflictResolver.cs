namespace Zephra;

/// <summary>Lets the player choose, or whoever answers for him in a trial.</summary>
sealed class DataConflictResolver(Func<SavedGame, SavedGame, Task<ResolveDataConflictResult>>? answer = null) : IDataConflictResolver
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

    bool IDataConflictResolver.IsReadyToResolve => answer != null || IsReadyToResolve;

    /// <summary>What one of them lacks counts as a new player has it.</summary>
    public static bool IsEqualData(SavedGame device, SavedGame server) => device.Records.Keys.Union(server.Records.Keys).All(name =>
        device.Records.TryGetValue(name, out var record) ? record.Equals(server.Records.GetValueOrDefault(name))
            : server.Records[name].Equals(null));

    public async Task<ResolveDataConflictResult> Execute(string clientLastUpdatedAt, SavedGame clientData, string serverLastUpdatedAt,
        SavedGame serverData)
    {
        if (!LoadingHandler.IsInitSyncComplete) wasAskedAtStart.Value = true;
        DataConflictResult = await (answer ?? DatasyncSelectDataPopup.Open)(clientData, serverData);
        Debugger.Info($"----------- DataConflictResolver :: result : {DataConflictResult}");
        return DataConflictResult;
    }
}
