using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>The race's service, and the player's race there.</summary>
public static class TolvarHelper
{
    static readonly PerPlayer<TolvarHelperImpl> client = new(static () => new());

    /// <summary>The player has joined a race, and isn't through with it.</summary>
    public static bool IsRacing => client.Value.IsRacing;

    /// <summary>The season, while there is one; null where nobody answers.</summary>
    public static Task<RankingDocument?> GetTargetRanking() => client.Value.GetTargetRanking();

    /// <summary>Null where it isn't known.</summary>
    public static Task<LeaderboardData?> GetLeaderboardData(bool forceUpdate = false) => client.Value.GetLeaderboardData(forceUpdate);

    public static Task<JoinResultType> Join() => client.Value.Join();

    /// <summary>The player has cleared so many levels more. What the service doesn't hear now it hears later.</summary>
    public static Task Submit(int delta) => client.Value.Submit(delta);

    /// <summary>
    /// The player has seen how his race has ended. His prize is his when the service has heard that, now or with whatever is asked next.
    /// </summary>
    public static Task<bool> Confirm(IReadOnlyDictionary<string, int> prize) => client.Value.Confirm(prize);

    // ---- What travels ----

    internal abstract record TolvarCall<T>(string Path) : JsonCall<T>("tolvar", Path);

    internal sealed record UpdateDeviceId(string deviceId) : TolvarCall<object>("/UpdateDeviceId");

    internal sealed record GetRankingDocuments(string deviceId) : TolvarCall<Documents>("/GetRankingDocuments");

    internal sealed record GetRankings() : TolvarCall<Documents>("/GetRankings");

    internal sealed record Register(string deviceId, string rankingId, string tier, string name) : TolvarCall<Race>("/Register")
    {
        /// <summary>The service forgets the last race with this call, so all is saved before.</summary>
        internal override bool SavesFirst => true;
    }

    internal sealed record GetMyGroup(string deviceId, string rankingId) : TolvarCall<Race>("/GetMyGroup");

    internal sealed record SubmitScore(string deviceId, string rankingId, string name, int score) : TolvarCall<Race>("/Submit");

    internal sealed record ReceiveReward(string deviceId, string rankingId) : TolvarCall<Prize>("/ReceiveReward");

    internal sealed record ConfirmEnd(string deviceId, string rankingId) : TolvarCall<object>("/Confirm")
    {
        internal override bool SavesFirst => true;
    }

    internal sealed record Documents(RankingDocument?[]? rankings, GroupDocument?[]? groups);

    internal sealed record GroupDocument(string? _id, string? rankingId, int tier = 1);

    internal sealed record Racer(string? userId, int score, JObject? metaData);

    internal sealed record Prize(Dictionary<string, int>? reward, string? result = null, string? reason = null);

    /// <summary>The racers by their names, the first one in front. Each kind of answer has another word for them.</summary>
    internal sealed record Race(GroupDocument? group, bool isOver, Dictionary<string, Racer?>? rankingGroup,
        Dictionary<string, Racer?>? ranking, Dictionary<string, Racer?>? rankings, string? result = null, string? reason = null)
    {
        public Dictionary<string, Racer?>? Racers => rankingGroup ?? ranking ?? rankings;
    }
}
