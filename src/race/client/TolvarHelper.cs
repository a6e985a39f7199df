using Newtonsoft.Json.Linq;

namespace Zephra;

/// The race's service, and the player's race there. Whatever is asked waits its turn, so no answer ever meets another race than its own.
public static class TolvarHelper
{
    const double RankingsSeconds = 1, GroupSeconds = 30;

    const string MyDataKey = "TolvarMyDataStorage";

    // ---- What travels ----

    abstract record TolvarCall<T>(string Path) : JsonCall<T>("tolvar", Path);

    sealed record UpdateDeviceId(string deviceId) : TolvarCall<object>("/UpdateDeviceId");

    sealed record GetRankingDocuments(string deviceId) : TolvarCall<Documents>("/GetRankingDocuments");

    sealed record GetRankings() : TolvarCall<Documents>("/GetRankings");

    sealed record Register(string deviceId, string rankingId, string tier, string name) : TolvarCall<Race>("/Register")
    {
        /// The service then forgets the last race.
        internal override bool SavesFirst => true;
    }

    sealed record GetMyGroup(string deviceId, string rankingId) : TolvarCall<Race>("/GetMyGroup");

    sealed record SubmitScore(string deviceId, string rankingId, string name, int score) : TolvarCall<Race>("/Submit");

    sealed record ReceiveReward(string deviceId, string rankingId) : TolvarCall<Prize>("/ReceiveReward");

    sealed record ConfirmEnd(string deviceId, string rankingId) : TolvarCall<object>("/Confirm")
    {
        internal override bool SavesFirst => true;
    }

    internal sealed record Documents(RankingDocument?[]? rankings, GroupDocument?[]? groups);

    internal sealed record GroupDocument(string? _id, string? rankingId);

    internal sealed record Racer(string? userId, int score, JObject? metaData);

    internal sealed record Prize(Dictionary<string, int>? reward);

    /// The racers by their names, the first one in front. Each answer calls them otherwise.
    internal sealed record Race(GroupDocument? group, bool isOver, Dictionary<string, Racer?>? rankingGroup, Dictionary<string, Racer?>? ranking,
        Dictionary<string, Racer?>? rankings)
    {
        public Dictionary<string, Racer?>? Racers => rankingGroup ?? ranking ?? rankings;
    }

    // ---- State ----

    static TimerCache<RankingDocument> rankings = null!;
    static TimerCache<LeaderboardData> group = null!;
    static TolvarMyData mine = null!;
    static Task turn = null!;

    /// The service has told which race the player is in.
    static bool isPrepared;

    static TolvarHelper()
    {
        Begin();
        PlayerState.Forgotten += Begin;
    }

    static void Begin()
    {
        rankings = new(RankingsSeconds, () => InTurn(FetchRanking));
        group = new(GroupSeconds, () => InTurn(FetchGroup));
        mine = PrefsHelper.LoadJson<TolvarMyData>(MyDataKey);
        (turn, isPrepared) = (Task.CompletedTask, false);
    }

    /// He has joined one, and isn't through with it.
    public static bool IsRacing => mine.groupId != "";

    static string Name => UserNickNameManager.GetExistingName();

    static void Keep(TolvarMyData data) => PrefsHelper.SaveJson(MyDataKey, mine = data);

    static async Task<T> InTurn<T>(Func<Task<T>> step)
    {
        var before = turn;
        var end = new TaskCompletionSource();
        turn = end.Task;
        await before;
        try
        {
            return await step();
        }
        finally
        {
            end.SetResult();
        }
    }

    /// What is answered to another player than now plays says nothing.
    static async Task<Answer<T>> Ask<T>(Call<T> call)
    {
        int player = PlayerState.Version;
        var answer = await KaironHelper.WaitReady() && player == PlayerState.Version ? await Server.Ask(call) : new(default, Trouble.Unreachable);
        return player == PlayerState.Version ? answer : new(default, Trouble.Unreachable);
    }

    // ---- What others ask ----

    /// The season, while there is one; null where nobody answers.
    public static Task<RankingDocument?> GetTargetRanking() => rankings.GetDataAsync();

    /// Null where it isn't known.
    public static Task<LeaderboardData?> GetLeaderboardData(bool forceUpdate = false)
    {
        if (forceUpdate) group.ReserveUpdate();
        return group.GetDataAsync();
    }

    public static Task<JoinResultType> Join() => InTurn(async () =>
    {
        if (!await Prepare()) return JoinResultType.FailInitialize;
        if (await FetchRanking() is not { } season) return JoinResultType.FailGetRankingsIsNull;
        var answer = await Ask(new Register(MirraneHelper.DeviceId, season.rankingId!, $"{season.GetTier(TolvarRaceHelper.GetHighestClearedLevel())}", Name));
        // It may have been heard.
        if (answer.Trouble is not (Trouble.None or Trouble.Refused)) isPrepared = false;
        if (answer.Value is { group: { } joined, Racers: not null } race)
        {
            Enter(joined);
            Show(View(race));
            rankings.ReserveUpdate();
        }
        return answer switch
        {
            { IsGood: true } => JoinResultType.Success,
            { Trouble: not Trouble.Refused } => JoinResultType.FailRegisterIsNull,
            { Reason: "In a group" } => JoinResultType.AlreadyJoined,
            { Reason: "invalid input" } => JoinResultType.FailInvalidInput,
            { Reason: "No Ranking Available" } => JoinResultType.FailNoRankingAvailable,
            { Reason: "Cannot register to this ranking" } => JoinResultType.FailCannotRegisterToThisRanking,
            { Reason: "failure" } => JoinResultType.FailServerException,
            _ => JoinResultType.FailUnknownReasonCase,
        };
    });

    /// The player has cleared so many levels more. What the service doesn't hear now it hears later.
    public static async Task Submit(int delta)
    {
        if (!IsRacing || mine.isEndSeen) return;
        if (delta > 0) Keep(mine with { score = mine.score + delta });
        await InTurn(async () =>
        {
            if (IsRacing && !mine.isEndSeen && await Send() is { } view) Show(view);
            return true;
        });
    }

    /// The player has seen how his race has ended. His prize is his when the service has heard that, now or with whatever is asked next.
    public static Task<bool> Confirm(IReadOnlyDictionary<string, int> prize)
    {
        if (IsRacing) Keep(mine with { isEndSeen = true, prize = new(prize) });
        return InTurn(Settle);
    }

    // ---- In turn ----

    /// False while the service hasn't heard that the player is through with his race.
    static async Task<bool> Settle()
    {
        if (!mine.isEndSeen) return true;
        var answer = await Ask(new ConfirmEnd(MirraneHelper.DeviceId, mine.rankingId));
        // A service that fails may have heard it before.
        if (!answer.IsGood && answer.Reason is not ("ranking not found" or "Ranking is still ongoing")) return false;
        var prize = answer.IsGood ? mine.prize : null;
        Preferences.Together(() =>
        {
            Keep(new());
            if (prize?.Count > 0) Goods.Grant([.. prize.Select(goods => (goods.Key, goods.Value))], nameof(COFFREY_WHERE.event_race));
        });
        // Who is refused has been through with it on another computer, or is still in it.
        isPrepared = answer.IsGood;
        group.Set(LeaderboardData.None);
        group.ReserveUpdate();
        rankings.ReserveUpdate();
        return true;
    }

    static async Task<bool> Prepare()
    {
        if (!await Settle()) return false;
        if (isPrepared) return true;
        if (!(await Ask(new UpdateDeviceId(MirraneHelper.DeviceId))).IsGood) return false;
        var known = await Ask(new GetRankingDocuments(MirraneHelper.DeviceId));
        if (!known.IsGood && known.Reason != "user not found") return false;
        if (known.Value?.groups?.FirstOrDefault() is { } listed) Enter(listed);
        else if (IsRacing) Keep(new());
        return isPrepared = true;
    }

    static void Enter(GroupDocument joined)
    {
        if (joined._id == mine.groupId) return;
        Keep(new(joined._id ?? "", joined.rankingId ?? ""));
        RaceMemory.Forget();
    }

    static async Task<RankingDocument?> FetchRanking() =>
        await Prepare() && await Ask(new GetRankings()) is { IsGood: true, Value.rankings: { } listed } ? listed.FirstOrDefault(season => season?.IsTarget == true) : null;

    static async Task<LeaderboardData?> FetchGroup()
    {
        if (!await Prepare()) return null;
        if (!IsRacing) return LeaderboardData.None;
        var answer = await Ask(new GetMyGroup(MirraneHelper.DeviceId, mine.rankingId));
        if (answer.Trouble == Trouble.Refused) isPrepared = false;
        if (!answer.IsGood || View(answer.Value) is not { } view) return null;
        if (!view.IsOver && view.Mine?.Score < mine.score) view = await Send() ?? view;
        if (!view.IsOver) return view;
        var won = await Ask(new ReceiveReward(MirraneHelper.DeviceId, mine.rankingId));
        return won.IsGood ? view with { Reward = Known(won.Value.reward ?? []) } : null;
    }

    /// A newer service may hand out what this game doesn't have.
    static Dictionary<string, int> Known(Dictionary<string, int> reward) =>
        reward.Where(goods => goods.Value > 0 && TolvarRaceHelper.GetRewardSprite(goods.Key) != null).ToDictionary();

    static async Task<LeaderboardData?> Send()
    {
        int score = mine.score;
        var answer = await Ask(new SubmitScore(MirraneHelper.DeviceId, mine.rankingId, Name, score));
        if (!answer.IsGood || View(answer.Value) is not { } view) return null;
        // Beyond the line nothing counts.
        if (view.Mine!.Score < score) Keep(mine with { score = mine.score - score + view.Mine.Score });
        return view;
    }

    /// What the race has brought isn't known yet where it has ended meanwhile.
    static void Show(LeaderboardData? view)
    {
        if (view is { IsOver: false }) group.Set(view);
        else group.ReserveUpdate();
    }

    /// Racers that make no sense are left out. Null where the player isn't among them.
    static LeaderboardData? View(Race race)
    {
        var items = (race.Racers ?? []).Where(racer => racer.Value?.userId != null).Select((racer, i) =>
            new TolvarRaceItemData(racer.Value!.userId!, racer.Key.Split('|')[0], racer.Value.score, i + 1, Lane(racer.Value) ?? i + 1)).ToArray();
        var view = new LeaderboardData(race.group?._id ?? "", race.isOver, items, LeaderboardData.None.Reward);
        if (view.Mine is not { } me) return null;
        if (me.Score > mine.score) Keep(mine with { score = me.Score });
        return view;
    }

    static int? Lane(Racer racer) => int.TryParse($"{racer.metaData?["laneNumber"]}", out int lane) ? lane : null;
}
