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

    /// <summary>When the last sync began, in seconds since the program's start.</summary>
    static readonly PerRun<double> syncedAt = new();

    /// <summary>What the running sync has found out about the server's save. None while the server is still being asked.</summary>
    enum Finding { None, MustJoin, MustChoose, IsDecided }

    static readonly PerRun<Finding> finding = new();

    /// <summary>
    /// Whether the player has to choose between two saves. He's asked as soon as nothing else is open in the lobby, or before his next shot
    /// in a level.
    /// </summary>
    internal static bool IsChoiceDue => IsSyncing && finding.Value == Finding.MustChoose
        || KaironHelper.CurrentState == LoginState.DuplicateLogin;

    /// <summary>
    /// Whether two saves wait for the lobby, where they're joined, or where the player chooses one. Until then, nothing that he reaches here
    /// is uploaded. So no other level begins before that.
    /// </summary>
    internal static bool IsLobbyDue => PageManager.CurrentPage is not MainPage
        && (IsChoiceDue || IsSyncing && finding.Value == Finding.MustJoin || KaironHelper.HasOtherAccount);

    /// <summary>
    /// The version id of the server's save about which the player was asked, but chose none. He isn't asked about it again before a sign-in
    /// or a long absence.
    /// </summary>
    static readonly PerRun<string?> declined = new();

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
        else if (finding.Value == Finding.MustJoin) finding.Value = Finding.None; // the server's save may have changed: it's asked again
        return running.Value!;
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
        var compared = After.Until(static () => !IsSyncing || finding.Value != Finding.None);
        await compared.InTime(syncedAt.Value + Server.SlowAnswer - Clock.SinceStart); // a silent server doesn't keep a reward back
        return !IsChoiceDue;
    }

    /// <summary>
    /// Syncs if the server couldn't be asked when the player came back: a computer that has just woken has no network for some seconds.
    /// Does nothing before the first sync: the player may not have agreed to the terms yet.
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
        (finding.Value, syncedAt.Value) = (Finding.None, Clock.SinceStart);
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
        var choice = isBehind ? ResolveDataConflictResult.SelectClient
            : server.lastUpdatedAt == declined.Value ? ResolveDataConflictResult.None : await Choose(signIn, server);
        finding.Value = Finding.IsDecided;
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
    /// Finds out whether the player goes on with this computer's save or with the server's. If they differ, he chooses. If they're equal in
    /// all that he'd miss, they're joined. Returns None if he has chosen none, and Error if the server's save can't be loaded.
    /// </summary>
    static async Task<ResolveDataConflictResult> Choose(CancellationToken signIn, Loaded? server, string? sessionKey = null)
    {
        bool isSameAccount = sessionKey == null;
        string? equal = null;
        while (true)
        {
            if (signIn.IsCancellationRequested) return ResolveDataConflictResult.None;
            if (server is { IsFirstSync: true }) return ResolveDataConflictResult.SelectClient;
            if (server is not { Game.IsWhole: true }) return ResolveDataConflictResult.Error;
            var (here, there) = (ThisGame, server.Game);
            bool isRicher = here.JoinPurchases(there), hasMarks = here.JoinMarks(there);
            // If two versions of one save were equal, only this computer's has changed since.
            bool isEqual = server.lastUpdatedAt == equal || DataConflictResolver.IsEqualData(here, there);
            if (isEqual && isSameAccount)
            {
                equal = server.lastUpdatedAt;
                isRicher |= here.JoinPursuits(there, isSameAccount);
            }
            if ((!isEqual || isRicher || !isSameAccount || PageManager.CurrentPage is not PlayPage) && !IsCalm())
            {
                finding.Value = isEqual ? Finding.MustJoin : Finding.MustChoose;
                await After.Until(() => IsCalm() || finding.Value == Finding.None || signIn.IsCancellationRequested);
                if (signIn.IsCancellationRequested) return ResolveDataConflictResult.None;
                if (isEqual || finding.Value == Finding.None)
                {
                    server = await Ask(sessionKey); // it may have changed meanwhile
                    continue;
                }
            }
            other.Value = server;
            if (isEqual && isSameAccount)
            {
                // In a level, his data mustn't change. What is missing then are values of less weight, such as the time of an offer.
                if (IsCalm() && (isRicher | hasMarks | here.JoinRest(there))) GoOnWith(here);
                return ResolveDataConflictResult.SelectClient;
            }
            if (isEqual)
            {
                // The account of the sign-in is used: it may have a team and places in leagues.
                there.JoinPursuits(here, isSameAccount);
                there.TakeBall(here);
                return ResolveDataConflictResult.SelectServer;
            }
            finding.Value = Finding.MustChoose;
            var seen = await server.Read();
            var choice = await dataConflictResolver.Execute(LastUpdatedAt, ThisGame, server.lastUpdatedAt!, seen);
            if (choice is ResolveDataConflictResult.None or ResolveDataConflictResult.Error)
            {
                declined.Value = server.lastUpdatedAt;
                return ResolveDataConflictResult.None;
            }
            using (ScreenLock.Lock(true)) server = await Ask(sessionKey);
            if (signIn.IsCancellationRequested || server is not { Game.IsWhole: true }) continue;
            // The choice holds even if a save has changed meanwhile. He's only asked again if he'd delete progress that he wasn't shown: the
            // computer may have slept while he was asked.
            if (choice == ResolveDataConflictResult.SelectServer || DataConflictResolver.IsEqualData(seen, server.Game))
                return Keep(choice, server);

            bool IsCalm() => dataConflictResolver.IsReadyToResolve || !isEqual && DataConflictResolver.IsBetweenShots;
        }
    }

    /// <summary>Keeps the chosen save as the player saw it. Only the other one's purchases are added.</summary>
    static ResolveDataConflictResult Keep(ResolveDataConflictResult choice, Loaded server)
    {
        var here = ThisGame;
        if (here.JoinPurchases(server.Game) && choice == ResolveDataConflictResult.SelectClient) GoOnWith(here);
        other.Value = server;
        return choice;
    }

    /// <summary>Replaces this computer's save by another one.</summary>
    static void GoOnWith(SavedGame game)
    {
        Preferences.Together(() => SaveToClient(game.Records));
        PlayerState.Forget();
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
        // The level that the player is in belongs to the save that he gives up.
        if (PageManager.CurrentPage is PlayPage) PageManager.Change(nameof(MainPage));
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
        return await Choose(signIn, await Ask(serverSessionKey), serverSessionKey) switch
        {
            ResolveDataConflictResult.SelectClient => ResolveDuplicateLoginResult.SelectClient,
            ResolveDataConflictResult.SelectServer => ResolveDuplicateLoginResult.SelectServer,
            _ => ResolveDuplicateLoginResult.Error,
        };
    }
}
