namespace Zephra;

public enum SyncResult { Success, Fail, NotAllowed }

/// <summary>The player's answer to which game he goes on with: that of this computer or that of the server.</summary>
public enum ResolveDataConflictResult { None, SelectClient, SelectServer, Error }

/// <summary>
/// Compares this computer's game with the server's. Where one of them has only gone on from the other, the later one is the player's. Where
/// they have become two, he chooses; nothing of the other is mixed in, and nothing is sent before.
/// </summary>
public static partial class MirraneHelper
{
    sealed record LoadDataIfNotEqual(string deviceId, string lastUpdatedAt, string nextUpdatedAt, int keyCounts)
        : JsonCall<Loaded>("mirrane", "/LoadDataIfNotEqual");

    sealed record Loaded(string? result, bool isEqual, bool isFormer, bool isOwn, string? lastUpdatedAt, int revision,
        DateTime? lastPlayed, Dictionary<string, string>? serverData);

    /// <summary>Both calls count only while the server's records are those that the player has chosen between.</summary>
    sealed record UpdateDeviceId(string deviceId, string serverUpdatedAt) : JsonCall<Saved>("mirrane", "/UpdateDeviceId");

    sealed record ReplaceDataIfNotEqual(string deviceId, string lastUpdatedAt, string nextUpdatedAt, string serverUpdatedAt, int revision,
        IReadOnlyDictionary<string, string> clientData)
        : FormCall<Saved>("mirrane", "/ReplaceDataIfNotEqual")
    {
        internal override bool SavesFirst => true;
    }

    /// <summary>Another computer may go on with the server's game while the player thinks; then he's asked again.</summary>
    const int MostTries = 5;

    /// <summary>In seconds: the game doesn't wait any longer for what the records are read from.</summary>
    const double Patience = 15;

    const string FirstSync = "firstSync", NothingToReplace = "No Need for Data Sync";

    static readonly PerWorld<Task<SyncResult>?> running = new();

    /// <summary>Until the first sync: what the player had at the program's start, and when its first page opened.</summary>
    static readonly PerWorld<string?> beforeStart = new(), afterStart = new();

    /// <summary>Between which games he has chosen in the present sync.</summary>
    static readonly PerWorld<(SavedGame Here, SavedGame There, ResolveDataConflictResult Choice)?> answered = new();

    /// <summary>The last sync got no answer, or the records weren't ready.</summary>
    static readonly PerWorld<bool> isToRepeat = new();

    /// <summary>This computer's game and the server's are one.</summary>
    public static event Action? OnSuccessDataSync;

    /// <summary>Asks the player between the game of this computer and that of the server.</summary>
    internal static Func<SavedGame, SavedGame, Task<ResolveDataConflictResult>> Choose { get; set; } = DataConflictResolver.Execute;

    /// <summary>At the start and after a sign-in. A player who has just chosen between two accounts isn't asked again.</summary>
    public static Task<SyncResult> Sync() => running.Value is { IsCompleted: false } now ? now : running.Value = SyncAndTell();

    static async Task<SyncResult> SyncAndTell()
    {
        var result = await SyncNow();
        Debugger.Verbose($"Mirrane :: Sync end : {result}, {KaironHelper.LoggedInType}");
        if (result == SyncResult.Success) OnSuccessDataSync.Call();
        return result;
    }

    static async Task<SyncResult> SyncNow()
    {
        if (!ConfigManager.Get("mirrane", "useAnonymousSync", false) && !KaironHelper.IsSocialLoggedIn) return SyncResult.NotAllowed;
        if (!await KaironHelper.WaitReady()) return SyncResult.Fail;
        (IsSyncInitialized, isToRepeat.Value, answered.Value) = (false, true, null);
        Watch().Forget();
        if (!await After.Until(static () => IsReadyToSync).InTime(Patience)) return SyncResult.Fail;
        await After.Until(static () => !IsUploading);
        for (int tries = 0; tries < MostTries; tries++)
        {
            var answer = await Server.Ask(new LoadDataIfNotEqual(DeviceId, LastUpdatedAt, NextUpdatedAt, Names.Count()));
            if (answer.Value?.result == FirstSync)
            {
                if (await Replace("")) return Begin();
            }
            else if (answer is not { IsGood: true, Value: { lastUpdatedAt: { } stamp } server }) return SyncResult.Fail;
            else if (server.isEqual)
            {
                Preferences.Together(() => Remember(stamp, server.revision));
                return Begin();
            }
            else
                switch (await Compare(server))
                {
                    case ResolveDataConflictResult.SelectClient when await Replace(stamp):
                        return Begin();
                    case ResolveDataConflictResult.SelectServer when await Claim(stamp):
                        Preferences.Together(() => Adopt(server));
                        PlayerState.Forget();
                        return Begin();
                    case ResolveDataConflictResult.None or ResolveDataConflictResult.Error:
                        isToRepeat.Value = false;
                        return SyncResult.Fail;
                }
        }
        return SyncResult.Fail;
    }

    /// <summary>
    /// The server's game is this computer's to go on with. False where another one was faster, or where the player has won or spent
    /// something here while the server was asked: nobody has told him that he'd lose it.
    /// </summary>
    static async Task<bool> Claim(string stamp, string? sessionKey = null)
    {
        string had = ThisGame.Possessions;
        return (await Server.Ask(new UpdateDeviceId(DeviceId, stamp) { SessionKey = sessionKey })).IsGood && ThisGame.Possessions == had;
    }

    /// <summary>From now on every change is sent, first of all what has changed while nothing could be.</summary>
    static SyncResult Begin()
    {
        (IsSyncInitialized, isToRepeat.Value) = (true, false);
        beforeStart.Value = afterStart.Value = null;
        if (PurchaseManager.IsAdsFreeUser) AdManager.Stop(); // freedom from advertising may have come with the records
        Upload().Forget();
        return SyncResult.Success;
    }

    static async Task<bool> Replace(string seen)
    {
        var game = ThisGame;
        var records = Serialize(game);
        RememberTry(game);
        var answer = await Server.Ask(
            new ReplaceDataIfNotEqual(DeviceId, LastUpdatedAt, NextUpdatedAt, seen, revision[Home].Value, records));
        if (answer.IsGood) Remember(answer.Value.lastUpdatedAt, answer.Value.revision, game, records);
        return answer.IsGood || answer.Value?.result == NothingToReplace;
    }

    /// <summary>
    /// Where the server's disk was put back, it has a game that this one has left behind, unless the player has gone on from it elsewhere.
    /// And who has won or spent something since the server heard from here, but only here or only elsewhere, goes on with that.
    /// </summary>
    static async Task<ResolveDataConflictResult> Compare(Loaded server)
    {
        int known = revision[Home].Value;
        if (known == 0) return await Ask(server);
        if (server.revision <= known) return server.isOwn ? ResolveDataConflictResult.SelectClient : await Ask(server);
        var common = server.isFormer ? sentPossessions : possessions;
        var there = new SavedGame(Deserialize(server.serverData), null);
        if (!there.IsWhole) return await Ask(server);
        while (true)
        {
            bool isSameHere = HasNothingNewSince(common);
            // The game may be open there, too, and only note how others do in a league.
            bool isSameThere = there.Possessions == common[Home].Value && !there.IsAheadOf(ThisGame);
            if (isSameThere && !isSameHere) return ResolveDataConflictResult.SelectClient;
            if (CanAsk()) return isSameHere ? ResolveDataConflictResult.SelectServer : await Ask(server);
            int saves = Preferences.Saves;
            await After.Until(() => CanAsk() || Preferences.Saves != saves);
        }

        static bool CanAsk() => PageManager.CurrentPage == null || DataConflictResolver.IsReadyToResolve;
    }

    /// <summary>What came by itself at the start, a chest of last weekend, comes again with the other game.</summary>
    static bool HasNothingNewSince(Kept<string> known) => (beforeStart.Value ?? ThisGame.Possessions) == known[Home].Value
        && (afterStart.Value ?? ThisGame.Possessions) == ThisGame.Possessions;

    /// <summary>
    /// Called before anything happens in the game. To read all records for the first time takes longer than one frame may.
    /// </summary>
    internal static async Task SeeStart()
    {
        var records = new Dictionary<string, BaseUserData>();
        foreach (string name in Names.ToArray())
        {
            records[name] = Load(name);
            await After.Breath();
        }
        if (!IsSyncInitialized) beforeStart.Value = new SavedGame(records, null).Possessions;
    }

    /// <summary>Called once more before the player can do anything.</summary>
    internal static void SeeFirstPage()
    {
        if (!IsSyncInitialized) afterStart.Value = ThisGame.Possessions;
    }

    /// <summary>Another computer that only notes something meanwhile brings no second question.</summary>
    static async Task<ResolveDataConflictResult> Ask(Loaded server)
    {
        var device = ThisGame;
        await After.Breath();
        var records = Deserialize(server.serverData);
        await After.Breath();
        var there = new SavedGame(records, server.lastPlayed);
        if (answered.Value is var (before, other, same) && before.LooksLike(device) && other.LooksLike(there)) return same;
        var choice = await Choose(device, there);
        answered.Value = (device, there, choice);
        return choice;
    }

    /// <summary>This computer's game, as the server would get it now.</summary>
    internal static SavedGame ThisGame => new(Names.ToDictionary(static name => name, Load),
        MainPage.IsVisitedPlayPage ? Clock.UtcNow : PlatformContext.lastPlayed);

    /// <summary>The server's game takes the place of this one. The preferences keep all of it or nothing.</summary>
    static void Adopt(Loaded server)
    {
        Save(Deserialize(server.serverData));
        var game = ThisGame;
        Remember(server.lastUpdatedAt, server.revision, game, Serialize(game));
    }

    // ---- Another account ----

    /// <summary>
    /// The player's social account has a game of its own, to whose account the key belongs. Where he chooses that, it's adopted together
    /// with the account.
    /// </summary>
    internal static async Task<ResolveDataConflictResult> ResolveDuplicateLogin(string serverSessionKey, Action<Action> switchAccount)
    {
        answered.Value = null;
        for (int tries = 0; tries < MostTries; tries++)
        {
            // Asked without a device or a stamp, the server finds nothing equal and leaves the game to the computer that has it.
            var answer = await Server.Ask(new LoadDataIfNotEqual("", None, None, Names.Count()) { SessionKey = serverSessionKey });
            if (answer.Value?.result == FirstSync) return ResolveDataConflictResult.SelectClient;
            if (answer is not { IsGood: true, Value: { lastUpdatedAt: { } stamp } server }) return ResolveDataConflictResult.Error;
            // Where both are the same, the older account has more than what is saved here: a team, a place in a league.
            var choice = ThisGame.LooksLike(new(Deserialize(server.serverData), null))
                ? ResolveDataConflictResult.SelectServer : await Ask(server);
            if (choice != ResolveDataConflictResult.SelectServer) return choice;
            if (!await Claim(stamp, serverSessionKey)) continue;
            IsSyncInitialized = false;
            await After.Until(static () => !IsUploading);
            switchAccount(() => Adopt(server));
            Begin();
            return choice;
        }
        return ResolveDataConflictResult.Error;
    }

    /// <summary>The account is new: the server has nothing of this game.</summary>
    internal static void ForgetServer()
    {
        IsSyncInitialized = false;
        lastUpdatedAt[Home].Value = None;
        nextUpdatedAt[Home].Value = possessions[Home].Value = sentPossessions[Home].Value = "";
        revision[Home].Value = 0;
        sent[Home].Value = new Dictionary<string, string>();
    }
}
