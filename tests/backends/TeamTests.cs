using QarthPlatform.Trovan;

namespace Zephra.Backends.Tests;

/// Several games and the services, each with its own line.
public sealed class TeamTests : TestServices
{
    readonly List<TeamDBController> games = [];

    public TeamTests() => Engine.Stage.IsOthersTurn = static () => true;

    TeamDBController Begin(string name, int level = 30)
    {
        var game = TeamMate.Begin(Backend, name, level);
        games.Add(game);
        return game;
    }

    public override void Dispose()
    {
        foreach (var game in games) game.Forget();
        base.Dispose();
    }

    void Do(Task<DBErrorCode> operation, DBErrorCode expected = DBErrorCode.None) => Assert.Equal(expected, Stage.Until(operation));

    static string[] Said(TeamDBController game, ChatType type = ChatType.Normal) =>
        [.. game.Chats.Where(message => message.Type == type).Select(message => message.Message)];

    [Fact]
    public void Two_friends_see_at_once_what_the_other_does()
    {
        var (ann, bob) = (Begin("Ann"), Begin("Bob"));
        Do(ann.CreateMyTeamAsync("Kite Club", "We fly.", 12, 0, isClosed: true));
        string team = ann.TeamData.UId;
        Assert.Equal(("Kite Club", 12, true, MemberRank.Leader), (ann.TeamData.Name, ann.TeamData.BadgeIndex, ann.TeamData.IsClosed, ann.MyRank));

        Assert.Equal(team, Assert.Single(Stage.Until(bob.SearchTeamAsync("KITE cl", 100)).data).UId);
        Do(bob.JoinTeamAsync(team, ""), DBErrorCode.PendingJoinRequest);
        Assert.True(bob.IsPendingTeamId(team));
        Stage.Until(() => Said(ann, ChatType.JoinRequest).Length == 1);
        Do(ann.AcceptJoinRequestAsync(ann.Chats.Single(message => message.Type == ChatType.JoinRequest)));
        Stage.Until(() => bob.HasTeam && ann.TeamData.CurrentMemberCount == 2);
        Assert.Empty(Said(ann, ChatType.JoinRequest));

        Do(bob.SendNormalChatMessageAsync("Hi, Ann! 🪁"));
        Do(ann.SendNormalChatMessageAsync("नमस्ते, Bob!"));
        Stage.Until(() => Said(bob).Length == 2);
        Assert.Equal(["Hi, Ann! 🪁", "नमस्ते, Bob!"], Said(bob));
        Stage.Until(() => Said(ann).SequenceEqual(Said(bob)));

        Do(ann.PromoteMemberAsync("Bob", "Bob"));
        Stage.Until(() => bob.MyRank == MemberRank.CoLeader);
        Do(bob.EditTeamAsync(3, "We fly high.", isClosed: false, 20));
        Stage.Until(() => ann.TeamData is { BadgeIndex: 3, Description: "We fly high.", IsClosed: false });

        Do(bob.LeaveTeamAsync());
        Stage.Until(() => ann.TeamData.CurrentMemberCount == 1);
        Assert.Empty(bob.Chats);
        Do(bob.JoinTeamAsync(team, ""));
        Stage.Until(() => Said(bob).Length == 2 && ann.TeamData.Members.ContainsKey("Bob"));

        Do(ann.KickMemberAsync("Bob", "Bob"));
        Stage.Until(() => !bob.HasTeam);
        Assert.Equal("Kite Club", bob.LostTeam.Name);
        Do(bob.JoinTeamAsync(team, ""), DBErrorCode.KickedMemberID);
        Do(ann.SendNormalChatMessageAsync("Gone."));
        Stage.Seconds(0.2);
        Assert.Empty(bob.Chats);
    }
}
