using QarthPlatform.Trovan;

namespace Zephra;

/// <summary>Counts what is new in the player's team, for the red dot on the lobby's tab bar.</summary>
static class TeamNews
{
    public const string All = "team";

    const string JoinRequest = "team/join_req/", HeartRequest = "team/send_heart/", MayAskForHearts = "team/req_heart";

    public static readonly BadgeType Type = new(1, "Team");

    static readonly PerPlayer<HashSet<string>> seen = new(() => []);

    static TeamDBController Controller => TeamDBController.Instance;

    /// <summary>
    /// Updates the red dot. Requests to join count until they're answered, all other news until the player has seen them.
    /// </summary>
    public static void Update(bool isSeen)
    {
        BadgeManager.Instance.RemoveBadge(Type, All);
        var news = Find().ToList();
        if (isSeen) seen.Value.UnionWith(news.Where(path => !path.StartsWith(JoinRequest)));
        seen.Value.IntersectWith(news);
        foreach (string path in news.Except(seen.Value)) BadgeManager.Instance.AddBadge(Type, path);
        BadgeManager.Instance.UpdateAllBadges();
    }

    static IEnumerable<string> Find()
    {
        string me = Controller.MyData.UId;
        bool hasHearts = Controller.HasTeam && Controller.GetTrovan.EnableHeartSystem;
        foreach (var message in Controller.Chats)
            if (message.Type == ChatType.JoinRequest && Controller.MyRank >= MemberRank.CoLeader) yield return JoinRequest + message.UId;
            else if (message.Type == ChatType.HeartRequest && hasHearts && message.SenderId != me
                && !message.HeartSenderIdList.Contains(me))
                yield return HeartRequest + message.UId;
        if (hasHearts && !TimerManager.IsRunning(TimerType.TeamRequestHeartCooltime)) yield return MayAskForHearts;
    }
}
