namespace Zephra;

/// <summary>
/// Which game goes on where the server's has another mark than this computer knows:
/// <list type="number">
/// <item>The server was put back to an earlier day, and nobody has gone on from there: this one.</item>
/// <item>The two are equal: the server's, with what the player is further in here.</item>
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
    }

    sealed record UpdateDeviceId(string deviceId) : JsonCall<Saved>("mirrane", "/UpdateDeviceId");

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

    /// <summary>The player hasn't chosen. He's asked at the next start.</summary>
    static readonly PerWorld<bool> isDeclined = new();

    static IDataConflictResolver dataConflictResolver = new DataConflictResolver();

    /// <summary>This computer's game and the server's are one.</summary>
    public static event Action? OnSuccessDataSync;

    /// <summary>Who is asked where two games differ.</summary>
    public static void SetDataConflictResolver(IDataConflictResolver resolver) => dataConflictResolver = resolver;

    /// <summary>This computer's game, as the server would get it now.</summary>
    internal static SavedGame ThisGame => new(GetAllClientDataObjects(), PlatformContext.lastPlayed);

    /// <summary>At the start, after a sign-in, and where the server refuses what is sent.</summary>
    public static Task<SyncResult> Sync() => running.Value is { IsCompleted: false } now ? now : running.Value = SyncAndTell();

    static async Task<SyncResult> SyncAndTell()
    {
        var result = !ConfigManager.Get("mirrane", "useAnonymousSync", false) && !KaironHelper.IsSocialLoggedIn ? SyncResult.NotAllowed
            : await KaironHelper.WaitReady() && await SyncNow() ? SyncResult.Success
            : SyncResult.Fail;
        Debugger.Verbose($"Mirrane :: Sync end : {result}, {KaironHelper.LoggedInType}");
        if (result == SyncResult.Success) OnSuccessDataSync.Call();
        return result;
    }

    static async Task<bool> SyncNow()
    {
        (IsSyncInitialized, isDeclined.Value) = (false, false);
        watching.Value ??= Watch();
        if (!await After.Until(static () => IsReadyToSync).InTime(Patience)) return false;
        await uploading.Value;
        nextTry.Value = Clock.SinceStart + Pause; // unless this one succeeds
        if (await Ask() is not { } server) return false;
        if (server.isEqual) Remember(server.lastUpdatedAt, server.revision, sent[Home].Value);
        else if (server.IsFirstSync || server.isOwn && server.revision <= revision[Home].Value)
        {
            if (!await Replace()) return false;
        }
        else
            switch (await Choose(server))
            {
                case (ResolveDataConflictResult.SelectServer, { } successor):
                    Adopt(successor);
                    PlayerState.Forget();
                    await Server.Ask(new UpdateDeviceId(DeviceId));
                    break;
                case (ResolveDataConflictResult.SelectClient, _):
                    if (!await Replace()) return false;
                    break;
                case (var choice, _):
                    isDeclined.Value = choice == ResolveDataConflictResult.None;
                    return false;
            }
        Begin();
        return true;
    }

    /// <summary>Null without a good answer.</summary>
    static async Task<Loaded?> Ask(string? sessionKey = null)
    {
        // Another account's game is a stranger to this computer, whatever mark it has.
        var (mark, next) = sessionKey == null ? (LastUpdatedAt, NextUpdatedAt) : (None, None);
        var answer = await Server.Ask(new LoadDataIfNotEqual(DeviceId, mark, next, GetAllDataKeyCounts()) { SessionKey = sessionKey });
        if (answer.Value is not { } server || !answer.IsGood && !server.IsFirstSync) return null;
        server.Game = new(await WebRequestHelper.Elsewhere(() => DeserializeWithDataObjects(server.serverData ?? [])), server.lastPlayed);
        return server;
    }

    /// <summary>Together with the server's game as it is then. None where the player hasn't chosen, Error where the line is down.</summary>
    static async Task<(ResolveDataConflictResult, Loaded?)> Choose(Loaded server, string? sessionKey = null)
    {
        if (KaironHelper.IsGameTaken) return (ResolveDataConflictResult.SelectServer, server);
        await After.Until(static () => dataConflictResolver.IsReadyToResolve);
        if (!server.Game.IsWhole) return default;
        var here = ThisGame;
        here.JoinPurchases(server.Game);
        if (DataConflictResolver.IsEqualData(here, server.Game))
        {
            server.Game.GoOnFrom(here, isSameAccount: sessionKey == null);
            return (ResolveDataConflictResult.SelectServer, server);
        }
        var choice = await dataConflictResolver.Execute(LastUpdatedAt, here, server.lastUpdatedAt!, server.Game);
        if (choice is ResolveDataConflictResult.None or ResolveDataConflictResult.Error) return default;
        // The answer holds, whatever was saved in either of them meanwhile.
        using var turn = ScreenLock.Lock(true);
        if (await Ask(sessionKey) is not { serverData: not null } latest) return (ResolveDataConflictResult.Error, null);
        here = ThisGame;
        if (here.JoinPurchases(latest.Game) && choice == ResolveDataConflictResult.SelectClient)
        {
            Preferences.Together(() => SaveToClient(here.Records));
            PlayerState.Forget();
        }
        await After.Breath();
        return (choice, latest);
    }

    internal static async Task<bool> Replace()
    {
        var answer = await Send(static records =>
            new ReplaceDataIfNotEqual(DeviceId, LastUpdatedAt, NextUpdatedAt, revision[Home].Value, records));
        return answer.IsGood || answer.Value?.result == NothingToReplace;
    }

    /// <summary>The server's game takes the place of this one. The preferences keep all of it or nothing.</summary>
    static void Adopt(Loaded server) => Preferences.Together(() =>
    {
        SaveToClient(server.Game.Records);
        Remember(server.lastUpdatedAt, server.revision, "");
    });

    /// <summary>From now on every change is sent, first of all what has changed while nothing could be.</summary>
    static void Begin()
    {
        IsSyncInitialized = true;
        if (PurchaseManager.IsAdsFreeUser) AdManager.Stop(); // freedom from advertising may have come with the records
        nextTry.Value = 0;
        Upload().Forget();
    }

    // ---- Another account ----

    static readonly PerWorld<Loaded?> chosen = new();

    internal static bool IsReadyToResolveDuplicateLogin => dataConflictResolver.IsReadyToResolve;

    /// <summary>The player's social account has a game of its own, to whose account the session belongs.</summary>
    internal static async Task<ResolveDuplicateLoginResult> ResolveDuplicateLogin(string serverSessionKey)
    {
        await uploading.Value;
        if (await Ask(serverSessionKey) is not { } server) return ResolveDuplicateLoginResult.Error;
        if (server.IsFirstSync) return ResolveDuplicateLoginResult.SelectClient;
        var (choice, successor) = await Choose(server, serverSessionKey);
        chosen.Value = successor;
        return choice == ResolveDataConflictResult.SelectServer ? ResolveDuplicateLoginResult.SelectServer
            : choice == ResolveDataConflictResult.SelectClient ? ResolveDuplicateLoginResult.SelectClient
            : ResolveDuplicateLoginResult.Error;
    }

    /// <summary>Before it waits for anything, the chosen game is here: it's saved together with the account that it belongs to.</summary>
    internal static async Task<bool> SaveTempServerDataToClient()
    {
        IsSyncInitialized = false;
        Adopt(chosen.Value!);
        await After.Frame(); // the account's session begins
        bool isHeard = (await Server.Ask(new UpdateDeviceId(DeviceId))).IsGood;
        Begin();
        return isHeard;
    }
}
