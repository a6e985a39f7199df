using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>
/// The client of the leaderboard service. It caches the leaderboards for an hour, or until the player's progress was uploaded.
/// </summary>
public static class PellorHelper
{
    const double CacheSeconds = 3600;

    abstract record PellorCall<T>(string Path) : JsonCall<T>("pellor", Path)
    {
        protected override bool IsSuccess(string result) => result != "failure";
    }

    sealed record PlayersList(string country) : PellorCall<Players>("/players/list");

    sealed record TeamsList(string country) : PellorCall<Teams>("/teams/list");

    sealed record PlayersFriends(string[] userIds) : PellorCall<Friends>("/players/friends");

    sealed record PlayersUpdate(string userId, string name, int score1, int score2, string country, object? metaData)
        : PellorCall<object>("/players/update");

    public sealed record Player(string? userId, string? name, int score1, int score2, JObject? metaData);

    public sealed record Team(string? teamId, string? name, int score, int memberCount, JObject? metaData);

    public sealed record Players(Player?[]? global, Player?[]? local);

    public sealed record Teams(int capacity, Team?[]? global, Team?[]? local);

    public sealed record Friends(Player?[]? friends);

    static readonly Kept<bool> isUnknown = new("PELLOR_FIRST_UPLOAD", true);

    static readonly PerPlayer<TimerCache<Players>> players = new(() => new(CacheSeconds, () => Ask(() => new PlayersList(Country))));
    static readonly PerPlayer<TimerCache<Teams>> teams = new(() => new(CacheSeconds, () => Ask(() => new TeamsList(Country))));

    static readonly PerPlayer<int> lastUpload = new();

    static readonly PerRun<IExternalFunctionsDelegate?> exFunctions = new();

    /// <summary>Called at every start.</summary>
    public static void SetExternalFunctionsDelegate(IExternalFunctionsDelegate functions) => exFunctions.Value = functions;

    public static IExternalFunctionsDelegate? ExFunctions => exFunctions.Value;

    public static string Country => ExFunctions?.MyCountry ?? NativeInterface.GetCurrentLocaleID();

    /// <summary>The number of players that a team can have.</summary>
    public static int TeamCapacity => teams.Value.Data?.capacity ?? 0;

    /// <summary>Whether the log-in has ended, successfully or not. After that, requests no longer wait for it.</summary>
    public static bool IsReady => KaironHelper.IsInitFinished;

    /// <summary>Sends a request once the log-in is over: before that, the service doesn't know who is asking.</summary>
    static async Task<T?> Ask<T>(Func<Call<T>> call) where T : class =>
        await KaironHelper.WaitReady() && await Server.Ask(call()) is { IsGood: true, Value: var value } ? value : null;

    /// <summary>
    /// Whether the player's progress still has to be uploaded. This is stored for each account, so it's true for a new one.
    /// </summary>
    internal static bool IsUnknown
    {
        get => isUnknown[KaironHelper.UserId ?? ""].Value;
        private set => isUnknown[KaironHelper.UserId ?? ""].Value = value;
    }

    /// <summary>Whether this leaderboard has to be loaded from the service, which takes a while.</summary>
    public static bool IsWillUpdatePlayersCache => players.Value.IsWillUpdate;
    public static bool IsWillUpdateTeamsCache => teams.Value.IsWillUpdate;

    // ---- The leaderboards: null if there's no answer ----

    public static async Task<PellorItemDataCollection?> GetGlobalPlayerItemDataCollection() =>
        await players.Value.GetDataAsync() is { } known ? PellorItemDataCollection.OfPlayers(known.global) : null;

    public static async Task<PellorItemDataCollection?> GetLocalPlayerItemDataCollection() =>
        await players.Value.GetDataAsync() is { } known ? PellorItemDataCollection.OfPlayers(known.local) : null;

    public static async Task<PellorItemDataCollection?> GetGlobalTeamItemDataCollection() =>
        await teams.Value.GetDataAsync() is { } known ? PellorItemDataCollection.OfTeams(known.global) : null;

    public static async Task<PellorItemDataCollection?> GetLocalTeamItemDataCollection() =>
        await teams.Value.GetDataAsync() is { } known ? PellorItemDataCollection.OfTeams(known.local) : null;

    /// <summary>Loads the leaderboard of friends. They're ranked by their levels alone.</summary>
    public static async Task<PellorItemDataCollection?> GetFriendItemDataCollection() =>
        await Ask(() => new PlayersFriends([])) is { } known
            ? PellorItemDataCollection.OfPlayers(known.friends?.Select(row => row == null ? null : row with { score2 = 0 })) : null;

    // ---- Updates ----

    /// <summary>Makes the leaderboards load again when they're shown the next time.</summary>
    public static void ReserveUpdateAllCaches()
    {
        players.Value.ReserveUpdate();
        teams.Value.ReserveUpdate();
    }

    /// <summary>Loads the leaderboards now, so that the player needn't wait for them later.</summary>
    public static void UpdateAllCaches()
    {
        ReserveUpdateAllCaches();
        players.Value.GetDataAsync().Forget();
        teams.Value.GetDataAsync().Forget();
    }

    /// <summary>Whether the player has played before, but their progress still has to be uploaded.</summary>
    public static bool IsNeedMigration => IsUnknown && !PlatformContext.isFirstRun;

    public static async Task<bool> UploadPlayerData(string name, int score1, int score2, object? metaData = null)
    {
        int upload = ++lastUpload.Value;
        IsUnknown = true; // stays true until the service has answered, even after the next start
        if (await Ask(() => new PlayersUpdate(KaironHelper.UserId!, name, score1, score2, Country, metaData)) == null) return false;
        if (upload == lastUpload.Value) IsUnknown = false;
        ReserveUpdateAllCaches();
        return true;
    }
}
