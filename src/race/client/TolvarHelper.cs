using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>The client of the race service for all kinds of races. If a call names no kind, it's about this game's own race.</summary>
public static class TolvarHelper
{
    internal abstract record TolvarCall<T>(string Path) : JsonCall<T>("tolvar", Path)
    {
        protected override bool IsSuccess(string result) => result == "success";
    }

    internal sealed record UpdateDeviceId(string deviceId) : TolvarCall<object>("/UpdateDeviceId");

    internal sealed record GetRankingDocuments(string deviceId) : TolvarCall<Documents>("/GetRankingDocuments");

    internal sealed record GetRankings() : TolvarCall<Documents>("/GetRankings");

    internal sealed record Register(string deviceId, string rankingId, string tier, string name) : TolvarCall<Race>("/Register")
    {
        /// <summary>The service forgets the last race when the player joins another one, so everything must be saved before.</summary>
        internal override bool SavesFirst => true;
    }

    internal sealed record GetMyGroup(string deviceId, string rankingId) : TolvarCall<Race>("/GetMyGroup");

    internal sealed record SubmitScore(string deviceId, string rankingId, string groupId, string name, int score)
        : TolvarCall<Race>("/Submit");

    internal sealed record AskForReward(string deviceId, string rankingId) : TolvarCall<Prize>("/ReceiveReward");

    internal sealed record ConfirmEnd(string deviceId, string rankingId) : TolvarCall<object>("/Confirm")
    {
        internal override bool SavesFirst => true;
    }

    internal sealed record Documents(RankingDocument?[]? rankings, GroupDocument?[]? groups);

    internal sealed record GroupDocument(string? _id, string? rankingId, int tier = 1, DateTime createdAt = default);

    public sealed record Racer(string? userId, int score, JObject? metaData);

    internal sealed record Prize(Dictionary<string, int>? reward, string? result = null, string? reason = null);

    /// <summary>
    /// A race as the service describes it. The racers are listed by their names and lanes, such as "Ann|1", the leader first. The name of
    /// this list depends on the request.
    /// </summary>
    internal sealed record Race(GroupDocument? group, bool isOver, Dictionary<string, Racer?>? rankingGroup,
        Dictionary<string, Racer?>? ranking, Dictionary<string, Racer?>? rankings, string? result = null, string? reason = null)
    {
        /// <summary>Seconds until the race ends.</summary>
        public int remainingTime { get; init; }

        public Dictionary<string, Racer?>? Racers => rankingGroup ?? ranking ?? rankings;
    }

    static readonly PerRun<Dictionary<string, ITolvarUser>> users = new(() => []);
    static readonly PerPlayer<Dictionary<string, TolvarHelperImpl>> clients = new(() => []);

    public static IReadOnlyDictionary<string, ITolvarUser> TolvarUsers => users.Value;

    /// <summary>
    /// Adds this game's kind of race. Called at every start. If the configuration says so, the season is loaded right after the log-in.
    /// </summary>
    public static void Initialize()
    {
        SetTolvarUser(TolvarRaceHelper.User);
        KaironHelper.OnCompleteInit += (_, _) =>
        {
            if (!ConfigManager.Get("tolvar", "usePreInit", false)) return;
            foreach (var user in TolvarUsers.Values) GetTargetRanking(user).Forget();
        };
    }

    /// <summary>The id of this computer.</summary>
    public static string DeviceId => MirraneHelper.DeviceId;

    /// <summary>Adds a kind of race. Called at every start for each kind.</summary>
    public static void SetTolvarUser(ITolvarUser user) => users.Value[user.Key] = user;

    public static ITolvarUser? GetTolvarUser(string key)
    {
        if (TolvarUsers.GetValueOrDefault(key) is { } user) return user;
        Debugger.Error($"TolvarHelper.GetTolvarUser fail !! not contains key : {key}");
        return null;
    }

    static TolvarHelperImpl Of(ITolvarUser? user)
    {
        user ??= TolvarRaceHelper.User;
        if (clients.Value.TryGetValue(user.Key, out var client)) return client;
        return clients.Value[user.Key] = new(user);
    }

    /// <summary>Whether the player is in a race, or hasn't seen its end yet.</summary>
    public static bool IsRacing => Of(null).IsRacing;

    /// <summary>Returns this computer's record of the player's race, or null if they aren't in one.</summary>
    public static TolvarMyData? GetMyData(ITolvarUser? user = null) => Of(user).GetMyData();

    public static Task<TolvarMyData?> GetMyDataAsync(ITolvarUser? user = null) => Of(user).GetMyDataAsync();

    /// <summary>Returns the current season, or null if there's none or no answer.</summary>
    public static Task<RankingDocument?> GetTargetRanking(ITolvarUser? user = null) => Of(user).GetTargetRanking();

    /// <summary>Returns the standings of the player's race, or null if they aren't known.</summary>
    public static Task<LeaderboardData?> GetLeaderboardData(bool forceUpdate = false, ITolvarUser? user = null) =>
        Of(user).GetLeaderboardData(forceUpdate);

    public static Task<JoinResultType> Join(ITolvarUser? user = null) => Of(user).Join();

    /// <summary>Counts a level that the player has cleared. If the service can't be reached, it gets the new score later.</summary>
    public static Task Submit(ITolvarUser? user = null) => Of(user).Submit(isRaised: true);

    /// <summary>Sends the player's name.</summary>
    public static Task SubmitWithoutIncreaseScore(ITolvarUser? user = null) => Of(user).Submit(isRaised: false);

    /// <summary>
    /// Tells the service that the player has seen the end of the race. The rewards come when the service has confirmed that, now or with a
    /// later request.
    /// </summary>
    public static Task<bool> Confirm(IReadOnlyDictionary<string, int> prize, ITolvarUser? user = null) => Of(user).Confirm(prize);

    /// <summary>Asks the service what the player has won. The player only gets it after <see cref="Confirm"/>.</summary>
    public static Task<ReceiveRewardResult?> ReceiveReward(ITolvarUser? user = null) => Of(user).ReceiveReward();

    /// <summary>
    /// Forgets the player's race. If its end has been seen, the service has to confirm that first, and the player gets the rewards.
    /// </summary>
    public static Task RemoveCache(ITolvarUser? user = null) => Of(user).RemoveCache();
}
