namespace Zephra;

/// <summary>
/// Which game goes on where the server's has another mark than this computer knows:
/// <list type="number">
/// <item>The server was put back to an earlier day, and nobody has gone on from there: this one.</item>
/// <item>The two are equal but for marks: this one, with the marks of the other and what the player is further in there.</item>
/// <item>They differ: the one that the player chooses, as a whole. Until then nothing is sent or replaced.</item>
/// </list>
/// What was bought for money in the other one comes along in any case.
/// </summary>
public static partial class MirraneHelper
{
    sealed record LoadDataIfNotEqual(string deviceId, string lastUpdatedAt, string nextUpdatedAt, int keyCounts)
        : JsonCall<Loaded>("mirrane", "/LoadDataIfNotEqual");

    sealed record Loaded(string? result, bool isEqual, bool isOwn, string? lastUpdatedAt, int revision, DateTime? lastPlayed,
        Dictionary<string, string>? serverData)
    {
        public bool IsFirstSync => result == "firstSync";

        /// <summary>Whatever comes along from this computer's is added to it.</summary>
        internal SavedGame Game { get; set; } = null!;

        /// <summary>As the server has it.</summary>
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

    /// <summary>In seconds: the game doesn't wait any longer for what the records are read from.</summary>
    const double Patience = 15;

    const string NothingToReplace = "No Need for Data Sync";

    static readonly PerWorld<Task<SyncResult>?> running = new();

    /// <summary>The server's game, as it was when the player had chosen.</summary>
    static readonly PerWorld<Loaded> other = new();

    static IDataConflictResolver dataConflictResolver = new DataConflictResolver();

    public static event Action? OnSuccessDataSync;

    public static void SetDataConflictResolver(IDataConflictResolver resolver) => dataConflictResolver = resolver;

    /// <summary>This computer's game, as the server would get it now.</summary>
    internal static SavedGame ThisGame => new(GetAllClientDataObjects(), PlatformContext.lastPlayed);

    /// <summary>A player who has chosen between two accounts has his game already, whatever the server says now.</summary>
    public static async Task<SyncResult> SyncWithInitLoginResult(LoginResult result, LoginBridge.TYPE type)
    {
        var sync = result is LoginResult.Success or LoginResult.SuccessWithResolveDuplicateLogin ? await Sync() : SyncResult.Fail;
        Debugger.Verbose($"Mirrane :: Sync end : {sync}, {type}");
        return result == LoginResult.SuccessWithResolveDuplicateLogin ? SyncResult.Success : sync;
    }

    public static Task<SyncResult> SyncWithSocialLoginResult(LoginResult result, LoginBridge.TYPE type) =>
        SyncWithInitLoginResult(result, type);

    /// <summary>Also where the server refuses what is sent.</summary>
    public static Task<SyncResult> Sync() => running.Value is { IsCompleted: false } now ? now : running.Value = SyncAndTell();

    static async Task<SyncResult> SyncAndTell()
    {
        var result = !IsAllowed ? SyncResult.NotAllowed
            : await KaironHelper.WaitReady() && await SyncNow() ? SyncResult.Success
            : SyncResult.Fail;
        if (result == SyncResult.Success) OnSuccessDataSync.Call();
        return result;
    }

    static async Task<bool> SyncNow()
    {
        var signIn = DatasyncPopup.ThisSignIn;
        IsSyncInitialized = false;
        nextTry.Value = Clock.SinceStart + Pause; // unless this one succeeds
        watching.Value ??= Watch();
        if (!await After.Until(static () => IsReadyToSync).InTime(Patience)) return false;
        await uploading.Value;
        if (await Ask() is not { } server) return false;
        if (server.isEqual)
        {
            Remember(server.lastUpdatedAt, server.revision, sent[Home].Value);
            Begin();
            return true;
        }
        bool isBehind = server.IsFirstSync || server.isOwn && server.revision <= revision[Home].Value;
        var choice = isBehind ? ResolveDataConflictResult.SelectClient : await Choose(signIn);
        if (choice == ResolveDataConflictResult.None) nextTry.Value = double.PositiveInfinity; // he's asked at the next start
        return choice switch
        {
            ResolveDataConflictResult.SelectClient => await Replace(),
            ResolveDataConflictResult.SelectServer => await SaveTempServerDataToClient(),
            _ => false,
        };
    }

    static async Task<Loaded?> Ask(string? sessionKey = null)
    {
        // Another account's game is a stranger to this computer, whatever mark it has.
        var (mark, next) = sessionKey == null ? (LastUpdatedAt, NextUpdatedAt) : (None, None);
        var answer = await Server.Ask(new LoadDataIfNotEqual(DeviceId, mark, next, GetAllDataKeyCounts()) { SessionKey = sessionKey });
        if (answer.Value is not { } server || !answer.IsGood && !server.IsFirstSync) return null;
        if (server.isEqual && server.lastUpdatedAt != mark && server.lastUpdatedAt != next) return null; // an old answer
        server.Game = await server.Read();
        return server;
    }

    /// <summary>None where the player hasn't chosen, Error where the line is down. Else the game that goes on is complete.</summary>
    static async Task<ResolveDataConflictResult> Choose(CancellationToken signIn, string? sessionKey = null)
    {
        await After.Until(() => dataConflictResolver.IsReadyToResolve || signIn.IsCancellationRequested);
        for (var choice = ResolveDataConflictResult.None; ;)
        {
            // Once he has chosen, that holds, whatever was saved in either of them meanwhile.
            using var turn = choice == ResolveDataConflictResult.None ? null : ScreenLock.Lock(true);
            if (await Ask(sessionKey) is not { } server) return ResolveDataConflictResult.Error;
            if (signIn.IsCancellationRequested) return ResolveDataConflictResult.None;
            if (server.IsFirstSync) return ResolveDataConflictResult.SelectClient;
            if (server.serverData == null) return ResolveDataConflictResult.Error;
            if (!server.Game.IsWhole) return ResolveDataConflictResult.None;
            var here = ThisGame;
            bool isRicher = here.JoinPurchases(server.Game);
            if (choice == ResolveDataConflictResult.None) isRicher |= here.JoinMarks(server.Game); // what he has chosen stays as it is
            bool isEqual = DataConflictResolver.IsEqualData(here, server.Game);
            if (choice == ResolveDataConflictResult.None && !isEqual)
            {
                // He sees each of them as it is; what he has bought in the other one comes along afterwards.
                choice = await dataConflictResolver.Execute(LastUpdatedAt, ThisGame, server.lastUpdatedAt!, await server.Read());
                if (choice is ResolveDataConflictResult.None or ResolveDataConflictResult.Error) return ResolveDataConflictResult.None;
                continue;
            }
            // The player's other account has a team and places in leagues: with an equal game, it goes on.
            if (isEqual) choice = sessionKey == null ? ResolveDataConflictResult.SelectClient : ResolveDataConflictResult.SelectServer;
            var (kept, left) = choice == ResolveDataConflictResult.SelectClient ? (here, server.Game) : (server.Game, here);
            if (isEqual) isRicher |= kept.JoinPursuits(left, isSameAccount: sessionKey == null);
            if (isEqual && left == here) kept.TakeBall(here);
            if (isRicher && kept == here)
            {
                Preferences.Together(() => SaveToClient(here.Records));
                PlayerState.Forget();
            }
            other.Value = server;
            return choice;
        }
    }

    internal static async Task<bool> Replace()
    {
        var answer = await Send(static records =>
            new ReplaceDataIfNotEqual(DeviceId, LastUpdatedAt, NextUpdatedAt, revision[Home].Value, records));
        if (!answer.IsGood && answer.Value?.result != NothingToReplace) return false;
        Begin();
        return true;
    }

    /// <summary>The server's game takes the place of this one: all of it or nothing, before this waits for anything.</summary>
    internal static async Task<bool> SaveTempServerDataToClient()
    {
        IsSyncInitialized = false;
        Preferences.Together(static () =>
        {
            SaveToClient(other.Value.Game.Records);
            Remember(other.Value.lastUpdatedAt, other.Value.revision, "");
        });
        PlayerState.Forget();
        await Server.Ask(new UpdateDeviceId(DeviceId)); // what the server doesn't hear now it hears with the next change
        Begin();
        return true;
    }

    /// <summary>From now on every change is sent, first of all what has changed while nothing could be.</summary>
    static void Begin()
    {
        IsSyncInitialized = true;
        if (PurchaseManager.IsAdsFreeUser) AdManager.Stop(); // freedom from advertising may have come with the records
        nextTry.Value = 0;
        Upload().Forget();
    }

    // ---- Another account ----

    internal static bool IsReadyToResolveDuplicateLogin => dataConflictResolver.IsReadyToResolve;

    /// <summary>The player's social account has a game of its own, to whose account the session belongs.</summary>
    internal static async Task<ResolveDuplicateLoginResult> ResolveDuplicateLogin(string serverSessionKey)
    {
        var signIn = DatasyncPopup.ThisSignIn;
        await uploading.Value;
        return await Choose(signIn, serverSessionKey) switch
        {
            ResolveDataConflictResult.SelectClient => ResolveDuplicateLoginResult.SelectClient,
            ResolveDataConflictResult.SelectServer => ResolveDuplicateLoginResult.SelectServer,
            _ => ResolveDuplicateLoginResult.Error,
        };
    }
}
