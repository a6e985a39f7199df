namespace Zephra;

/// <summary>Lets the player choose one of two saves. In tests, a function answers for him.</summary>
sealed class DataConflictResolver(Func<SavedGame, SavedGame, Task<ResolveDataConflictResult>>? answer = null) : IDataConflictResolver
{
    static readonly PerRun<ResolveDataConflictResult> result = new();
    static readonly PerRun<bool> wasAskedAtStart = new();

    /// <summary>The last answer. None if nobody was asked yet.</summary>
    public static ResolveDataConflictResult DataConflictResult { get => result.Value; set => result.Value = value; }

    /// <summary>Whether the player was asked by the sync at the start of the game.</summary>
    public static bool HasShownDataConflictPopupInInitLogin => wasAskedAtStart.Value;

    /// <summary>The player is asked in the lobby, when nothing else is open, or wherever he signs in.</summary>
    public static bool IsReadyToResolve => PopupManager.CurrentPopup is DatasyncPopup
        || PageManager.CurrentPage is MainPage && !PageManager.IsChanging && PopupManager.CurrentPopup == null;

    bool IDataConflictResolver.IsReadyToResolve => answer != null || IsReadyToResolve;

    /// <summary>Whether two saves are equal. A record that one of them lacks is compared with that of a new player.</summary>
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
