namespace Zephra;

public enum LeaderBoardState { NotJoined, Progressing, Finished }

/// <summary>The standings of the player's race, the leader first. The rewards are empty until the race is over.</summary>
public sealed record LeaderboardData(string GroupId, bool IsOver, IReadOnlyList<TolvarRaceItemData> Items,
    IReadOnlyDictionary<string, int> Reward)
{
    /// <summary>Stands for no race.</summary>
    public static readonly LeaderboardData None = new("", false, [], new Dictionary<string, int>());

    /// <summary>The player's tier when they joined. The player may be in a higher one now.</summary>
    public int Tier { get; init; } = 1;

    public DateTime GroupCreatedAt { get; init; }

    /// <summary>The end of the race, by the time of <see cref="ClientTime"/>.</summary>
    public DateTime LocalEndTime { get; init; }

    public LeaderBoardState State =>
        Items.Count == 0 ? LeaderBoardState.NotJoined : IsOver ? LeaderBoardState.Finished : LeaderBoardState.Progressing;

    /// <summary>The racers in the order of the lanes on the screen. The player's own lane is the first.</summary>
    public IEnumerable<TolvarRaceItemData> Lanes => Items.OrderBy(item => !item.IsMe).ThenBy(item => item.LaneNumber);

    public TolvarRaceItemData? Mine => Items.FirstOrDefault(item => item.IsMe);
}
