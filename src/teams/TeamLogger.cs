using QarthPlatform.Trovan;
using QarthPlatform.Trovan.TeamLog;

namespace Zephra;

/// <summary>Logs what the player does on the team screens. The first entry about a team describes it in full.</summary>
static class TeamLogger
{
    static readonly Kept<string> described = new("teamName", "");

    public static void Send(TeamLogAction action, string reason = "")
    {
        var (me, team) = (TeamDBController.Instance.MyData, TeamDBController.Instance.TeamData);
        string description = "";
        if (described.Value != team.Name)
        {
            described.Value = team.Name;
            description = TeamLogHelper.Describe(team, "Opened");
        }
        AnalyticsHelper.LogEvent("Teamevent", $"{action}", team.Name, description, CoffreyStage.StageName, reason,
            UserText(me.UId, me.Name));
    }

    /// <summary>Logs an action that concerns another player.</summary>
    public static void Send(TeamLogAction action, string userId, string userName) => Send(action, UserText(userId, userName));

    static string UserText(string id, string name) => $"{id} | {name}";
}
