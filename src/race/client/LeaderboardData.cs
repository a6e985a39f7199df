namespace Zephra;

public enum LeaderBoardState { NotJoined, Progressing, Finished }

/// <summary>How the player's race stands: the first one leads. What he has won is there as soon as it's over.</summary>
public sealed record LeaderboardData(string GroupId, bool IsOver, IReadOnlyList<TolvarRaceItemData> Items,
    IReadOnlyDictionary<string, int> Reward)
{
    /// <summary>The player isn't in any.</summary>
    public static readonly LeaderboardData None = new("", false, [], new Dictionary<string, int>());

    /// <summary>The player's when he joined. The race itself may have led him further.</summary>
    public int Tier { get; init; } = 1;

    public DateTime GroupCreatedAt { get; init; }

    /// <summary>By this computer's clock.</summary>
    public DateTime LocalEndTime { get; init; }

    public LeaderBoardState State =>
        Items.Count == 0 ? LeaderBoardState.NotJoined : IsOver ? LeaderBoardState.Finished : LeaderBoardState.Progressing;

    /// <summary>Side by side, as the player sees them: he's on the left.</summary>
    public IEnumerable<TolvarRaceItemData> Lanes => Items.OrderBy(item => !item.IsMe).ThenBy(item => item.LaneNumber);

    /// <summary>The player has cleared more than the service knows. Racers who had as many before him stay in front of him.</summary>
    public LeaderboardData WithMyScore(int score)
    {
        if (Mine is not { } me || me.Score >= score) return this;
        var items = Items.Select(item => item.IsMe ? item with { Score = score } : item)
            .OrderByDescending(item => item.Score).ThenBy(item => item.IsMe);
        return this with { Items = [.. items.Select((item, i) => item with { Rank = i + 1 })] };
    }

    public TolvarRaceItemData? Mine => Items.FirstOrDefault(item => item.IsMe);
}
