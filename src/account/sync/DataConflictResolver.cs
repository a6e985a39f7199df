namespace Zephra;

/// <summary>Lets the player choose one of two saves. In tests, a function answers instead.</summary>
sealed class DataConflictResolver(Func<SavedGame, SavedGame, Task<ResolveDataConflictResult>>? answer = null) : IDataConflictResolver
{
    static readonly PerRun<ResolveDataConflictResult> result = new();
    static readonly PerRun<bool> wasAskedAtLogin = new();

    /// <summary>The player's last answer. None if they haven't been asked since the last log-in or sign-in.</summary>
    public static ResolveDataConflictResult DataConflictResult { get => result.Value; set => result.Value = value; }

    /// <summary>Whether the player was asked during the log-in that is under way, or the sync after it.</summary>
    public static bool HasShownDataConflictPopupInInitLogin { get => wasAskedAtLogin.Value; set => wasAskedAtLogin.Value = value; }

    /// <summary>
    /// Whether the player can be asked now: nothing else is open, or only the sign-in. In a level, the question comes before the next shot.
    /// </summary>
    public static bool IsReadyToResolve => PopupManager.CurrentPopup is DatasyncPopup
        || PopupManager.CurrentPopup == null && !PageManager.IsChanging && PageManager.CurrentPage switch
        {
            null => false,
            PlayPage => !Pointer.IsDown
                && GameManager.Instance is { State: GameManager.STATE.CAN_INPUT, tutorialHandler.IsTutorial: false },
            _ => true,
        };

    bool IDataConflictResolver.IsReadyToResolve => answer != null || IsReadyToResolve;

    /// <summary>
    /// Returns whether two saves are equal in all members with the attribute Compared. A missing record is equal to that of a new player.
    /// </summary>
    public static bool IsEqualData(SavedGame device, SavedGame server) => device.Records.Keys.Union(server.Records.Keys).All(name =>
        device.Records.TryGetValue(name, out var record) ? record.Equals(server.Records.GetValueOrDefault(name))
            : server.Records[name].Equals(null));

    public async Task<ResolveDataConflictResult> Execute(string clientLastUpdatedAt, SavedGame clientData, string serverLastUpdatedAt,
        SavedGame serverData)
    {
        if (!LoadingHandler.IsInitSyncComplete) wasAskedAtLogin.Value = true;
        DataConflictResult = await (answer ?? DatasyncSelectDataPopup.Open)(clientData, serverData);
        Debugger.Info($"----------- DataConflictResolver :: result : {DataConflictResult}");
        return DataConflictResult;
    }
}
