using QarthPlatform.Trovan;
using static QarthPlatform.Trovan.Database.TeamCalls;

namespace Zephra.Game.Tests;

/// <summary>The team's service carries out each request at once, but its answers take some seconds.</summary>
public sealed class SlowLineTests
{
    /// <summary>Seconds until the answer to a change comes, and until data come.</summary>
    const float ForChange = 2, ForData = 4;

    readonly Stage stage = BeginAnew();
    readonly TeamDBController team = new(new());
    readonly Dictionary<string, string> ranks = new() { ["me"] = "Leader", ["bob"] = "Member", ["cleo"] = "Member" };

    public SlowLineTests()
    {
        KaironHelper.Pretend("me");
        Server.Fake(call => Late(Answer(call), call is MyMemberRead or TeamReadInfo ? ForData : ForChange));
        stage.Until(team.UpdateMyInfoAsync());
    }

    static async Task<object?> Late(object answer, float delay)
    {
        await After.Seconds(delay);
        return answer;
    }

    object Answer(object call)
    {
        switch (call)
        {
            case MyMemberRead: return new MemberInfo(Member("me"));
            case TeamReadInfo:
                return new TeamInfo(30, new("t", "Team", "", 0, "Open", [.. ranks.Keys], null, null, ""), [.. ranks.Keys.Select(Member)]);
            case MemberDelete gone:
                ranks.Remove(gone.targetUserId);
                break;
            case MemberRankUpdate raised:
                ranks[raised.targetUserId] = raised.rank;
                break;
        }
        return new();
    }

    TeamMemberData Member(string id) => new("t", id, id, ranks[id], 0, 0, null, null);

    /// <summary>The leader waits for a single answer. The team was already being loaded before: that answer is out of date.</summary>
    [Fact]
    public void What_a_leader_does_with_members_is_seen_at_once_and_stays()
    {
        team.UpdateMyInfoAsync().Forget();
        stage.Seconds(ForData + 0.5); // the player's own data are there, but not the team
        double start = Clock.SinceStart;
        stage.Until(Task.WhenAll(team.KickMemberAsync("bob", "Bob"), team.PromoteMemberAsync("cleo", "Cleo")));
        Assert.InRange(Clock.SinceStart - start, ForChange, ForChange + 0.5);
        for (int i = 0; i < 150; i++)
        {
            Assert.Equal((2, MemberRank.CoLeader), (team.TeamData.CurrentMemberCount, team.TeamData.RankOf("cleo")));
            stage.Seconds(0.1);
        }
    }
}
