using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>The leaderboards' service, asked once an hour, and again when the player has come further.</summary>
public static class PellorHelper
{
    const double CacheSeconds = 3600;

    static readonly Kept<bool> isUnknown = new("PELLOR_FIRST_UPLOAD", true);

    abstract record PellorCall<T>(string Path) : JsonCall<T>("pellor", Path);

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

    static readonly PerPlayer<TimerCache<Players>> players =
        new(static () => new(CacheSeconds, static () => Ask(static () => new PlayersList(Country))));
    static readonly PerPlayer<TimerCache<Teams>> teams =
        new(static () => new(CacheSeconds, static () => Ask(static () => new TeamsList(Country))));

    static readonly PerPlayer<int> lastUpload = new();

    static string Country => NativeInterface.GetCurrentLocaleID();

    /// <summary>What a team has room for.</summary>
    public static int TeamCapacity => teams.Value.Data?.capacity ?? 0;

    /// <summary>Waits for the login, since before it nobody knows which player asks.</summary>
    static async Task<T?> Ask<T>(Func<Call<T>> call) where T : class =>
        await KaironHelper.WaitReady() && await Server.Ask(call()) is { IsGood: true, Value: var value } ? value : null;

    /// <summary>The boards haven't heard how far the player has come. With another account he's new to them.</summary>
    internal static bool IsUnknown
    {
        get => isUnknown[KaironHelper.UserId ?? ""].Value;
        private set => isUnknown[KaironHelper.UserId ?? ""].Value = value;
    }

    /// <summary>The next answer comes from the service, and takes its time.</summary>
    public static bool IsWillUpdate(LeaderboardGroup group) => group switch
    {
        LeaderboardGroup.Players => players.Value.IsWillUpdate,
        LeaderboardGroup.Team => teams.Value.IsWillUpdate,
        _ => true,
    };

    public static Task<Players?> GetPlayers() => players.Value.GetDataAsync();
    public static Task<Teams?> GetTeams() => teams.Value.GetDataAsync();
    public static Task<Friends?> GetFriends() => Ask(() => new PlayersFriends([]));

    /// <summary>The boards are fetched anew when they're looked at.</summary>
    public static void ReserveUpdateAllCaches()
    {
        players.Value.ReserveUpdate();
        teams.Value.ReserveUpdate();
    }

    /// <summary>Fetches the boards now, so that nobody waits for them later.</summary>
    public static void UpdateAllCaches()
    {
        ReserveUpdateAllCaches();
        GetPlayers().Forget();
        GetTeams().Forget();
    }

    /// <summary>The player has played before, and the boards don't know it.</summary>
    public static bool IsNeedMigration => IsUnknown && !PlatformContext.isFirstRun;

    public static async Task<bool> UploadPlayerData(string name, int score1, int score2)
    {
        int upload = ++lastUpload.Value;
        IsUnknown = true; // until they answer, be it after the next start
        if (await Ask(() => new PlayersUpdate(KaironHelper.UserId!, name, score1, score2, Country, null)) == null) return false;
        if (upload == lastUpload.Value) IsUnknown = false;
        ReserveUpdateAllCaches();
        return true;
    }
}
