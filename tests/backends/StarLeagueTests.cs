/*
 * Tests the star league from joining a group to the reward, with the clock moved by hand to hours
 * after a ranking's start. Most tests enter with OpenLeague, collect stars, move the time past the
 * 48 hours of a ranking and open the league again to be paid. Kill restarts the program on what
 * the preferences have kept, and Backend.Faults makes services fail until Mend. Others write
 * straight into the database tree to play the part of other players. The time only moves forward
 * within a test, so rankings are used in rising order.
 */
using System.Text.Json.Nodes;

namespace Zephra.Backends.Tests;

public sealed class StarLeagueTests : TestServices
{
    /// <summary>A ranking of 2026, which begins on a Monday.</summary>
    const int First = 2301;

    /// <summary>The next ranking, which begins on a Wednesday.</summary>
    const int Second = 2302;

    public StarLeagueTests()
    {
        Register();
        Root.Reload();
        SetLevel(40);
        // With a kept name, the league opens without first asking for one. The test about a
        // missing name empties this again.
        UserNickNameManager.keptName.Value = "Mika";
        Login();
    }

    /// <summary>Sets the time to this number of hours after a ranking's start.</summary>
    void SetTime(int ranking, double hours) =>
        SetTime(DateTime.SpecifyKind(StarLeagueManager.GetRankingStartTime(ranking).AddHours(8 + hours), DateTimeKind.Utc));

    /// <summary>Kills the program and starts it again.</summary>
    void Kill()
    {
        // Only what has been written out survives the restart, so the preferences are flushed and
        // then read anew from the folder.
        Preferences.Flush();
        Preferences.Open(Folders.Data);
        BeginRun();
        Register();
        // The new run has to learn the time again before it logs in.
        Stage.Until(ServerTime.Instance.Fetch());
        Login();
    }

    static void Register()
    {
        Startup.Register();
        FirebaseRanking.Register();
    }

    /// <summary>
    /// Opens the league and waits until the expected popup is on top, with no change or lock going
    /// on, so that the next step can act at once. The league's own table must also have rows; an
    /// error, a reward or the name card may come in its place, and these have none.
    /// </summary>
    void OpenLeague(string popup = nameof(StarLeaguePopup))
    {
        StarLeaguePopup.Open().Forget();
        Stage.Until(() => PopupManager.CurrentPopup?.GetName() == popup && !PopupManager.IsChanging && !ScreenMultiLock.IsLock
            && (popup != nameof(StarLeaguePopup) || World.Find("rows")?.Children.Count > 0));
    }

    [Fact]
    public void Seasons_follow_each_other_and_each_is_paid_once_whatever_fails()
    {
        // The second number is how many hours after the end the player returns: 1, 2, or 720,
        // which is 30 days.
        foreach (var (ranking, absence) in ((int, double)[])[(First, 1), (Second, 2), (First + 20, 24 * 30)])
        {
            int coins = Coins;
            SetTime(ranking, 3);
            Assert.True(StarLeagueManager.CanShow && !StarLeagueManager.IsFinished);
            OpenLeague();
            CloseAll();
            Assert.True(StarLeagueManager.IsEnterRanking);
            StarLeagueManager.CollectStars(150);

            // These 50 stars can't reach the database, and the program is killed right after.
            // Opening the league still fails then, since the fault outlasts the restart.
            Backend.Faults["database"] = Fault.Failing;
            StarLeagueManager.CollectStars(50);
            Kill();
            OpenLeague(nameof(ErrorPopup));
            CloseAll();
            Backend.Faults.Mend();

            SetTime(ranking, 48 + absence);
            Assert.True(StarLeagueManager.IsFinished);
            // Neither kind of bad answer may pay the reward or use it up: the coins are compared
            // after both, and the reward has to come once the services are mended.
            foreach (var fault in (Fault[])[Fault.Lying, Fault.Refusing])
            {
                Backend.Faults["database"] = fault;
                OpenLeague(nameof(ErrorPopup));
                CloseAll();
            }
            Backend.Faults.Mend();
            Assert.Equal(coins, Coins);

            // The player gets the reward without pressing the button.
            OpenLeague(nameof(LeagueRewardPopup));
            Kill();
            // The 500 coins were kept before the kill, though nobody closed the popup. The ranking
            // is also left, so the next round of the loop can enter a new one.
            Assert.Equal((coins + 500, false, false), (Coins, StarLeagueManager.IsFinished, StarLeagueManager.IsEnterRanking));
        }
    }

    /// <summary>
    /// A refused sign-in shows the error popup, but isn't remembered: the same call opens the table
    /// once the service answers again.
    /// </summary>
    [Fact]
    public void The_league_opens_again_after_a_wrong_answer()
    {
        SetTime(First, 3);
        Backend.Faults["auth"] = Fault.Refusing;
        OpenLeague(nameof(ErrorPopup));
        CloseAll();
        Backend.Faults.Mend();
        OpenLeague();
    }

    /// <summary>The player gets the reward when closing the table, or when opening it again.</summary>
    [Fact]
    public void Closing_the_last_table_at_any_moment_pays_once()
    {
        // Each round closes the popup a tenth of a second later than the one before, from 0 to 1.1
        // seconds after opening, to hit the different moments of loading and paying.
        for (int i = 0; i < 12; i++)
        {
            // Steps of ten give each round a ranking of its own, 2301, 2311 and so on, which
            // starts after the previous round's last time.
            int ranking = First + 10 * i, coins = Coins;
            SetTime(ranking, 3);
            StarLeagueManager.Update();
            OpenLeague();
            CloseAll();
            StarLeagueManager.CollectStars(150);
            SetTime(ranking, 60);
            StarLeaguePopup.Open().Forget();
            Stage.Seconds(0.1 * i);
            CloseAll();
            // If the popup was closed before the payment, the ranking is still finished and
            // unpaid, and opening again must bring the reward. Otherwise it was paid already, and
            // a second opening isn't needed.
            if (StarLeagueManager.IsFinished) OpenLeague(nameof(LeagueRewardPopup));
            CloseAll();
            // The round's number is on both sides only to show in a failure's message.
            Assert.Equal((i, coins + 500, false), (i, Coins, StarLeagueManager.IsFinished));
        }
    }

    /// <summary>
    /// The program isn't restarted between the two rankings, so what it holds in memory from the
    /// first must not stand in the way of the second. Hour 49 is one hour after the end.
    /// </summary>
    [Fact]
    public void A_game_left_open_for_days_gives_each_reward_in_the_lobby()
    {
        foreach (int ranking in (int[])[First, Second])
        {
            SetTime(ranking, 3);
            StarLeagueManager.Update();
            OpenLeague();
            CloseAll();
            StarLeagueManager.CollectStars(150);
            SetTime(ranking, 49);
            Assert.Equal((ranking, true), (ranking, StarLeagueInvitation.IsResultDue()));
            StarLeaguePopup.Open().Forget();
            Stage.Until(() => PopupManager.CurrentPopup is LeagueRewardPopup && !PopupManager.IsChanging);
            CloseAll();
        }
    }

    /// <summary>The player has a name that the game has made up, and closes the card that asks for their own.</summary>
    [Fact]
    public void The_reward_comes_even_if_the_player_gives_no_name()
    {
        // Without a name, the league shows the name card first. Closing it must lead on to the
        // reward.
        UserNickNameManager.keptName.Value = "";
        SetTime(First, 3);
        Stage.Until(FirebaseRanking.CheckRanking());
        StarLeagueManager.Update();
        StarLeagueManager.CollectStars(150);
        int coins = Coins;
        SetTime(First, 60);
        OpenLeague(nameof(NameInputPopup));
        Stage.Tap("btnClose");
        Stage.Until(() => PopupManager.CurrentPopup is LeagueRewardPopup);
        Assert.Equal(coins + 500, Coins);
    }

    /// <summary>Two other players have as many stars as the player, who comes before them.</summary>
    [Fact]
    public void The_icon_and_a_levels_end_tell_the_place_at_the_table()
    {
        SetTime(First, 3);
        var rows = new JsonObject();
        foreach (string name in (string[])["Ann", "Bob"]) rows[name] = new JsonObject { ["score"] = 900, ["name"] = name };
        // Both rivals are in the group before the player joins, with the same 900 stars that the
        // player gets next.
        Backend.InTurn(() => Backend.Get<Tree>().Write(($"new_starleague/{First}/groups/100000/", rows)));
        StarLeagueManager.RaiseStars(900);
        OpenLeague();
        Assert.Equal("1", World.Find("rows")!.Children.Single(row => Says(row, "Mika")).Name);
        CloseAll();

        var icon = new IconStarLeague();
        icon.SetActive(true);
        icon.Refresh();
        Assert.True(Says(icon.Owner, "1"));
        ResultPopup.Open(new(39, IsClear: true, 3, IsAlreadyClear: true)).Forget();
        var row = World.Find<StarLeagueRow>()!;
        // Looks at the row every tenth of a second for four seconds, so that a wrong place shown
        // only for a moment while the popup plays is noticed as well.
        for (int i = 0; i < 40; i++)
        {
            Stage.Seconds(0.1);
            Assert.True(Says(row.Owner, "#1"));
        }

        // Compares whole texts, so the icon's "1" and the row's "#1" are told apart.
        static bool Says(SceneObject part, string text) => part.All<Label>().Any(label => label.Text == text);
    }

    [Fact]
    public void A_player_with_two_computers_is_paid_on_one()
    {
        SetTime(First, 3);
        OpenLeague();
        CloseAll();
        StarLeagueManager.CollectStars(150);
        SetTime(First, 60);
        // The other computer's state is from after the end but before the payment, so there the
        // reward still seems due.
        var otherComputer = Preferences.Copy();
        OpenLeague(nameof(LeagueRewardPopup));
        CloseAll();
        int coins = Coins;

        // The player goes on at the other computer with the save of this one.
        var converter = new UserGameDataConverter();
        var game = converter.LoadFromClient();
        var wallet = Wallet.ToJson();
        Preferences.Restore(otherComputer);
        // Drops what is held in memory, so that the values are read from the restored preferences.
        PlayerState.Forget();
        Assert.True(StarLeagueManager.IsFinished);
        // Clearing comes before saving, so nothing of the other computer's unpaid ranking is left
        // beside the arriving save.
        converter.ClearDataBeforeSaveToClient(new Dictionary<string, BaseUserData> { [converter.Key] = game });
        converter.SaveToClient((BaseUserData)game);
        Wallet.LoadFromJson(wallet);
        StarLeagueManager.Update();
        // The payment came along with the save: the ranking counts as done here, and the coins
        // stay as they were.
        Assert.Equal((false, false, coins), (StarLeagueManager.IsFinished, StarLeagueManager.IsEnterRanking, Coins));
    }

    [Fact]
    public void Players_meet_in_one_group_and_see_each_other_move()
    {
        SetTime(First, 5);
        Stage.Until(FirebaseRanking.CheckRanking());
        // Kept now, because the id changes when the second player logs in below.
        string me = FirebaseRanking.RankingId!, group = $"new_starleague/{First}/groups/100000/";
        StarLeagueManager.SetLastRankingRank(1);
        StarLeagueManager.CollectStars(7);

        // Another player's game runs on the same computer.
        PlayerState.Forget();
        // With the login and the group forgotten, the next login makes a different player, who
        // joins the same group.
        KaironHelper.Forget();
        FirebaseRanking.group.Value = 0;
        Login();
        Stage.Until(FirebaseRanking.CheckRanking());
        Assert.NotEqual(me, FirebaseRanking.RankingId);
        Stage.Until(() => Stars(me) == 7);
        Assert.Equal(37, FirebaseRanking.rankingInfos.Count);
        // One good change and two malformed rows. A score that is text counts as 0 stars, and a
        // row that isn't an object is left out of the list, for which Stars gives -1.
        Backend.InTurn(() => Backend.Get<Tree>().Write(($"{group}{me}/score/", 9),
            ($"{group}mean/", new JsonObject { ["score"] = "many", ["name"] = 3 }), ($"{group}odd/", 1)));
        Stage.Until(() => Stars(me) == 9 && Stars("mean") == 0);
        Assert.Equal(-1, Stars("odd"));

        long Stars(string id) => FirebaseRanking.rankingInfos.FirstOrDefault(row => row.id == id)?.score ?? -1;
    }

    [Fact]
    public void A_player_goes_on_with_the_same_stars_on_another_computer()
    {
        SetTime(First, 5);
        Stage.Until(FirebaseRanking.CheckRanking());
        StarLeagueManager.SetLastRankingRank(1);
        StarLeagueManager.CollectStars(7);
        Stage.Until(() => StarsOnServer() == 7);

        // Forgets the ranking here, as if at another computer. The 2 stars collected next must be
        // added to the 7 on the server and make 9, not replace them.
        FirebaseRanking.ResetRankingIndex();
        Stage.Until(FirebaseRanking.CheckRanking());
        StarLeagueManager.SetLastRankingRank(1);
        StarLeagueManager.CollectStars(2);
        Stage.Until(() => StarsOnServer() == 9);

        // This computer wakes up, and hasn't heard of the stars won on the other one meanwhile.
        RestartServices();
        GlobalNetworkChecker.NetworkStateChanged(false);
        // Written while the game believes it is offline, so it still knows only 9 stars when the
        // network returns. It must not send those over the 300.
        Backend.InTurn(() => Backend.Get<Tree>().Write(($"{MyRow}/score/", 300)));
        GlobalNetworkChecker.NetworkStateChanged(true);
        // Leaves time for a late upload, which would show in the next line.
        Stage.Seconds(2);
        Assert.Equal(300, StarsOnServer());

        int StarsOnServer() => Stage.Until(Database.Read<int>($"{MyRow}/score")).Value;
    }

    /// <summary>
    /// Read anew each time, as the user's id depends on who is logged in. 100000 is the group that
    /// a ranking's first players get.
    /// </summary>
    static string MyRow => $"new_starleague/{First}/groups/100000/{KaironHelper.UserId}";

    /// <summary>The player's group can't be loaded when the name is set.</summary>
    [Fact]
    public void A_new_name_comes_into_the_table_later()
    {
        SetTime(First, 5);
        Stage.Until(FirebaseRanking.CheckRanking());
        Backend.Faults["database"] = Fault.Failing;
        // The restart happens while the database fails, so the program has no group loaded when
        // the name is set.
        Kill();
        Stage.Until(UserNickNameManager.SetNameAsync("Nora"));
        Stage.Seconds(1);
        Backend.Faults.Mend();
        Stage.Until(UserNickNameManager.SyncName());
        Assert.Equal("Nora", Stage.Until(Database.Read<string>($"{MyRow}/name")).Value);
    }

    /// <summary>Ranking 621 was in 2023.</summary>
    [Fact]
    public void Early_rankings_had_five_more_rivals()
    {
        SetTime(621, 5);
        Stage.Until(FirebaseRanking.CheckRanking());
        // Rows without an id are the made-up rivals. The list is fetched twice and must be equal,
        // so their names and stars don't change from one look to the next.
        var rivals = StarLeagueManager.GetSortRankingList().Where(row => row.id == "").ToArray();
        Assert.Equal(rivals, StarLeagueManager.GetSortRankingList().Where(row => row.id == ""));
        Assert.Equal(5, rivals.DistinctBy(row => row.name).Count());
        // The list is sorted by stars: five hours in, the best rival has 20 to 40 and the last one
        // 1 to 3.
        Assert.InRange(rivals[0].score, 20, 40);
        Assert.InRange(rivals[4].score, 1, 3);
        FirebaseRanking.ResetRankingIndex();
        Assert.Empty(StarLeagueManager.GetSortRankingList());
    }

    /// <summary>Bots win stars at different hours, and never lose any.</summary>
    [Fact]
    public void Rivals_win_stars_while_the_ranking_runs()
    {
        // The first time only sets the starting sum. At 12, 24 and 47.9 hours the sum must have
        // grown by 20 to 1000 since the time before. The sum at 48.1 is only noted, and at 100
        // hours it must be the same, since the ranking is over.
        long last = -1;
        foreach (double hours in (double[])[0.01, 12, 24, 47.9, 48.1, 100])
        {
            SetTime(First, hours);
            // Forgetting the state makes the rivals' stars come from the time alone, not from a
            // list kept since the last step.
            PlayerState.Forget();
            Stage.Until(FirebaseRanking.CheckRanking());
            StarLeagueManager.Update();
            long stars = FirebaseRanking.rankingInfos.Sum(row => row.score);
            if (hours is > 0.01 and < 48) Assert.InRange(stars, last + 20, last + 1000);
            if (hours > 48.1) Assert.Equal(last, stars);
            last = stars;
        }
        Assert.InRange(FirebaseRanking.rankingInfos.Max(row => row.score), 15, 80);
    }

    [Fact]
    public void A_full_group_is_followed_by_the_next()
    {
        SetTime(First, 1);
        var rows = new JsonObject();
        // Fills group 100000 with 45 players, so that the next one is put into 100001. The
        // services' own note of the current group has to follow.
        for (int i = 0; i < 45; i++) rows[$"player{i}"] = new JsonObject { ["score"] = i, ["name"] = "" };
        Backend.InTurn(() => Backend.Get<Tree>().Write(($"new_starleague/{First}/groups/100000/", rows)));
        Stage.Until(FirebaseRanking.CheckRanking());
        Assert.Equal(100001, FirebaseRanking.group.Value);
        Stage.Until(() => Stage.Until(Database.Read<int>($"new_starleague/{First}/info/current_group/1")).Value == 100001);
    }
}
