namespace Zephra;

/// <summary>
/// Decides which save is kept if the server has another version than this computer knows:
/// <list type="number">
/// <item>If the server has no save, or only an older one from this computer, for example after the server was restored
/// from a backup: this computer's.</item>
/// <item>If the two are equal in all that the player would miss: this computer's. If they belong to two accounts: that of the account to
/// which the sign-in leads. The flags (see <see cref="MarkAttribute"/>) and any further progress are added from the other save.</item>
/// <item>If they differ otherwise: the one that the player chooses, as a whole. Until then nothing is sent or replaced.</item>
/// </list>
/// In the last two cases, purchases for money are added from the other save.
/// </summary>
public static partial class MirraneHelper
{
    sealed record LoadDataIfNotEqual(string deviceId, string lastUpdatedAt, string nextUpdatedAt, int keyCounts)
        : JsonCall<Loaded>("mirrane", "/LoadDataIfNotEqual");

    sealed record Loaded(string? result, bool isEqual, bool isOwn, string? lastUpdatedAt, int revision, DateTime? lastPlayed,
        Dictionary<string, string>? serverData)
    {
        public bool IsFirstSync => result == "firstSync";

        /// <summary>The save on the server. Purchases and flags from this computer's save are added to it.</summary>
        internal SavedGame Game { get; set; } = null!;

        /// <summary>The save as the server has it.</summary>
        internal async Task<SavedGame> Read() =>
            new(await WebRequestHelper.Elsewhere(() => DeserializeWithDataObjects(serverData ?? [])), lastPlayed);
    }

    sealed record UpdateDeviceId(string deviceId) : JsonCall<Saved>("mirrane", "/UpdateDeviceId")
    {
        internal override bool SavesFirst => true;
    }

    sealed record ReplaceDataIfNotEqual(string deviceId, string lastUpdatedAt, string nextUpdatedAt, int revision,
        IReadOnlyDictionary<string, string> clientData)
        : FormCall<Saved>("mirrane", "/ReplaceDataIfNotEqual")
    {
        internal override bool SavesFirst => true;
    }

    /// <summary>Seconds to wait until the player is logged in and his save is loaded.</summary>
    const double TimeoutSeconds = 15;

    const string NothingToReplace = "No Need for Data Sync";

    static readonly PerRun<Task<SyncResult>?> running = new();

    /// <summary>When the server was last to be asked for its save, in seconds since the program's start.</summary>
    static readonly PerRun<double> syncedAt = new();

    /// <summary>Whether the player has to choose between two saves. Null until the server has said whether it has another one.</summary>
    static readonly PerRun<bool?> isChoiceDue = new();

    /// <summary>
    /// Whether the player has to choose between two saves. He's asked as soon as nothing else is open in the lobby, or before his next shot
    /// in a level.
    /// </summary>
    internal static bool IsChoiceDue => IsSyncing && isChoiceDue.Value == true || KaironHelper.CurrentState == LoginState.DuplicateLogin;

    /// <summary>
    /// The version id of the server's save about which the player was asked, but chose none. He isn't asked about it again before a sign-in
    /// or a long absence.
    /// </summary>
    static readonly PerRun<string?> declined = new();

    /// <summary>
    /// The other computer's save if it has flags or progress that this one lacks, and if the player was in a level when they were compared:
    /// adding them there would change his data during the level.
    /// </summary>
    static readonly PerPlayer<SavedGame?> richer = new();

    /// <summary>
    /// The version id of the server's save that was equal to this computer's when they were compared. As long as the server has this
    /// version, only this computer's save can have changed since then.
    /// </summary>
    static readonly PerPlayer<string?> equal = new();

    /// <summary>The server's save that was last compared with this computer's.</summary>
    static readonly PerRun<Loaded> other = new();

    static IDataConflictResolver dataConflictResolver = new DataConflictResolver();

    public static event Action? OnSuccessDataSync;

    public static void SetDataConflictResolver(IDataConflictResolver resolver) => dataConflictResolver = resolver;

    /// <summary>This computer's save as the server would get it now.</summary>
    internal static SavedGame ThisGame => new(GetAllClientDataObjects(), PlatformContext.lastPlayed);

    /// <summary>
    /// Syncs after a log-in. A player who has just chosen between two accounts has also chosen his save. The result is then a success, even
    /// if the sync fails.
    /// </summary>
    public static async Task<SyncResult> SyncWithInitLoginResult(LoginResult result, LoginBridge.TYPE type)
    {
        declined.Value = null;
        var sync = result is LoginResult.Success or LoginResult.SuccessWithResolveDuplicateLogin ? await Sync() : SyncResult.Fail;
        Debugger.Verbose($"Mirrane :: Sync end : {sync}, {type}");
        return result == LoginResult.SuccessWithResolveDuplicateLogin ? SyncResult.Success : sync;
    }

    public static Task<SyncResult> SyncWithSocialLoginResult(LoginResult result, LoginBridge.TYPE type) =>
        SyncWithInitLoginResult(result, type);

    /// <summary>Syncs this computer's save with the server's. If a sync is running already, its result is returned.</summary>
    public static Task<SyncResult> Sync()
    {
        if (!IsSyncing) running.Value = SyncAndTell();
        else if (isChoiceDue.Value == false) ForgetComparison(); // two equal saves wait to be joined, and the server's may have changed
        return running.Value!;
    }

    /// <summary>Lets the server be asked (again) whether it has another save.</summary>
    static void ForgetComparison()
    {
        isChoiceDue.Value = null;
        syncedAt.Value = Clock.SinceStart;
    }

    static bool IsSyncing => running.Value is { IsCompleted: false };

    /// <summary>
    /// Whether the player goes on with this computer's save. If he still has to choose one, a reward that a service gives only once must
    /// wait: it would be lost with the other save.
    /// </summary>
    internal static async Task<bool> MayTakeReward()
    {
        if (App.IsAway) Sync().Forget(); // a contest has ended, and the player may be at his other computer
        SyncIfFailed();
        var compared = After.Until(static () => !IsSyncing || isChoiceDue.Value != null);
        await compared.InTime(syncedAt.Value + Server.SlowAnswer - Clock.SinceStart); // a silent server doesn't keep a reward back
        return !IsChoiceDue;
    }

    /// <summary>
    /// Syncs if the server couldn't be asked when the player came back: a computer that has just woken has no network for some seconds.
    /// </summary>
    static void SyncIfFailed()
    {
        if (watching.Value != null && !IsSyncInitialized && IsReadyToSync && nextTry.Value < double.PositiveInfinity) Sync().Forget();
    }

    static async Task<SyncResult> SyncAndTell()
    {
        if (!IsAllowed) return SyncResult.NotAllowed;
        if (!await KaironHelper.WaitReady() || !await SyncNow()) return SyncResult.Fail;
        OnSuccessDataSync.Call();
        return SyncResult.Success;
    }

    /// <summary>
    /// Compares this computer's save with the server's. If they differ, one replaces the other, unless the player chooses none. Returns
    /// whether they're equal afterwards.
    /// </summary>
    static async Task<bool> SyncNow()
    {
        var signIn = DatasyncPopup.ThisSignIn;
        IsSyncInitialized = false;
        ForgetComparison();
        nextTry.Value = Clock.SinceStart + Pause; // reset if this sync succeeds
        BeginWatching();
        if (!await After.Until(static () => IsReadyToSync).InTime(TimeoutSeconds)) return false;
        await uploading.Value;
        if (await Ask() is not { } server) return false;
        if (server.isEqual)
        {
            Remember(server.lastUpdatedAt, server.revision, sent[Home].Value);
            Begin();
            return true;
        }
        bool isBehind = server.IsFirstSync || server.isOwn && server.revision <= revision[Home].Value;
        bool isDeclined = !isBehind && server.lastUpdatedAt == declined.Value;
        var choice = isBehind ? ResolveDataConflictResult.SelectClient
            : isDeclined ? ResolveDataConflictResult.None : await Choose(signIn, server);
        isChoiceDue.Value = false;
        // If no save was chosen, the server isn't asked again before the player comes back from an absence.
        if (choice == ResolveDataConflictResult.None) nextTry.Value = double.PositiveInfinity;
        return choice switch
        {
            ResolveDataConflictResult.SelectClient => await Replace(),
            ResolveDataConflictResult.SelectServer => await SaveTempServerDataToClient(),
            _ => false,
        };
    }

    static async Task<Loaded?> Ask(string? sessionKey = null)
    {
        // This computer only knows versions of its own account's save.
        var (version, next) = sessionKey == null ? (LastUpdatedAt, NextUpdatedAt) : (None, None);
        var answer = await Server.Ask(new LoadDataIfNotEqual(DeviceId, version, next, GetAllDataKeyCounts()) { SessionKey = sessionKey });
        if (answer.Value is not { } server || !answer.IsGood && !server.IsFirstSync) return null;
        // An answer to an earlier request.
        if (server.isEqual && server.lastUpdatedAt != version && server.lastUpdatedAt != next) return null;
        server.Game = await server.Read();
        return server;
    }

    /// <summary>
    /// Compares the two saves, and lets the player choose if they differ. Returns None if no save was chosen, and Error if the server's
    /// save can't be loaded. The purchases of the other save are added to the chosen one. The server's save may have been loaded already.
    /// </summary>
    static async Task<ResolveDataConflictResult> Choose(CancellationToken signIn, Loaded? loaded = null, string? sessionKey = null)
    {
        var choice = ResolveDataConflictResult.None;
        SavedGame? seen = null;
        while (true)
        {
            await After.Until(() => choice != ResolveDataConflictResult.None || CanAsk || isChoiceDue.Value == null
                || signIn.IsCancellationRequested);
            // The player's choice holds even if a save has changed meanwhile. He's only asked again if he'd delete progress that he wasn't
            // shown: the computer may have slept while he was asked.
            using var turn = choice == ResolveDataConflictResult.None ? null : ScreenLock.Lock(true);
            if ((loaded ?? await Ask(sessionKey)) is not { } server) return ResolveDataConflictResult.Error;
            loaded = null; // it's loaded again if the player can't be asked yet
            if (signIn.IsCancellationRequested) return ResolveDataConflictResult.None;
            if (server.IsFirstSync) return ResolveDataConflictResult.SelectClient;
            if (server.serverData == null) return ResolveDataConflictResult.Error;
            if (!server.Game.IsWhole) return ResolveDataConflictResult.None;
            if (choice == ResolveDataConflictResult.SelectClient && !DataConflictResolver.IsEqualData(seen!, server.Game))
            {
                choice = ResolveDataConflictResult.None;
                continue;
            }
            var here = ThisGame;
            bool hasBought = here.JoinPurchases(server.Game), isRicher = hasBought;
            // A save that the player has already chosen stays as he saw it. Only purchases are added.
            if (choice == ResolveDataConflictResult.None) isRicher |= here.JoinMarks(server.Game);
            bool isEqual = DataConflictResolver.IsEqualData(here, server.Game);
            if (choice == ResolveDataConflictResult.None)
            {
                if (isEqual && sessionKey == null) equal.Value = server.lastUpdatedAt;
                isEqual |= sessionKey == null && server.lastUpdatedAt == equal.Value;
                isChoiceDue.Value = !isEqual;
                if (!CanAsk) continue; // the player has gone on while the server answered
                if (!isEqual)
                {
                    // The player sees both saves as they are. Purchases from the other save are added afterwards.
                    seen = await server.Read();
                    choice = await dataConflictResolver.Execute(LastUpdatedAt, ThisGame, server.lastUpdatedAt!, seen);
                    if (choice is ResolveDataConflictResult.SelectClient or ResolveDataConflictResult.SelectServer) continue;
                    declined.Value = server.lastUpdatedAt;
                    return ResolveDataConflictResult.None;
                }
            }
            // If the saves of two accounts are equal, the account of the sign-in is used: it may have a team and places in leagues.
            if (isEqual) choice = sessionKey == null ? ResolveDataConflictResult.SelectClient : ResolveDataConflictResult.SelectServer;
            var (kept, left) = choice == ResolveDataConflictResult.SelectClient ? (here, server.Game) : (server.Game, here);
            if (isEqual) isRicher |= kept.JoinPursuits(left, isSameAccount: sessionKey == null);
            if (isEqual && left == here) kept.TakeBall(here);
            if (isRicher && kept == here)
            {
                if (hasBought || dataConflictResolver.IsReadyToResolve) UseJoined(here);
                else richer.Value = server.Game;
            }
            other.Value = server;
            return choice;
        }
    }

    /// <summary>Whether the player can be asked now.</summary>
    static bool CanAsk => dataConflictResolver.IsReadyToResolve || DataConflictResolver.IsBetweenShots;

    /// <summary>Goes on with this computer's save, to which something of the other one was added.</summary>
    static void UseJoined(SavedGame game)
    {
        Preferences.Together(() => SaveToClient(game.Records));
        PlayerState.Forget();
    }

    /// <summary>Adds what <see cref="richer"/> has, once the player has left his level.</summary>
    static void JoinRicher()
    {
        if (richer.Value is not { } other || !dataConflictResolver.IsReadyToResolve) return;
        richer.Value = null;
        var here = ThisGame;
        if (here.JoinMarks(other) | here.JoinPursuits(other, isSameAccount: true)) UseJoined(here);
    }

    /// <summary>Replaces the server's save by this computer's. Returns whether that has worked.</summary>
    internal static async Task<bool> Replace()
    {
        var answer = await Send(static records =>
            new ReplaceDataIfNotEqual(DeviceId, LastUpdatedAt, NextUpdatedAt, revision[Home].Value, records));
        if (!answer.IsGood && answer.Value?.result != NothingToReplace) return false;
        Begin();
        return true;
    }

    /// <summary>Replaces this computer's save by the server's. Everything is saved together, before the first await.</summary>
    internal static async Task<bool> SaveTempServerDataToClient()
    {
        IsSyncInitialized = false;
        Preferences.Together(static () =>
        {
            SaveToClient(other.Value.Game.Records);
            Remember(other.Value.lastUpdatedAt, other.Value.revision, "");
        });
        PlayerState.Forget();
        await Server.Ask(new UpdateDeviceId(DeviceId)); // if the server doesn't get this, the next upload tells it
        Begin();
        return true;
    }

    /// <summary>Begins to upload changes: first those since the last upload, then each new one.</summary>
    static void Begin()
    {
        IsSyncInitialized = true;
        if (PurchaseManager.IsAdsFreeUser) AdManager.Stop(); // the player may have bought the removal of ads at another computer
        nextTry.Value = 0;
        Upload().Forget();
    }

    // ---- Another account ----

    internal static bool IsReadyToResolveDuplicateLogin => dataConflictResolver.IsReadyToResolve;

    /// <summary>
    /// Chooses between the saves of two accounts. The session key is that of the account to which the player's social account is linked.
    /// </summary>
    internal static async Task<ResolveDuplicateLoginResult> ResolveDuplicateLogin(string serverSessionKey)
    {
        var signIn = DatasyncPopup.ThisSignIn;
        await uploading.Value;
        return await Choose(signIn, sessionKey: serverSessionKey) switch
        {
            ResolveDataConflictResult.SelectClient => ResolveDuplicateLoginResult.SelectClient,
            ResolveDataConflictResult.SelectServer => ResolveDuplicateLoginResult.SelectServer,
            _ => ResolveDuplicateLoginResult.Error,
        };
    }
}
