namespace Zephra;

/// <summary>The rewards on an event's fifth, tenth and fifteenth level.</summary>
public static partial class EventManager
{
    public const int LevelsToReward = 5;

    static readonly Kept<bool> isFetched = new("EVENT_PRIZE_") { Of = GetLastEventYear };

    internal static readonly Pursuit Prizes = new([isFetched.Key]);

    public static readonly IReadOnlyList<RewardInfo[]> RewardInfosList =
    [
        [new("coin", 100), new("hammer", 1), new("doubleball", 1)],
        [new("coin", 150), new("laser", 1), new("thunder", 1)],
        [new("hammer", 1), new("doubleball", 1), new("laser", 1), new("thunder", 1)],
    ];

    /// <summary>
    /// Returns the ball that the player gets with the event's last reward. Null for the other rewards, if the player already has the ball,
    /// and if the event has none.
    /// </summary>
    public static StarQuestInfo? GetBall(EventInfo info, int rewardIndex) => rewardIndex != RewardInfosList.Count - 1 ? null
        : Root.Data.starQuest.quests.Find(ball => !ball.record.isGet
            && ball.eventReward.Equals($"{info.Type}", StringComparison.OrdinalIgnoreCase));

    public static bool HasGotReward(EVENT_TYPE type, int rewardIndex) => isFetched[$"{type}_{rewardIndex}"].Value;

    public static void SaveRewardRecord(EVENT_TYPE type, int rewardIndex, bool getReward) =>
        isFetched[$"{type}_{rewardIndex}"].Value = getReward;

    /// <summary>The rewards that the player has won but not fetched: the player may have left before.</summary>
    public static IEnumerable<(EventInfo Event, int RewardIndex)> WaitingRewards =>
        from info in EventInfos
        from rewardIndex in Enumerable.Range(0, RewardInfosList.Count)
        where IsWaiting(info, rewardIndex)
        select (info, rewardIndex);

    static bool IsWaiting(EventInfo info, int rewardIndex) =>
        IsClearButNotReceivedRewardLevel(info.Type, GetLevelIndex(rewardIndex), rewardIndex);

    static int GetLevelIndex(int rewardIndex) => (rewardIndex + 1) * LevelsToReward - 1;

    public static bool IsClearButNotReceivedRewardLevel(EVENT_TYPE type, int levelIndex, int rewardIndex) =>
        GetEventLevels(type)!.levelRecords[levelIndex].record.isClear && !HasGotReward(type, rewardIndex);

    /// <summary>
    /// Returns the indices of the levels whose rewards the player hasn't fetched yet, in the event seen last. Null if the player has seen
    /// none, or has been told of its end.
    /// </summary>
    public static IReadOnlyList<int>? GetNotReceivedLevelIndex() => LastEvent is not { } last ? null
        : [.. WaitingRewards.Where(reward => reward.Event == last).Select(reward => GetLevelIndex(reward.RewardIndex))];

    public static EVENT_TYPE GetNotReceivedRewardEventType() =>
        GetNotReceivedLevelIndex() is { Count: > 0 } ? GetLastEventType() : EVENT_TYPE.NONE;

    public static bool CanShowRewardPopup() => GetNotReceivedRewardEventType() != EVENT_TYPE.NONE;

    /// <summary>
    /// Gives the player a reward. Returns false if they haven't won it, or have already got it. The caller has to let its rubies fly to
    /// their counter.
    /// </summary>
    public static bool GetReward(EventInfo info, int rewardIndex)
    {
        if (!IsWaiting(info, rewardIndex)) return false;
        Preferences.Together(() =>
        {
            SaveRewardRecord(info.Type, rewardIndex, true);
            Goods.Grant([.. RewardInfosList[rewardIndex]], nameof(COFFREY_WHERE.event_clear), willFly: true);
            if (GetBall(info, rewardIndex) is { } ball) BallSkins.Give(ball);
        });
        return true;
    }
}
