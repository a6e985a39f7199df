/*
 * Compares what the game reads from the leaderboards and teams with what the player and the bots
 * have done. The simpler tests log in, upload a name and look for the row marked IsMine. Those
 * that need screens or a restart run a GameFlow, and the one on the bots' progress asks the
 * services' Leaderboards object directly while it moves their clock.
 */
using QarthPlatform.Trovan;
using QarthPlatform.Trovan.Kit;

namespace Zephra.Backends.Tests;

public sealed class LeaderboardServiceTests : TestServices
{
    [Fact]
    public void A_player_is_listed_among_the_bots()
    {
        Login();
        Assert.True(Stage.Until(LeaderboardDataHelper.UploadAsync("<b>Ann")));
        var rows = Stage.Until(LeaderboardDataHelper.GetLeaderboardData(LeaderboardGroup.Players))!;
        Assert.True(rows.Count > 500);
        // The name must come back exactly as it was uploaded, with its markup neither removed nor
        // escaped.
        Assert.Equal("<b>Ann", rows.Single(row => row.IsMine).Name);
        var friends = Stage.Until(LeaderboardDataHelper.GetLeaderboardData(LeaderboardGroup.Friends))!;
        Assert.True(friends.Count(row => !row.IsMine) > 0);
        Assert.Single(friends, row => row.IsMine);
        Assert.True(Stage.Until(LeaderboardDataHelper.GetLeaderboardData(LeaderboardGroup.Team))!.Count > 20);
    }

    [Fact]
    public void Bots_get_ahead_but_can_be_overtaken_even_after_years()
    {
        // ToArray computes the progress inside the turn; a lazy Select would run only after the
        // turn had ended.
        var leaderboards = Backend.Get<Leaderboards>();
        (int Level, int Rounds)[] Progress() => Backend.InTurn(() => Backend.Bots.All.Select(leaderboards.ProgressOf).ToArray());
        var first = Progress();
        Backend.Clock.Set(Backend.Clock.UtcNow.AddYears(3));
        var later = Progress();
        // Zip pairs the bots by position, so this relies on Bots.All keeping its order. Equal
        // levels pass here, which is why the sums below must show real growth.
        Assert.All(first.Zip(later), bot => Assert.True(bot.Second.Level >= bot.First.Level));
        Assert.True(later.Sum(bot => bot.Level) > first.Sum(bot => bot.Level));
        // At least half of the bots must still be below level 60 after three years, within reach
        // of a player.
        Assert.InRange(later.Count(bot => bot.Level < 60), later.Length / 2, later.Length);
        Assert.InRange(later.Max(bot => bot.Rounds), 0, 100); // the golden cup begins anew every week
    }

    /// <summary>Some bots have cleared all levels. They're shown at the last one, as players are.</summary>
    [Fact]
    public void A_teams_score_is_the_sum_of_its_members_levels()
    {
        Login();
        int last = Root.Data.pack.levelRecords.Count;
        var teams = Stage.Until(TeamDBController.Instance.GetTeamListAsync(country: null, maxCount: 100)).data
            .Select(team => Stage.Until(TeamDBController.Instance.GetTeamInfoAsync(team.UId)).data).ToArray();
        // Without a member at the last level, the sums below would not show how such members
        // count.
        Assert.Contains(teams, team => team.Members.Values.Any(member => member.Level + 1 == last));
        // Level is one less than the level that counts: if the last level were 100, a member with
        // Level 99 would add 100, and nobody could add more.
        Assert.All(teams, team => Assert.Equal(team.Members.Values.Sum(member => Math.Min(member.Level + 1, last)), team.Score));
    }

    [Fact]
    public void The_leaderboards_show_the_players_new_team_at_once()
    {
        Login();
        Assert.True(Stage.Until(LeaderboardDataHelper.UploadAsync("Ann")));
        // Reading the row before the team exists gives an outdated copy the chance to stay in a
        // cache, which the read after the creation must not show.
        Assert.Null(Team());
        Assert.Equal(DBErrorCode.None,
            Stage.Until(TeamDBController.Instance.CreateMyTeamAsync("Kite Club", "We fly.", 3, 0, isClosed: false)));
        Assert.Equal("Kite Club", Team());

        string? Team() =>
            Stage.Until(LeaderboardDataHelper.GetLeaderboardData(LeaderboardGroup.Players))!.Single(row => row.IsMine).TeamName;
    }

    [Fact]
    public void A_players_row_leads_to_their_team()
    {
        var flow = new GameFlow(cleared: 25);
        flow.Await(null);
        flow.Tap("Rank");
        flow.Stage.Until(() => Row() != null);
        flow.Stage.Seconds(1);
        // Remembered now, to recognize the same team in the popup later.
        string badge = Row()!.TeamBadge.Get<Picture>()!.Name!;
        flow.Stage.Tap(Row()!.Owner);
        flow.Stage.Seconds(0.3);
        // Escape must take away the button that the tap on the row brought, and leave no popup.
        // The second tap then follows the button to the team.
        flow.Stage.Press(Key.Escape);
        flow.Stage.Seconds(0.5);
        Assert.Equal((null, null), (World.Find("btnView"), GameFlow.Popup));
        flow.Stage.Tap(Row()!.Owner);
        flow.Stage.Seconds(0.3);
        flow.Tap("btnView");
        flow.Await(nameof(TeamInfoPopup));
        flow.Stage.Until(() => World.Find<TeamInfoPopup>()!.Owner.All<Picture>().Any(picture => picture.Name == badge));

        // Looks anew at each call and gives null until a live row has a badge other than this
        // picture.
        LeaderboardItem? Row() => World.All<LeaderboardItem>()
            .FirstOrDefault(item => item.Owner.IsLive && item.TeamBadge.Get<Picture>()!.Name != "img_teamBadge_00");
    }

    [Fact]
    public void A_player_unknown_to_the_leaderboards_is_on_them_after_the_next_start()
    {
        var flow = new GameFlow(cleared: 3);
        flow.Restart();
        // The test uploads nothing itself, so the game must make the player known during the
        // start.
        flow.Stage.Until(() => !PellorHelper.IsUnknown);
        var rows = flow.Stage.Until(LeaderboardDataHelper.GetLeaderboardData(LeaderboardGroup.Players))!;
        Assert.Single(rows, row => row.IsMine);
        Assert.False(PellorHelper.IsNeedMigration);
    }

    /// <summary>
    /// The leaderboards get the missed progress at the next start, not with the next cleared level: a player who has cleared all levels
    /// would never send it.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_leaderboards_learn_at_the_next_start_what_they_have_missed(bool hasOtherServices)
    {
        var flow = new GameFlow(cleared: 3);
        flow.Stage.Until(KaironHelper.WaitReady());
        Assert.True(flow.Stage.Until(LeaderboardDataHelper.UploadAsync("Ann")));
        // There are two ways to miss progress: the upload of level 4 is cut off, or it succeeds
        // but the restart leads to other services, which have never seen it.
        if (!hasOtherServices) Backend.Faults["leaderboards"] = Fault.Cut;
        SetLevel(4);
        // The result isn't checked, because this upload is meant to fail when the connection is
        // cut.
        flow.Stage.Until(LeaderboardDataHelper.UploadAsync("Ann"));
        Backend.Faults.Mend();
        flow.Restart(() =>
        {
            if (hasOtherServices) ChangeServices();
        });
        flow.Stage.Until(() => LoadingHandler.IsInitSyncComplete && !WebRequestHelper.IsBusy);
        // Makes the game ask the services again, so that the score of 4 can't come from a cache.
        PellorHelper.ReserveUpdateAllCaches();
        var rows = flow.Stage.Until(LeaderboardDataHelper.GetLeaderboardData(LeaderboardGroup.Players))!;
        Assert.Equal(4, Assert.Single(rows, row => row.IsMine).Score);
    }
}
