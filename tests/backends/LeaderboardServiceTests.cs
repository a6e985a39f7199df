using Zephra.Game.Tests;

namespace Zephra.Backends.Tests;

public class LeaderboardServiceTests : TestServices
{
    [Fact]
    public void A_player_finds_himself_among_the_people_of_the_world()
    {
        Login();
        Assert.True(Stage.Until(LeaderboardDataHelper.UploadAsync("<b>Ann")));
        var rows = Stage.Until(LeaderboardDataHelper.GetLeaderboardData(LeaderboardGroup.Players, isLocal: false))!;
        Assert.True(rows.Count > 500);
        Assert.Equal("<b>Ann", rows.Single(row => row.IsMine).Name);
        var friends = Stage.Until(LeaderboardDataHelper.GetLeaderboardData(LeaderboardGroup.Friends, isLocal: false))!;
        Assert.True(friends.Count(row => !row.IsMine) > 0);
        Assert.True(Stage.Until(LeaderboardDataHelper.GetLeaderboardData(LeaderboardGroup.Team, isLocal: false))!.Count > 20);
        int best = rows.Max(row => row.Second);
        Backend.Clock.Set(Backend.Clock.UtcNow.AddDays(10));
        PellorHelper.ReserveUpdateAllCaches();
        Assert.True(Stage.Until(LeaderboardDataHelper.GetLeaderboardData(LeaderboardGroup.Players, isLocal: false))!.Max(row => row.Second) > best);
    }

    [Fact]
    public void Whoever_played_before_the_boards_knew_him_is_on_them_after_his_next_start()
    {
        var flow = new GameFlow(cleared: 3);
        flow.Restart();
        flow.Stage.Until(() => !PrefsHelper.GetBool("PELLOR_FIRST_UPLOAD", true));
        var rows = flow.Stage.Until(LeaderboardDataHelper.GetLeaderboardData(LeaderboardGroup.Players, isLocal: false))!;
        Assert.Single(rows, row => row.IsMine);
        Assert.False(PellorHelper.IsNeedMigration);
    }
}
