using static Zephra.TolvarHelper;

namespace Zephra;

/// <summary>
/// The player's race of one kind. Requests about it are sent one after the other, so that an answer never belongs to another race than the
/// current one.
/// </summary>
sealed class TolvarHelperImpl
{
    const double SeasonSeconds = 1, GroupSeconds = 30;

    static readonly ReceivedGifts received = new("race");

    readonly ITolvarUser user;
    readonly Kept<TolvarMyData> kept;
    readonly int player = PlayerState.Version;
    readonly TimerCache<RankingDocument> currentSeason;
    readonly TimerCache<LeaderboardData> group;
    TolvarMyData mine;
    Task turn = Task.CompletedTask;

    /// <summary>Whether the service has said which race the player is in.</summary>
    bool isPrepared;

    public TolvarHelperImpl(ITolvarUser user)
    {
        this.user = user;
        kept = new(user.SaveKey, new());
        mine = kept.Value;
        currentSeason = new(SeasonSeconds, FetchRanking);
        group = new(GroupSeconds, () => InTurn(FetchGroup));
    }

    public bool IsRacing => mine.groupId != "";

    void Keep(TolvarMyData data) => kept.Value = mine = data;

    async Task<T> InTurn<T>(Func<Task<T>> step)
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

    async Task<Answer<T>> Ask<T>(Call<T> call) =>
        await KaironHelper.WaitReady() && player == PlayerState.Version ? await Server.Ask(call) : new(default, Trouble.Unreachable);

    // ---- Calls from other classes ----

    public TolvarMyData? GetMyData() => IsRacing ? mine : null;

    public Task<TolvarMyData?> GetMyDataAsync() => InTurn(async () =>
    {
        await Prepare();
        return GetMyData();
    });

    public Task<RankingDocument?> GetTargetRanking() => currentSeason.GetDataAsync();

    public Task<LeaderboardData?> GetLeaderboardData(bool forceUpdate = false)
    {
        if (forceUpdate && group.IsReady) group.ReserveUpdate(); // an answer that is under way is new enough
        return group.GetDataAsync();
    }

    public Task<JoinResultType> Join()
    {
        var seasons = FetchRankings(); // asked before its turn: on a slow line, the player waits long enough
        return InTurn(() => Join(seasons));
    }

    async Task<JoinResultType> Join(Task<RankingDocument?[]?> seasons)
    {
        if (!await Prepare()) return JoinResultType.FailInitialize;
        if (await seasons is not { } listed) return JoinResultType.FailGetRankingsIsNull;
        if (Select(listed) is not { } season) return JoinResultType.FailCouldNotFindTargetRanking;
        var answer = await Ask(new Register(DeviceId, season.rankingId!, $"{user.GetTier(season)}", user.Name));
        // The service may have handled the request even if there was no answer, so the player's race is loaded again.
        if (answer.Trouble is not (Trouble.None or Trouble.Refused)) isPrepared = false;
        if (answer.Value is { group: { } joined, Racers: not null } race)
        {
            Enter(joined);
            Cache(View(race));
            currentSeason.ReserveUpdate();
        }
        return ResultOf(answer);
    }

    public async Task Submit(bool isRaised)
    {
        if (!IsRacing || mine.isEndSeen) return;
        if (isRaised && mine.score - mine.lastSubmittedScore < user.AllowedLocalServerScoreDiffWithBackup)
            Keep(mine with { score = mine.score + user.SubmitScoreDelta });
        await InTurn(async () =>
        {
            if (!IsRacing || mine.isEndSeen) return false;
            Cache(await Send());
            return true;
        });
    }

    public Task<bool> Confirm(IReadOnlyDictionary<string, int> prize)
    {
        if (IsRacing) Keep(mine with { isEndSeen = true, prize = new(prize) });
        return InTurn(SendEnd);
    }

    public Task<ReceiveRewardResult?> ReceiveReward() => InTurn(async () => await Prepare() && IsRacing ? await AskForPrize() : null);

    public Task RemoveCache() => InTurn(async () =>
    {
        if (!await SendEnd()) return false;
        Keep(new());
        BeginAnew(isPrepared: false);
        return true;
    });

    // ---- Requests, one after the other ----

    /// <summary>
    /// Tells the service that the player has seen the end of the race, and then grants the rewards. Returns false if the service hasn't
    /// confirmed that yet.
    /// </summary>
    async Task<bool> SendEnd()
    {
        if (!mine.isEndSeen) return true;
        if (!await MirraneHelper.MayTakeReward()) return false;
        var answer = await Ask(new ConfirmEnd(DeviceId, mine.rankingId));
        // The service may have handled an earlier request to which there was no answer.
        if (!answer.IsGood && answer.Reason is not ("ranking not found" or "Ranking is still ongoing")) return false;
        var (race, prize) = (mine.groupId, mine.prize ?? []);
        Preferences.Together(() =>
        {
            Keep(new());
            if (answer.IsGood)
                received.Receive(race, () => TolvarRaceHelper.GainRewardItem(prize));
        });
        // After a refusal, the player's race is loaded again: its end has been confirmed on another computer, or it isn't over yet.
        BeginAnew(isPrepared: answer.IsGood);
        return true;
    }

    void BeginAnew(bool isPrepared)
    {
        this.isPrepared = isPrepared;
        group.Set(LeaderboardData.None);
        group.ReserveUpdate();
        currentSeason.ReserveUpdate();
    }

    /// <summary>Finds out which race the player is in. Returns false if the service doesn't say.</summary>
    async Task<bool> Prepare()
    {
        if (!await SendEnd()) return false;
        if (isPrepared) return true;
        if (!(await Ask(new UpdateDeviceId(DeviceId))).IsGood) return false;
        var known = await Ask(new GetRankingDocuments(DeviceId));
        if (!known.IsGood && known.Reason != "user not found") return false;
        if (known.Value?.groups?.FirstOrDefault(IsOfThisKind) is { } listed) Enter(listed);
        else if (IsRacing) Keep(new());
        return isPrepared = true;
    }

    void Enter(GroupDocument joined)
    {
        if (joined._id == mine.groupId) return;
        Keep(new(joined._id ?? "", joined.rankingId ?? ""));
        user.OnEnter();
    }

    /// <summary>
    /// Whether a race belongs to this kind. The id of its season tells that, even if the service no longer lists the season.
    /// </summary>
    bool IsOfThisKind(GroupDocument? group) => group?.rankingId?.StartsWith($"{user.Key}-") == true;

    RankingDocument? Select(RankingDocument?[] listed) => user.SelectRanking(listed.OfType<RankingDocument>());

    async Task<RankingDocument?[]?> FetchRankings() =>
        await Ask(new GetRankings()) is { IsGood: true, Value.rankings: { } listed } ? listed : null;

    /// <summary>Loads the season. Requests about the race needn't wait for it: on a slow line, they take long enough.</summary>
    async Task<RankingDocument?> FetchRanking() => await InTurn(Prepare) && await FetchRankings() is { } listed ? Select(listed) : null;

    async Task<LeaderboardData?> FetchGroup()
    {
        if (!await Prepare()) return null;
        if (!IsRacing) return LeaderboardData.None;
        var answer = await Ask(new GetMyGroup(DeviceId, mine.rankingId));
        if (answer.Trouble == Trouble.Refused) isPrepared = false;
        if (!answer.IsGood || View(answer.Value) is not { } view) return null;
        if (!view.IsOver && view.Mine?.Score < mine.score) view = await Send() ?? view;
        if (!view.IsOver) return view;
        if (received.Has(mine.groupId))
        {
            // The player has the rewards already, but the service doesn't know that the end has been seen.
            Keep(mine with { isEndSeen = true });
            return await SendEnd() ? LeaderboardData.None : null;
        }
        var won = await AskForPrize();
        return won?.result switch
        {
            ReceiveRewardResultType.Success => view with { Reward = won.rewardInfo },
            // The rewards aren't known yet.
            null or ReceiveRewardResultType.FailStillOngoing or ReceiveRewardResultType.FailServerException => null,
            // The player gets nothing, and asking again won't change that: the race ends without a reward.
            _ => view,
        };
    }

    async Task<ReceiveRewardResult?> AskForPrize()
    {
        var answer = await Ask(new AskForReward(DeviceId, mine.rankingId));
        return ResultOf(answer) is { } result ? new(result, Known(answer.Value?.reward ?? [])) : null;
    }

    /// <summary>Returns a reward without items that this version of the game doesn't know.</summary>
    static Dictionary<string, int> Known(Dictionary<string, int> reward) =>
        reward.Where(goods => goods.Value > 0 && TolvarRaceHelper.GetRewardSprite(goods.Key) != null).ToDictionary();

    async Task<LeaderboardData?> Send()
    {
        int score = mine.score;
        var answer = await Ask(new SubmitScore(DeviceId, mine.rankingId, mine.groupId, user.Name, score));
        if (answer.Trouble == Trouble.Refused) isPrepared = false; // the player may have joined another race at another computer
        if (!answer.IsGood || View(answer.Value) is not { } view) return null;
        // Levels beyond the finish don't count, but those that were cleared while the game waited for the answer stay.
        if (view.Mine!.Score < score) Keep(mine with { score = mine.score - score + view.Mine.Score });
        return view;
    }

    /// <summary>
    /// Keeps the standings for the next screens. They are loaded again when needed if there's no answer, or if the race has ended: they
    /// don't contain the rewards yet.
    /// </summary>
    void Cache(LeaderboardData? view)
    {
        if (view is { IsOver: false }) group.Set(view);
        else group.ReserveUpdate();
    }

    /// <summary>
    /// Reads the standings from an answer, and takes over the player's score if it's higher there. Leaves out invalid racers. Returns null
    /// if the player isn't among the racers.
    /// </summary>
    LeaderboardData? View(Race race)
    {
        // The key is the racer's name and lane, such as "Ann|1".
        var items = (race.Racers ?? []).Where(racer => racer.Value?.userId != null).Select((racer, i) =>
            user.CreateTolvarItemData(racer.Key.Split('|')[0], racer.Value!, i + 1)).ToArray();
        var view = new LeaderboardData(race.group?._id ?? "", race.isOver, items, LeaderboardData.None.Reward)
        {
            Tier = race.group?.tier ?? 1, GroupCreatedAt = race.group?.createdAt ?? default,
            LocalEndTime = ClientTime.GetClientTime().AddSeconds(race.remainingTime),
        };
        if (view.Mine is not { } me) return null;
        var told = mine with { score = Math.Max(me.Score, mine.score), lastSubmittedScore = me.Score };
        if (told != mine) Keep(told);
        return view;
    }

    // ---- Results ----

    internal static JoinResultType ResultOf(Answer<Race> answer) => answer switch
    {
        { IsGood: true } => JoinResultType.Success,
        { Trouble: not Trouble.Refused } => JoinResultType.FailRegisterIsNull,
        { Value.result: "In a group" } => JoinResultType.AlreadyJoined,
        { Value.result: not "failure" } => JoinResultType.FailUnknownResultCase,
        { Value.reason: "invalid input" } => JoinResultType.FailInvalidInput,
        { Value.reason: "No Ranking Available" } => JoinResultType.FailNoRankingAvailable,
        { Value.reason: "Cannot register to this ranking" } => JoinResultType.FailCannotRegisterToThisRanking,
        { Value.reason: "" } => JoinResultType.FailServerException,
        _ => JoinResultType.FailUnknownReasonCase,
    };

    /// <summary>Returns the result of asking for the rewards, or null if there was no answer.</summary>
    internal static ReceiveRewardResultType? ResultOf(Answer<Prize> answer) => answer switch
    {
        { IsGood: true, Value.reason: "not ranked" } => ReceiveRewardResultType.SuccessButNotRanked,
        { IsGood: true } => ReceiveRewardResultType.Success,
        { Trouble: not Trouble.Refused } => null,
        { Value.result: not "failure" } => ReceiveRewardResultType.FailUnknownResultCase,
        { Value.reason: "invalid input" } => ReceiveRewardResultType.FailInvalidInput,
        { Value.reason: "ranking not found" } => ReceiveRewardResultType.FailRankingNotFound,
        { Value.reason: "Ranking is still ongoing" } => ReceiveRewardResultType.FailStillOngoing,
        { Value.reason: "rewards have been claimed by the user" } => ReceiveRewardResultType.FailAlreadyClaimed,
        { Value.reason: "" } => ReceiveRewardResultType.FailServerException,
        _ => ReceiveRewardResultType.FailUnknowReasonCase,
    };
}
