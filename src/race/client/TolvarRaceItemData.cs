using QarthPlatform.Tolvar;

namespace Zephra;

/// <summary>A racer. Ranks and lanes count from 1. Other kinds of races may derive from this record.</summary>
public record TolvarRaceItemData(string UserId, string Name, int Score, int Rank, int LaneNumber)
{
    public bool IsMe => UserId == KaironHelper.UserId;

    public TeamInfo? Team { get; init; }

    public bool HasTeam => !string.IsNullOrEmpty(TeamId);
    public string? TeamId => Team?.teamId;
    public string? TeamName => Team?.teamName;
    public int TeamBadgeIndex => Math.Max(0, Team?.teamBadge ?? 0);
}
