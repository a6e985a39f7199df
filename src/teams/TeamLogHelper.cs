namespace QarthPlatform.Trovan.TeamLog;

public enum TeamLogAction { Join, Leave, Decline, Kick, Promote, Edit, Create, Chat, Ask_Lives, Help, Team_reward }

/// <summary>Logs what players do in teams.</summary>
static class TeamLogHelper
{
    public static void SendTeamLog(TeamLogAction action, Team team, string actionFrom = "") => AnalyticsHelper.LogEvent("User_Teamevent",
        ANALYTICS_TYPE.FIREBASE, $"{action}", team.Name, team.UId, Describe(team, "Open"), Profile.LastStageName, actionFrom);

    /// <summary>
    /// Returns the number of members, the sum of their levels (the first level is 0), the required level, and the team's type. Logs differ
    /// in their word for an open team.
    /// </summary>
    public static string Describe(Team team, string openWord) =>
        $"{team.CurrentMemberCount}/{team.Members.Values.Sum(member => member.Level)}/{team.MinLevel}/"
        + (team.IsClosed ? "Closed" : openWord);
}
