namespace Zephra;

/// <summary>
/// Decides which save is kept if the server has another version than this computer knows:
/// <list type="number">
/// <item>If the server has no save, or only an older one from this computer, for example after the server was restored
/// from a backup: this computer's.</item>
/// <item>If the two are equal in all that the player would miss, or if the player has only gone on here: this computer's. If they belong to
/// two accounts: that of the account to which the sign-in leads. The flags (see <see cref="MarkAttribute"/>) and any further progress are
/// added from the other save.</item>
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

        /// <summary>Whether the server has no save, or only an older one from this computer.</summary>
        internal bool IsBehind => IsFirstSync || isOwn && revision <= MirraneHelper.revision[Home].Value;

        /// <summary>The save on the server. Purchases and flags from this computer's save are added to it.</summary>
        internal SavedGame Game { get; set; } = null!;

        /// <summary>Returns the save as the server has it.</summary>
        internal async Task<SavedGame> Read() =>
            new(await WebRequestHelper.Elsewhere(() => DeserializeWithDataObjects(serverData ?? [])), lastPlayed);
    }

    /// <summary>Makes this the computer that may change the save. Refused if the server has a later one by now.</summary>
    sealed record UpdateDeviceId(string deviceId, string lastUpdatedAt) : JsonCall<Saved>("mirrane", "/UpdateDeviceId")
    {
        internal override bool SavesFirst => true;
    }

    /// <summary>Replaces the version `givenUp`. Refused if the server has another one by now.</summary>
    sealed record ReplaceDataIfNotEqual(string deviceId, string lastUpdatedAt, string nextUpdatedAt, int revision,
        IReadOnlyDictionary<string, string> clientData, string givenUp)
        : FormCall<Saved>("mirrane", "/ReplaceDataIfNotEqual")
    {
        internal override bool SavesFirst => true;
    }

    /// <summary>How long to wait until the player is logged in and the save is loaded.</summary>
    const double TimeoutSeconds = 15;

    const string NothingToReplace = "No Need for Data Sync";

    static readonly PerRun<Task<SyncResult>> running = new(() => Task.FromResult(SyncResult.Fail));

    /// <summary>
    /// The version id of the server's save about which the player was asked, but chose none. The player isn't asked about it again before a
    /// sign-in or a long absence.
    /// </summary>
    static readonly PerRun<string?> declined = new();

    /// <summary>
    /// The last save that this computer and the server both had, or this computer's at their first comparison. If the server's still equals
    /// it, only this one is new.
    /// </summary>
    static readonly PerPlayer<SavedGame> inCommon = new(() => ThisGame);

    /// <summary>The server's save after the player's choice: it goes on here, or this computer's replaces it.</summary>
    static readonly PerRun<Loaded> other = new();

    static IDataConflictResolver dataConflictResolver = new DataConflictResolver();

    public static event Action? OnSuccessDataSync;

    public static void SetDataConflictResolver(IDataConflictResolver resolver) => dataConflictResolver = resolver;

    /// <summary>This computer's save as the server would get it now.</summary>
    internal static SavedGame ThisGame => new(GetAllClientDataObjects(), PlatformContext.lastPlayed);

    /// <summary>Whether the player has to choose between two saves. The question comes as soon as nothing else is open.</summary>
    internal static bool IsChoiceDue => state.Value == State.MustChoose || KaironHelper.CurrentState == LoginState.DuplicateLogin;

    static bool IsSyncing => !running.Value.IsCompleted;

    /// <summary>
    /// Syncs after a log-in. A player who has just chosen between two accounts has also chosen the save. The result is then a success, even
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

    /// <summary>
    /// Syncs this computer's save with the server's. If a sync is running already, its result is returned. If that one is waiting to join
    /// two equal saves, it asks the server again.
    /// </summary>
    public static Task<SyncResult> Sync()
    {
        if (state.Value == State.OnlyHere) state.Value = State.Unknown;
        return IsSyncing ? running.Value : running.Value = SyncAndTell();
    }

    /// <summary>
    /// Whether the player goes on with this computer's save. If they still have to choose one, a reward that a service gives only once must
    /// wait: it would be lost with the other save.
    /// </summary>
    internal static async Task<bool> MayTakeReward()
    {
        if (App.IsAway) Sync().Forget(); // a contest has ended, and the player may be at another computer
        await UntilCompared().InTime(Server.SlowAnswerSeconds); // a silent server doesn't keep a reward back
        return KaironHelper.IsReady && !IsChoiceDue;
    }

    /// <summary>
    /// Waits until it's known whether the player has to choose. If the server couldn't be asked when the player came back, it's asked
    /// again: a computer that has just woken has no network for some seconds.
    /// </summary>
    static Task UntilCompared()
    {
        bool mayAsk = watching.Value != null || Platform.IsInitialized; // before that, the player may not have agreed to the terms yet
        if (mayAsk && state.Value == State.Unknown && IsReadyToSync) Sync().Forget();
        return After.Until(() => !IsSyncing || state.Value != State.Unknown);
    }

    static async Task<SyncResult> SyncAndTell()
    {
        if (!IsAllowed) return SyncResult.NotAllowed;
        state.Value = State.Unknown;
        if (!await KaironHelper.WaitReady()) return SyncResult.Fail;
        if (!await SyncNow()) return SyncResult.Fail;
        OnSuccessDataSync.Call();
        return SyncResult.Success;
    }

    /// <summary>
    /// Asks the server for its save, and lets the player go on with one save. Returns whether the server has the same one then.
    /// </summary>
    static async Task<bool> SyncNow()
    {
        BeginWatching();
        Loaded? server = null;
        while (true)
        {
            nextTry.Value = Clock.SinceStart + RetrySeconds; // reset if this sync succeeds
            server ??= await After.Until(() => IsReadyToSync).InTime(TimeoutSeconds) ? await Ask() : null;
            if (server is { isEqual: true })
            {
                // The answer to the last upload was lost, and more may have changed since.
                if (server.lastUpdatedAt != LastUpdatedAt) Remember(server.lastUpdatedAt, server.revision, "");
                Begin();
                return true;
            }
            if (server is { IsBehind: true }) return await Replace(server.lastUpdatedAt);
            if (server is not { Game.IsWhole: true })
            {
                state.Value = State.Unknown; // there was no answer, or a wrong one: the server is asked again later
                return false;
            }
            bool isEqual = JoinAndCompare(inCommon.Value, server.Game) || JoinAndCompare(ThisGame, server.Game);
            bool isDeclined = !isEqual && server.lastUpdatedAt == declined.Value;
            state.Value = isEqual || isDeclined ? State.OnlyHere : State.MustChoose;
            if (isDeclined) return false;
            if (IsPlayerReady) return await MakeOne(server, isEqual);
            // The server is asked again before equal saves are joined, and after an absence: the player may have gone on at the other
            // computer. Otherwise the question comes as soon as the player is ready, as the server is asked again after the answer.
            bool isToAskAgain = isEqual;
            await After.Until(() =>
            {
                isToAskAgain |= App.IsAway;
                return IsPlayerReady || state.Value == State.Unknown;
            });
            if (isToAskAgain || state.Value == State.Unknown) server = null;
        }
    }

    static bool IsPlayerReady => !App.IsAway && dataConflictResolver.IsReadyToResolve;

    static async Task<Loaded?> Ask(string? sessionKey = null)
    {
        await uploading.Value;
        // This computer only knows versions of its own account's save.
        var (version, next) = sessionKey == null ? (LastUpdatedAt, NextUpdatedAt) : (None, None);
        var answer = await AskServer(new LoadDataIfNotEqual(DeviceId, version, next, GetAllDataKeyCounts()) { SessionKey = sessionKey });
        if (answer.Value is not { } server || !answer.IsGood && !server.IsFirstSync) return null;
        // An answer to an earlier request.
        if (server.isEqual && server.lastUpdatedAt != version && server.lastUpdatedAt != next) return null;
        server.Game = await server.Read();
        return server;
    }

    /// <summary>
    /// Adds the purchases and flags of each save to the other one. Returns whether the player would then miss nothing of one in the other.
    /// </summary>
    static bool JoinAndCompare(SavedGame here, SavedGame there)
    {
        here.JoinPurchases(there);
        here.JoinMarks(there);
        return DataConflictResolver.IsEqualData(here, there);
    }

    /// <summary>
    /// Joins this computer's save and the server's if they're equal, else lets the player choose one. Returns whether the server has the
    /// save that goes on.
    /// </summary>
    static async Task<bool> MakeOne(Loaded server, bool isEqual)
    {
        var choice = isEqual ? Join(server) : await Choose(server);
        if (choice == ResolveDataConflictResult.SelectServer) return await SaveTempServerDataToClient();
        if (choice == ResolveDataConflictResult.SelectClient)
        {
            // The version that the player gives up counts as known from now on. If the request is lost, the next sync uploads this
            // computer's save without a question.
            Remember(other.Value.lastUpdatedAt, other.Value.revision, "");
            return await Replace(other.Value.lastUpdatedAt);
        }
        state.Value = State.Unknown; // the server's save may have changed while the question was open
        return false;
    }

    static ResolveDataConflictResult Join(Loaded server)
    {
        var here = ThisGame;
        here.DeleteIn(server.Game, inCommon.Value);
        if (here.Join(server.Game, isSameAccount: true)) GoOnWith(here);
        other.Value = server;
        return ResolveDataConflictResult.SelectClient;
    }

    /// <summary>
    /// Lets the player choose between this computer's save and another one. The one that's kept gets the other one's purchases. Returns
    /// None if none is chosen.
    /// </summary>
    static async Task<ResolveDataConflictResult> Choose(Loaded server, string? sessionKey = null)
    {
        await After.Until(() => dataConflictResolver.IsReadyToResolve);
        var seen = await server.Read();
        var here = ThisGame;
        here.JoinPurchases(server.Game); // the player sees what they'd really go on with
        var choice = await dataConflictResolver.Execute(LastUpdatedAt, here, server.lastUpdatedAt!, server.Game);
        if (choice is ResolveDataConflictResult.None or ResolveDataConflictResult.Error)
        {
            if (sessionKey == null) declined.Value = server.lastUpdatedAt;
            return ResolveDataConflictResult.None;
        }
        var latest = server;
        using (ScreenLock.Lock(true))
            if (await Ask(sessionKey) is { Game.IsWhole: true } answer) latest = answer;
        // The choice holds even if a save has changed meanwhile. The player is only asked again before deleting progress that wasn't shown:
        // the computer may have slept while the question was open.
        if (choice == ResolveDataConflictResult.SelectClient && latest.lastUpdatedAt != server.lastUpdatedAt
            && !DataConflictResolver.IsEqualData(seen, latest.Game)) return await Choose(latest, sessionKey);
        here = ThisGame;
        if (here.JoinPurchases(latest.Game) && choice == ResolveDataConflictResult.SelectClient) GoOnWith(here);
        other.Value = latest;
        return choice;
    }

    /// <summary>Saves this computer's game, which has got something from another one.</summary>
    static void GoOnWith(SavedGame game)
    {
        Preferences.Together(() => SaveToClient(game.Records));
        PlayerState.Forget(isSameGame: true);
    }

    /// <summary>
    /// Replaces the server's save by this computer's, if it's still the version that is given up. Returns whether that has worked.
    /// </summary>
    static async Task<bool> Replace(string? givenUp)
    {
        state.Value = State.Unknown; // if the server refuses this or doesn't answer, it's asked again
        var answer = await Send(records =>
            new ReplaceDataIfNotEqual(DeviceId, LastUpdatedAt, NextUpdatedAt, revision[Home].Value, records, givenUp ?? None));
        if (answer.IsGood || answer.Value?.result == NothingToReplace) Begin();
        return IsSyncInitialized;
    }

    /// <summary>
    /// Replaces this computer's save by the server's. Everything is saved together, before the first await: otherwise, a game that is
    /// killed during a sign-in could have one account with the other one's save.
    /// </summary>
    internal static async Task<bool> SaveTempServerDataToClient()
    {
        // The level or event that the player is in belongs to the save that's given up.
        if (PageManager.CurrentPage is not (null or MainPage)) PageManager.Change(nameof(MainPage));
        Preferences.Together(() =>
        {
            SaveToClient(other.Value.Game.Records);
            Remember(other.Value.lastUpdatedAt, other.Value.revision, "");
        });
        PlayerState.Forget();
        state.Value = State.Unknown; // if the server refuses this or doesn't answer, it's asked again
        if ((await AskServer(new UpdateDeviceId(DeviceId, LastUpdatedAt))).IsGood) Begin();
        return true;
    }

    /// <summary>Begins to upload changes: first those since the last upload, then each new one.</summary>
    static void Begin()
    {
        state.Value = State.Synced;
        if (PurchaseManager.IsAdsFreeUser) AdManager.Stop(); // the player may have bought the removal of ads at another computer
        nextTry.Value = 0;
        Upload().Forget();
    }

    // ---- Another account ----

    internal static bool IsReadyToResolveDuplicateLogin => dataConflictResolver.IsReadyToResolve;

    /// <summary>
    /// Sends the save of the account that the player keeps. If the server has a later one, the player is asked about it next.
    /// </summary>
    internal static Task<bool> ReplaceOwn()
    {
        declined.Value = null;
        return Replace(LastUpdatedAt);
    }

    /// <summary>
    /// Chooses between the saves of two accounts. The session key is that of the account to which the player's social account is linked.
    /// </summary>
    internal static async Task<ResolveDuplicateLoginResult> ResolveDuplicateLogin(string serverSessionKey)
    {
        var signIn = DatasyncPopup.ThisSignIn;
        var server = await Ask(serverSessionKey);
        if (server == null || signIn.IsCancellationRequested) return ResolveDuplicateLoginResult.Error;
        if (server.IsFirstSync) return ResolveDuplicateLoginResult.SelectClient;
        if (!server.Game.IsWhole) return ResolveDuplicateLoginResult.None;
        var here = ThisGame;
        if (JoinAndCompare(here, server.Game))
        {
            // The account of the sign-in is used: it may have a team and places in leagues.
            server.Game.Join(here, isSameAccount: false);
            server.Game.TakeBall(here);
            other.Value = server;
            return ResolveDuplicateLoginResult.SelectServer;
        }
        return await Choose(server, serverSessionKey) switch
        {
            ResolveDataConflictResult.SelectClient => ResolveDuplicateLoginResult.SelectClient,
            ResolveDataConflictResult.SelectServer => ResolveDuplicateLoginResult.SelectServer,
            _ => ResolveDuplicateLoginResult.None,
        };
    }
}
