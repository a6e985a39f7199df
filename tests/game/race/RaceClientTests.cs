/*
 * Plays the client's race code against a fake service. The constructor makes Answer the service,
 * and the tests change the fields that Answer reads on each call, so a test can let the service
 * fall silent, lose its season or end the race midway. Look then fetches the race afresh, and the
 * tests compare its data, the popups or the labels on the screen. Some tests put a fake of their
 * own before Answer, to remember a score or hold back a reply. PlayerState.Forget stands for a new
 * start of the game: what is still known after it must have been kept elsewhere or come from the
 * service.
 */
using Newtonsoft.Json.Linq;

namespace Zephra.Game.Tests;

/// <summary>A race whose service answers what the test wants.</summary>
public sealed class RaceClientTests : IDisposable
{
    /// <summary>
    /// Differs from 15, the goal of a race that knows no season, so a test can tell which of the
    /// two was used.
    /// </summary>
    const int Goal = 20;

    /// <summary>
    /// Field initializers run before the constructor's body, so the stage is set up before the
    /// level and the fake service are.
    /// </summary>
    readonly Stage stage = BeginAnew();
    string prize = """{"result":"success","reason":"","reward":{"coin":300}}""";
    /// <summary>
    /// isSilent turns every answer of Answer into null, while a missing season silences GetRankings
    /// alone and leaves the player's group reachable. isOver goes into the answers about the main
    /// race, isJoinable into the season.
    /// </summary>
    bool isSilent, isOver, hasSeason = true, isJoinable = true;
    int score = 3;

    public RaceClientTests()
    {
        SetLevel(40);
        // This is the id of the racer under "Me|3" in Answer, whose score the tests read back as
        // Mine.
        KaironHelper.Pretend("me");
        Server.Fake(Answer);
    }

    public void Dispose() => World.Reset();

    /// <summary>
    /// Takes the part of the service: null means that no answer came, anything else is the reply to
    /// the call.
    /// </summary>
    object? Answer(object call)
    {
        // The second value equals the id of the ranking in Season(), which ties the group to that
        // season. The first is the group id that the tests expect in the player's record.
        var group = new TolvarHelper.GroupDocument("group", "zephra-race1-7");
        // The place comes with the number in the key, not from the score: a test gives "Me|3" ten
        // levels, more than Ann's 5, and still expects the prize of the third place.
        Dictionary<string, TolvarHelper.Racer?> racers = new()
            { ["Ann|1"] = Racer("ann", 5), ["Bo|2"] = Racer("bo", 4), ["Me|3"] = Racer("me", score) };
        if (isSilent) return null;
        // The first matching arm wins, so the special cases must stay above the general ones:
        // GetRankings without a season before the call for documents, the group of the other race
        // before the call for any race, and the catch-all for other calls near the end. ConfirmEnd
        // also changes the state: from then on the season can be joined.
        return call switch
        {
            TolvarHelper.GetRankings when !hasSeason => null,
            Call<TolvarHelper.Documents> => new TolvarHelper.Documents([Season()], [new("elsewhere", "another-race-7"), group]),
            TolvarHelper.GetMyGroup { rankingId: "another-race-7" } =>
                new TolvarHelper.Race(new("elsewhere", "another-race-7"), false, null, new() { ["Me|1"] = Racer("me", 2) }, null),
            Call<TolvarHelper.Race> => new TolvarHelper.Race(group, isOver, null, racers, null),
            JsonCall<TolvarHelper.Prize> asked => asked.Read(default, prize),
            TolvarHelper.ConfirmEnd => isJoinable = true,
            Call<object> => new object(),
            _ => null,
        };
    }

    /// <summary>
    /// Built anew at each call, so both times lie a day after the current clock and isJoinable has
    /// its latest value. The third place earns one thunder, and 10 is the number of levels from
    /// which a reward can be claimed.
    /// </summary>
    RankingDocument Season() =>
        new("zephra-race1-7", 7, "race", Clock.UtcNow.AddDays(1), Clock.UtcNow.AddDays(1), isJoinable, [50, 150, 400],
        new() { ["3"] = new() { ["thunder"] = 1 } }, new() { ["goal"] = Goal, ["minimumLevelToClaimReward"] = new JObject { ["1"] = 10 } });

    /// <summary>
    /// The team id is a number in the JSON and the badge index a string, the reverse of the types
    /// in which the client gives them out, so both conversions are put to the test.
    /// </summary>
    static TolvarHelper.Racer Racer(string id, int score) =>
        new(id, score, JObject.Parse("""{"teamInfo": {"teamId": 7, "teamName": "Owls", "metaData": {"badgeIndex": "12"}}}"""));

    /// <summary>
    /// The forced update makes a field that a test has just changed count in the result. Null means
    /// that there is no race to show.
    /// </summary>
    TolvarRaceData? Look() => stage.Until(TolvarRaceHelper.GetTolvarRaceDataAsync(forceUpdate: true));

    /// <summary>
    /// Compares the whole text of a label, so a longer message that contains the text doesn't
    /// count.
    /// </summary>
    static bool Says(string text) => World.All<Label>().Any(label => label.Text == text);

    /// <summary>If the service refuses the reward for good, the race ends. If it can't answer, the player asks again later.</summary>
    [Theory]
    [InlineData("""{"result":"success","reason":"","reward":{"coin":300}}""", ReceiveRewardResultType.Success, true)]
    [InlineData("""{"result":"success","reason":"not ranked","reward":{}}""", ReceiveRewardResultType.SuccessButNotRanked, true)]
    [InlineData("""{"result":"failure","reason":"rewards have been claimed by the user"}""",
        ReceiveRewardResultType.FailAlreadyClaimed, true)]
    [InlineData("""{"result":"failure","reason":"invalid input"}""", ReceiveRewardResultType.FailInvalidInput, true)]
    [InlineData("""{"result":"failure","reason":"ranking not found"}""", ReceiveRewardResultType.FailRankingNotFound, true)]
    [InlineData("""{"result":"failure","reason":"it rains"}""", ReceiveRewardResultType.FailUnknowReasonCase, true)]
    [InlineData("""{"result":"perhaps"}""", ReceiveRewardResultType.FailUnknownResultCase, true)]
    [InlineData("""{"reward":{"coin":300}}""", ReceiveRewardResultType.FailUnknownResultCase, true)]
    [InlineData("""{"result":"failure","reason":"Ranking is still ongoing"}""", ReceiveRewardResultType.FailStillOngoing, false)]
    [InlineData("""{"result":"failure","reason":""}""", ReceiveRewardResultType.FailServerException, false)]
    [InlineData("<html>", null, false)]
    public void A_race_ends_whatever_is_said_of_its_reward(string answer, ReceiveRewardResultType? result, bool isEnded)
    {
        (prize, isOver) = (answer, true);
        // The answer is read twice: directly here, and through the prize field when Look asks for
        // the reward of the finished race. Text that isn't JSON gives no result, hence the null
        // for "<html>".
        Assert.Equal(result, TolvarHelperImpl.ResultOf(new TolvarHelper.AskForReward("", "").Read(default, answer)));
        var data = Look();
        // Three answers leave the reward open: the ranking is still ongoing, the reason is empty,
        // or the text is unreadable. Then Look gives null instead of a finished race.
        Assert.Equal(isEnded, data != null);
        // A finished race has a reward for Success alone. "not ranked" also comes with the result
        // "success", but leaves nothing to fetch.
        if (isEnded) Assert.Equal((LeaderBoardState.Finished, result == ReceiveRewardResultType.Success), (data!.State, data.HasReward));
    }

    /// <summary>
    /// An empty reason and a missing one are different cases: the first is a server exception, the
    /// second an unknown reason. A missing result counts like an unknown one, and text that can't
    /// be read counts as no registration at all.
    /// </summary>
    [Theory]
    [InlineData("""{"result":"success"}""", JoinResultType.Success)]
    [InlineData("""{"result":"In a group"}""", JoinResultType.AlreadyJoined)]
    [InlineData("""{"result":"failure","reason":"invalid input"}""", JoinResultType.FailInvalidInput)]
    [InlineData("""{"result":"failure","reason":"No Ranking Available"}""", JoinResultType.FailNoRankingAvailable)]
    [InlineData("""{"result":"failure","reason":"Cannot register to this ranking"}""", JoinResultType.FailCannotRegisterToThisRanking)]
    [InlineData("""{"result":"failure","reason":""}""", JoinResultType.FailServerException)]
    [InlineData("""{"result":"failure"}""", JoinResultType.FailUnknownReasonCase)]
    [InlineData("""{"result":"perhaps"}""", JoinResultType.FailUnknownResultCase)]
    [InlineData("{}", JoinResultType.FailUnknownResultCase)]
    [InlineData("<html>", JoinResultType.FailRegisterIsNull)]
    public void Every_answer_to_a_join_has_its_meaning(string answer, JoinResultType result) =>
        Assert.Equal(result, TolvarHelperImpl.ResultOf(new TolvarHelper.Register("", "", "", "").Read(default, answer)));

    /// <summary>Without a season, the last known goal counts, also after the next start, but nobody can join.</summary>
    [Fact]
    public void A_race_without_a_season_has_the_usual_goal_or_the_last_one()
    {
        hasSeason = false;
        // Nothing has been learnt from the service yet, so the goal is the built-in 15.
        Assert.Equal((null, 15), (Look()!.RankingDocument, Look()!.Goal));
        hasSeason = true;
        Assert.Equal((true, Goal), (Look()!.IsJoinAble, Look()!.Goal));
        hasSeason = false;
        // Drops what is in memory while the service still has no season, so the 20 below can only
        // come from what the client has kept.
        PlayerState.Forget();
        Assert.Equal((false, Goal), (Look()!.IsJoinAble, Look()!.Goal));
    }

    /// <summary>The third place wins a thunder, but only with ten levels or more.</summary>
    [Theory]
    [InlineData(9, 0)]
    [InlineData(10, 1)]
    public void A_place_wins_its_reward_from_some_levels_on(int levels, int thunders)
    {
        // Answer puts this into the player's entry at the next Look. With 9, one below the
        // season's minimum, the rewards hold no thunder and the lookup gives 0.
        score = levels;
        Assert.Equal(thunders, Look()!.ReceivableReward.GetValueOrDefault("thunder"));
    }

    [Fact]
    public void A_racers_team_is_known()
    {
        // The racers are sorted by place, so the first item is Ann, who comes with the number 1.
        var ann = Look()!.LeaderboardData.Items[0];
        Assert.Equal(("7", "Owls", 12, true), (ann.TeamId, ann.TeamName, ann.TeamBadgeIndex, ann.HasTeam));
    }

    [Fact]
    public void Levels_cleared_while_nobody_answers_count_after_the_next_start()
    {
        Server.Fake(call =>
        {
            // A submission carries the whole score, not the levels added, so the fake replaces its
            // own score with it. While silent it must not take anything in, or the test would pass
            // without a second submission.
            if (!isSilent && call is TolvarHelper.SubmitScore sent) score = sent.score;
            return Answer(call);
        });
        Look();
        isSilent = true;
        // Both levels are counted on the player's side, but the race goes on showing the 3 that
        // the service last confirmed.
        for (int i = 0; i < 2; i++) Assert.Equal(3, stage.Until(TolvarRaceHelper.SubmitAsync())!.Mine!.Score);
        isSilent = false;
        PlayerState.Forget();
        // Nothing is submitted by hand here. Look itself must send the kept 3 + 2 = 5 for the fake
        // to answer with it.
        Assert.Equal(5, Look()!.LeaderboardData.Mine!.Score);
    }

    [Fact]
    public void A_forgotten_race_is_told_anew()
    {
        Assert.Null(TolvarRaceHelper.GetMyData());
        Assert.Equal(("group", 3), stage.Until(Record()));
        isSilent = true;
        stage.Until(TolvarRaceHelper.SubmitAsync());
        // Removed while the service is silent, so the record can't be fetched again at once and
        // the null below shows that it is gone.
        stage.Until(TolvarRaceHelper.RemoveCache());
        Assert.Null(stage.Until(TolvarRaceHelper.GetMyDataAsync()));
        isSilent = false;
        // The score is 3 and not 4: the level submitted during the silence went away with the
        // cache.
        Assert.Equal(("group", 3), stage.Until(Record()));
        isOver = true;
        Assert.Equal(300, stage.Until(TolvarRaceHelper.ReceiveRewardAsync())!.rewardInfo["coin"]);

        // Gives (null, null) without a record, so a missing record fails the comparison instead of
        // throwing.
        async Task<(string?, int?)> Record()
        {
            await TolvarRaceHelper.GetTolvarRaceDataAsync(forceUpdate: true);
            return await TolvarRaceHelper.GetMyDataAsync() is { } mine ? (mine.groupId, mine.score) : default;
        }
    }

    /// <summary>
    /// A race in which each level counts five points. Without an answer, the game's own score can be ahead by at most ten.
    /// </summary>
    sealed class OtherRace : ITolvarUser
    {
        /// <summary>
        /// The ranking "another-race-7" in Answer begins with this key, and the kept record has it
        /// at the end of its name.
        /// </summary>
        public string Key => "another-race";
        public int SubmitScoreDelta => 5;
        public int AllowedLocalServerScoreDiffWithBackup => 10;
        public string Name => "Me";
        public int GetTier(RankingDocument season) => 1;
        public bool IsTarget(RankingDocument season) => false;
        public TolvarRaceItemData CreateTolvarItemData(string name, TolvarHelper.Racer racer, int rank) =>
            new(racer.userId!, name, racer.score, rank, rank);
    }

    [Fact]
    public void Another_kind_of_race_has_a_record_of_its_own()
    {
        TolvarHelper.SetTolvarUser(new OtherRace());
        var other = TolvarHelper.GetTolvarUser("another-race")!;
        Look();
        Assert.Equal("elsewhere", stage.Until(TolvarHelper.GetLeaderboardData(user: other))!.GroupId);
        isSilent = true;
        // Three levels of five points would make 2 + 15 = 17, but the record may run ahead of the
        // service's 2 by 10 at most, so it stops at 12.
        for (int i = 0; i < 3; i++) stage.Until(TolvarHelper.Submit(other));
        // Neither race shows the points that the service hasn't confirmed, and the main race keeps
        // its own 3.
        Assert.Equal((2, 3), (stage.Until(TolvarHelper.GetLeaderboardData(user: other))!.Mine!.Score, Look()!.LeaderboardData.Mine!.Score));
        PlayerState.Forget();
        // Reads the stored record past the race code, under the name that belongs to this race.
        Assert.Equal(12, new Kept<TolvarMyData>("TolvarMyDataStorage_another-race", new()).Value.score);
        Assert.Null(TolvarHelper.GetTolvarUser("no-race"));
    }

    /// <summary>Until the player has seen the end of a race, the service sends the season of this race, which is over.</summary>
    [Fact]
    public void Whose_race_was_in_the_last_season_is_invited_to_the_next_one()
    {
        (isOver, isJoinable, prize) = (true, false, """{"result":"success","reason":"not ranked","reward":{}}""");
        // The data passed in describe a finished race without a reward, in a season that takes
        // nobody in. Answer opens that season once the client sends ConfirmEnd.
        TolvarRaceHelper.ShowAsync(Look()).Forget();
        stage.Until(() => PopupManager.CurrentPopup is TolvarRaceEnterPopup && !PopupManager.IsChanging);
        Assert.NotNull(World.Find("btnStart"));
    }

    /// <summary>Also if the save from the player's other computer is loaded meanwhile.</summary>
    [Fact]
    public void The_lobby_shows_the_players_race_once_a_run()
    {
        Look();
        Assert.True(TolvarRaceHelper.IsStartDue());
        TolvarRaceHelper.ShowInLobby().Forget();
        stage.Until(() => PopupManager.CurrentPopup is TolvarRaceProgressPopup && !PopupManager.IsChanging);
        PopupManager.CloseAllImmediate();
        // The mark that the race has been shown belongs to the run of the program, so it has to
        // outlive the player's state.
        PlayerState.Forget();
        Look();
        Assert.False(TolvarRaceHelper.IsStartDue());
    }

    [Fact]
    public void Racers_without_a_network_are_not_told_that_they_cannot_join()
    {
        Look();
        // The race is loaded first, so the player is a racer whose network fails, not one who has
        // no data.
        GlobalNetworkChecker.NetworkStateChanged(false);
        TolvarRaceHelper.EnterTolvarRaceAsync().Forget();
        Assert.True(Says("Please check your internet connection"));
    }

    /// <summary>The service answers late that the player has joined, or doesn't answer.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_player_who_leaves_while_joining_is_left_alone(bool isHeard)
    {
        // Holds back the reply to the registration until the test has closed the popup.
        var isAnswered = new TaskCompletionSource();
        Server.Fake(call => call is TolvarHelper.Register ? Later(call) : Answer(call));
        TolvarRaceHelper.SetShowNameInputPopup(true);
        // LeaderboardData.None makes a player who is in no race yet, so the popup offers to join.
        var invitation = TolvarRaceHelper.ShowAsync(new(Season(), LeaderboardData.None));
        stage.Seconds(1);
        stage.Tap("btnStart");
        stage.Seconds(1);
        stage.Tap("btnClose");
        stage.Seconds(1);
        // Closing the popup ends the invitation at once, although the registration is still
        // waiting.
        Assert.True(invitation.IsCompletedSuccessfully);
        isAnswered.SetResult();
        // Covers 15 seconds, more than the ten that a join waits, so a late reply and a timeout
        // would both show. The check runs after every tenth of a second because a message could
        // come and go in between.
        for (int i = 0; i < 150; i++)
        {
            stage.Seconds(0.1);
            Assert.True(PopupManager.CurrentPopup == null && !Says("Can not join the race.\nPlease try again later."));
        }

        async Task<object?> Later(object call)
        {
            await isAnswered.Task;
            return isHeard ? Answer(call) : null;
        }
    }

    /// <summary>The player may be in the race a moment later.</summary>
    [Fact]
    public void A_long_wait_for_a_race_is_not_reported_as_a_refusal()
    {
        // This task never completes, so nothing but the time limit can end the join.
        Server.Fake(call => call is TolvarHelper.Register ? new TaskCompletionSource<object?>().Task : Answer(call));
        var joined = TolvarRaceEnterPopup.JoinAsync(default);
        // 9.9 seconds are too few and 10.1 are enough, which sets the limit at about ten seconds.
        stage.Seconds(9.9);
        Assert.False(joined.IsCompleted);
        stage.Seconds(0.2);
        Assert.True(joined.IsCompleted && Says(TolvarRaceHelper.Unstable));
    }
}
