namespace Zephra;

/// <summary>
/// A player or a team on a leaderboard. The scores are a player's level and golden cup round, or a team's points and number of members.
/// </summary>
public sealed record LeaderboardRow(string Id, string Name, string? TeamId, string? TeamName, int Badge, int Score,
    int Second, bool IsMine);
