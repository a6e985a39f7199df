using QarthPlatform.Tolvar;

namespace Zephra;

/// <summary>One of the racers. Ranks and lanes count from 1. Another kind of race may know more of them.</summary>
public record TolvarRaceItemData(string UserId, string Name, int Score, int Rank, int LaneNumber)
{
    public bool IsMe => UserId == KaironHelper.UserId;

    public TeamInfo? Team { get; init; }

    public bool HasTeam => !string.IsNullOrEmpty(TeamId);
    public string? TeamId => Team?.teamId;
    public string? TeamName => Team?.teamName;
    public int TeamBadgeIndex => Math.Max(0, Team?.teamBadge ?? 0);
}
