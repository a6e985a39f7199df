namespace Zephra;

/// <summary>A player or a team on a board. Scores are the level and the cup's round, or the team's points and members.</summary>
public sealed record LeaderboardRow(string Id, string Name, string? TeamId, string? TeamName, int Badge, int Score,
    int Second, bool IsMine);
