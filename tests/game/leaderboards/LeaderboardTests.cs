using Newtonsoft.Json.Linq;

namespace Zephra.Game.Tests;

public sealed class LeaderboardTests
{
    readonly Stage stage = BeginAnew();

    public LeaderboardTests()
    {
        KaironHelper.Pretend("me");
        PlayerState.Forget();
    }

    static PellorHelper.Player Player(string? id, string? name, int score1, int score2 = 0, string? metaData = null) =>
        new(id, name, score1, score2, metaData == null ? null : JObject.Parse(metaData));

    /// <summary>If another player's row is invalid, only this row or a part of it is missing.</summary>
    [Fact]
    public void Players_stand_in_order_with_what_is_known_of_them()
    {
        var rows = PellorItemDataCollection.OfPlayers(
        [
            Player("a", "Zoe", 10), null, Player("b", "adam", 10),
            Player("me", "", 12, 1, """{"teamInfo": {"teamId": 7, "teamName": null}}"""), Player(null, "nobody", 99),
            Player("c", "Cup", 12, 3, """{"teamInfo": {"teamId": "t", "teamName": "T", "metaData": {"badgeIndex": "x"}}}"""),
            Player("d", "<b>D", 11, 0, """{"teamInfo": ["no", "object"]}"""),
        ]).Datas!;
        Assert.Equal(["Cup", "AnonymousPlayer", "<b>D", "adam", "Zoe"], rows.Select(row => row.Name));
        Assert.Equal([null, "7", null, null, null], rows.Select(row => row.TeamId is "t" ? null : row.TeamId));
        Assert.Equal("AnonymousPlayer", rows.Single(row => row.IsMine).Name);
    }

    /// <summary>There's one request an hour, and one after each upload. If a request fails, the rows from before stay.</summary>
    [Fact]
    public void The_service_is_asked_only_when_there_may_be_news()
    {
        int asked = 0;
        bool isDown = false;
        Server.Fake(call => call is not Call<PellorHelper.Players> ? new object() : ++asked > 0 && !isDown
            ? new PellorHelper.Players([Player("a", "A", asked)], []) : null);
        Assert.Equal((1, 1), (Best(), Best()));
        Assert.True(stage.Until(LeaderboardDataHelper.UploadAsync("me")));
        Assert.Equal(2, Best());
        isDown = true;
        PellorHelper.ReserveUpdateAllCaches();
        Assert.Equal((2, 3), (Best(), asked));
        isDown = false;
        Assert.Equal(2, Best()); // ReserveUpdateAllCaches counts for one request only: the next one comes in an hour

        int Best() => stage.Until(LeaderboardDataHelper.GetLeaderboardData(LeaderboardGroup.Players))![0].Score;
    }

    /// <summary>
    /// The board of all players shows the level that each of them plays now. Players at the same level are sorted by their round in the
    /// golden cup. The board of friends shows the number of cleared levels.
    /// </summary>
    [Fact]
    public void Each_board_is_ordered_and_told_in_its_own_way()
    {
        PellorHelper.Player[] all = [Player("b", "Bo", 41, 3), Player("me", "Ann", 41, 1)];
        Server.Fake(call => call is Call<PellorHelper.Players> ? new PellorHelper.Players(all, all) : new PellorHelper.Friends(all));
        foreach (var (group, names, level) in ((LeaderboardGroup, string[], string)[])
            [(LeaderboardGroup.Players, ["Bo", "Ann"], "42"), (LeaderboardGroup.Friends, ["Ann", "Bo"], "41")])
        {
            var rows = stage.Until(LeaderboardDataHelper.GetLeaderboardData(group))!;
            Assert.Equal(names, rows.Select(row => row.Name));
            Assert.Equal("Ann", LeaderboardDataHelper.MyLeaderboardItemData!.Name);
            var item = new LeaderboardItem();
            item.Show(rows[0], group, 0);
            Assert.Contains(item.Owner.All<Label>(), label => label.Text == level);
        }
        Assert.Null(stage.Until(LeaderboardDataHelper.GetLeaderboardData(LeaderboardGroup.Players, SubGroup.HallOfFame)));
        Assert.True(LeaderboardDataHelper.HasRank);
    }

    [Fact]
    public void A_board_that_the_answer_lacks_is_not_an_empty_one()
    {
        Server.Fake(_ => new PellorHelper.Players(null, []));
        Assert.Null(stage.Until(LeaderboardDataHelper.GetLeaderboardData(LeaderboardGroup.Players)));
        Assert.Empty(stage.Until(LeaderboardDataHelper.GetLeaderboardData(LeaderboardGroup.Players, SubGroup.Local))!);
    }

    /// <summary>The player's own row is below, within or above the visible part of the board.</summary>
    [Theory]
    [InlineData("ranking", true)]
    [InlineData("ranking-mine", false)]
    public void The_players_own_row_is_always_in_sight(string screen, bool isPinned)
    {
        Startup.Register();
        Gallery.Find(screen)!.Show(stage);
        Assert.Equal(isPinned, World.Find("mine")!.IsLive);
        if (!isPinned) return;
        stage.Tap(World.Find("mine")!.Find(nameof(LeaderboardItem))!);
        stage.Seconds(1);
        Assert.False(World.Find("mine")?.IsLive == true);
    }

    [Theory]
    [InlineData("btnPlayers")]
    [InlineData("btnTeam")]
    public void A_groups_button_leads_to_the_board_of_the_whole_world(string button)
    {
        Startup.Register();
        Gallery.Find("ranking")!.Show(stage);
        stage.Tap("Local");
        Assert.False(World.Find("Global")!.Get<Toggle>()!.Value);
        stage.Tap(button);
        Assert.True(World.Find("Global")!.Get<Toggle>()!.Value);
    }
}
