/*
 * Plays the golden cup through its seasons on a clock that the tests set, with services that fail,
 * lie or answer slowly. The constructor puts a named player into the season's second day, and
 * Begin fetches the time, logs in and starts the cup. A typical test clears rounds, moves the
 * clock past the season's end, claims the reward and then fetches it. Kill starts the program
 * again in between, so that only what was saved or what the services know remains. Claiming and
 * fetching are separate steps, and much here checks what happens if the program ends between them.
 */
using QarthModule.ChampionsLeague;
using static QarthModule.ChampionsLeague.ChampionsLeagueManager;

namespace Zephra.Backends.Tests;

public sealed class GoldenCupTests : TestServices
{
    static readonly DateTime seasonStart = new(2026, 5, 14, 8, 0, 0, DateTimeKind.Utc);

    public GoldenCupTests()
    {
        UserNickNameManager.keptName.Value = "Mika";
        Root.Reload();
        SetLevel(Root.Data.pack.levelRecords.Count);
        SetTime(seasonStart.AddDays(1));
        Begin();
    }

    /// <summary>
    /// Time and account are there before Init, so the cup starts with both. Tests also call this
    /// after forgetting the player, to begin as somebody else or in another database.
    /// </summary>
    void Begin()
    {
        Startup.Register();
        Stage.Until(ServerTime.Instance.Fetch());
        Login();
        Stage.Until(GoldenCupManager.Init());
    }

    /// <summary>Kills the program and starts it again.</summary>
    void Kill()
    {
        // Flush has to come first, since Open reads the preferences from the folder again.
        Preferences.Flush();
        Preferences.Open(Folders.Data);
        BeginRun();
        Begin();
    }

    /// <summary>
    /// Doesn't check whether the requests succeeded, so it also serves while the service fails.
    /// </summary>
    void Clear(int rounds)
    {
        for (int i = 0; i < rounds; i++) GoldenCupManager.LevelClear();
        // Waits for ten frames without a request, since one request may follow from another's answer.
        for (int quiet = 0; quiet < 10; quiet = WebRequestHelper.IsBusy ? 0 : quiet + 1) Stage.Frames();
    }

    void OpenCup(string popup)
    {
        // Not awaited here, since the tests go on while the popup is open. The wait ends only when
        // the expected popup is in front, no change of popups is under way and the screen isn't
        // locked.
        GoldenCupPopup.Open().Forget();
        Stage.Until(() => PopupManager.CurrentPopup?.GetName() == popup && !PopupManager.IsChanging && !ScreenMultiLock.IsLock);
    }

    /// <summary>
    /// Two combinations matter in these tests: (true, false, false) is a player who can join the
    /// season, and (false, true, true) is one whose season has ended but whose reward hasn't been
    /// claimed.
    /// </summary>
    static (bool May, bool Is, bool IsOver) State =>
        (GoldenCupManager.CanParticipate, GoldenCupManager.IsParticipant, GoldenCupManager.IsFinished);

    [Fact]
    public void Listeners_hear_of_the_season_from_the_computer_and_from_the_function()
    {
        List<ChampionsLeagueInfo> told = [];
        // The event is static, so the listener must be removed in any case, or it would go on
        // hearing other tests.
        OnLeagueInfoUpdated += told.Add;
        try
        {
            Kill();
            // A start tells listeners exactly once, and with the same object that LeagueInfo
            // returns.
            Assert.Same(LeagueInfo, told.Single());
            SetTime(seasonStart.AddDays(8));
            Stage.Until(RequestGetChampionsLeague());
            Assert.NotEqual(told[0].seasonId, told[^1].seasonId);
        }
        finally
        {
            OnLeagueInfoUpdated -= told.Add;
        }
    }

    [Fact]
    public void Seasons_follow_each_other_and_each_is_paid_once_whatever_fails()
    {
        double day = 1;
        // The days for which the player stays away after a season's end.
        foreach (double absence in (double[])[0.1, 1, 30])
        {
            int coins = Coins;
            Assert.Equal((true, false, false), State);
            Backend.Faults["championsLeague_v2"] = Fault.Failing;
            Clear(2);
            Kill();
            // Neither round could be reported, yet both are still there after the restart, so the
            // count is also kept on the computer. The 198 rounds below complete the 200.
            Assert.Equal(2, GoldenCupManager.GetCurrentRoundIndex());
            Backend.Faults.Mend();
            Clear(198);
            Assert.Equal((200, 1, 9), (GoldenCupManager.GetCurrentRoundIndex(), GoldenCupManager.MyRank,
                GoldenCupManager.TableInfo!.users.Count));

            // Goes to the end of the present season, in steps of seven days, and adds the absence.
            // From day 1 this gives 7 + 0.1 = 7.1, from there 14 + 1 = 15, and from there 21 + 30
            // = 51.
            day = Math.Floor((day + 7) / 7) * 7 + absence;
            SetTime(seasonStart.AddDays(day));
            Assert.Equal((false, true, true), State);
            // A round that is cleared after the season's end doesn't count.
            Clear(1);
            Assert.Equal(200, GoldenCupManager.GetCurrentRoundIndex());

            // Whatever the fault, a claim that fails shows an error, pays nothing and leaves the
            // season open to be claimed after the next start.
            foreach (var fault in (Fault[])[Fault.Failing, Fault.Lying, Fault.Unauthorised])
            {
                Backend.Faults["championsLeague_v2"] = fault;
                OpenCup(nameof(ErrorPopup));
                CloseAll();
                Backend.Faults.Mend();
                Kill();
                Assert.Equal(((false, true, true), coins), (State, Coins));
            }

            // The reward is claimed, but can't be fetched before the next start. The other players' names can't be loaded.
            Backend.Faults["exchangeReward_v2"] = Backend.Faults["app_v5"] = Fault.Failing;
            GoldenCupPopup.Open().Forget();
            Stage.Until(() => World.All<Label>().Any(label => label.Text == "Your reward is on its way!"));
            // A successful claim removes the table. From here on, only IsPrizeWaiting tells that
            // something is still due, and it has to outlast the restart.
            Assert.Null(GoldenCupManager.TableInfo);
            Kill();
            Backend.Faults.Mend();
            Assert.True(GoldenCupManager.IsPrizeWaiting);
            GoldenCupManager.FetchPrize().Forget();
            Stage.Until(() => PopupManager.CurrentPopup?.GetName() == nameof(LeagueRewardPopup));
            // The program ends while the reward is on the screen, and the prize is then fetched a
            // second time. Together, both attempts may add 300 coins, not 600.
            Kill();
            GoldenCupManager.FetchPrize().Forget();
            Stage.Until(() => !GoldenCupManager.IsPrizeWaiting);
            Assert.Equal(coins + 300, Coins);
        }
    }

    /// <summary>The reward mustn't open over whatever the player does by then.</summary>
    [Fact]
    public void On_a_slow_line_nothing_else_can_be_done_before_the_reward_comes()
    {
        Clear(200);
        SetTime(seasonStart.AddDays(8));
        (Backend.Faults[""], Backend.Faults.SlowSeconds) = (Fault.Slow, 0.5);
        GoldenCupPopup.Open().Forget();
        // The table disappears when the claim has succeeded. From then until the reward's popup,
        // the screen must be locked at every check, so that the player can't open anything in
        // between.
        Stage.Until(() => GoldenCupManager.TableInfo == null);
        Stage.Until(() =>
        {
            Assert.True(ScreenLock.IsLock || ScreenMultiLock.IsLock);
            return PopupManager.CurrentPopup is LeagueRewardPopup;
        });
    }

    /// <summary>The other computer has claimed the reward, but the exchange didn't answer there.</summary>
    [Fact]
    public void A_reward_that_was_claimed_at_another_computer_comes_here()
    {
        Clear(200);
        SetTime(seasonStart.AddDays(8));
        int coins = Coins;
        // Claims the reward without fetching it, as the other computer did. CheckTableInfo then
        // has to find out that the season is over, so that the result is due here.
        Assert.True(Stage.Until(RequestGetChampionsLeagueReward()));
        Stage.Until(GoldenCupManager.CheckTableInfo());
        Assert.True(GoldenCupInvitation.IsResultDue());
        GoldenCupInvitation.ShowResult().Forget();
        Stage.Until(() => PopupManager.CurrentPopup is LeagueRewardPopup);
        Assert.Equal(coins + 300, Coins);
    }

    [Fact]
    public void Players_meet_at_one_table()
    {
        Clear(3);
        // Both values must be read now, because the account is forgotten next and Begin then logs
        // in a different player.
        string me = ChampionsLeagueManager.MyId!, table = GoldenCupManager.TableInfo!.tableId;
        KaironHelper.Forget();
        PlayerState.Forget();
        Begin();
        Assert.Equal(0, GoldenCupManager.GetCurrentRoundIndex());
        Clear(1);
        // The newcomer takes the tenth seat at the first player's table, where that player's three
        // rounds show as three trophies.
        Assert.Equal((table, 10), (GoldenCupManager.TableInfo!.tableId, GoldenCupManager.TableInfo.users.Count));
        Assert.Equal(3, GoldenCupManager.TableInfo.users[me].TrophyCount);

        // The bots at the table go on winning trophies.
        int before = Trophies();
        SetTime(seasonStart.AddDays(4));
        Stage.Until(GoldenCupManager.SyncWithServer());
        Assert.InRange(Trophies(), before + 10, before + 200);
        Assert.True(Stage.Until(GoldenCupManager.RefreshUsers()));
        // The names are those of the other nine players.
        Assert.Equal(9, GoldenCupManager.Names.Count);

        int Trophies() => GoldenCupManager.TableInfo!.users.Values.Sum(user => user.TrophyCount);
    }

    /// <summary>
    /// Developers can play in databases of their own. Afterwards, they find their place at the players' table as they've left it.
    /// </summary>
    [Fact]
    public void Developers_can_meet_elsewhere_than_players()
    {
        Clear(3);
        string table = GoldenCupManager.TableInfo!.tableId;
        Profile.SetUserLv(Profile.DeveloperBit);
        // Each entry is a database and the rounds expected there. Database 2 begins with none and
        // gets one round. Database 0 still has the three rounds and the same table, and on the
        // return to database 2 its one round is there again. PlayerState is forgotten each time,
        // so the counts can't come from this computer's memory, while the account stays the same.
        foreach (var (place, rounds) in ((int, int)[])[(2, 0), (0, 3), (2, 1)])
        {
            LoadingHandler.UseTestDB = place;
            PlayerState.Forget();
            Begin();
            Assert.Equal((rounds, rounds == 3), (GoldenCupManager.GetCurrentRoundIndex(), GoldenCupManager.TableInfo?.tableId == table));
            if (rounds == 0) Clear(1);
            int users = GoldenCupManager.TableInfo!.users.Count;
            // Dummies can be added everywhere but in the players' database. A table has at most
            // ten seats, so a dummy at a full one leaves the count at ten.
            Assert.Equal(place != 0, Stage.Until(ChampionsLeagueManager.AddDummy()));
            if (place == 0) continue;
            Stage.Until(ChampionsLeagueManager.RequestGetChampionsLeagueTableByTableId(GoldenCupManager.TableInfo.tableId));
            Assert.Equal(Math.Min(users + 1, 10), GoldenCupManager.TableInfo!.users.Count);
        }
        // An unknown database gets no tables: else there could be any number of them.
        var elsewhere = new ChampionsLeagueProtocol.UpdateChampionsLeagueProgress("", "elsewhere", "", LeagueInfo!.seasonId, 1);
        Assert.Null(Stage.Until(Server.Ask(elsewhere)).Value!.TableInfo);
    }

    [Fact]
    public void The_table_waits_for_slow_services()
    {
        Clear(1);
        // With each answer six seconds late, the rows must still appear in the cup's own popup,
        // and no error may take its place.
        Backend.Faults.SlowSeconds = 6;
        Backend.Faults["championsLeague_v2"] = Fault.Slow;
        GoldenCupPopup.Open().Forget();
        Stage.Until(() => World.Find("rows")?.Children.Count > 0);
        Assert.IsType<GoldenCupPopup>(PopupManager.CurrentPopup);
    }

    /// <summary>A player who has never played for the cup is invited to it once. After a reward, the invitation comes again.</summary>
    [Fact]
    public void Another_invitation_to_the_cup_comes_only_after_a_reward()
    {
        // The player never clears a round in the first season, so there is nothing to be paid. The
        // mark therefore stays set into the next season, and only the reward claimed on day 15
        // takes it away.
        GoldenCupManager.DidShowAlarmPopupThisSeason = true;
        SetTime(seasonStart.AddDays(8));
        Stage.Until(GoldenCupManager.CheckTableInfo());
        Assert.Equal((true, false), (GoldenCupManager.CanParticipate, GoldenCupManager.CanShowAlarmPopup));
        Clear(1);
        SetTime(seasonStart.AddDays(15));
        Assert.True(Stage.Until(GoldenCupManager.RequestGetReward()));
        Stage.Until(() => GoldenCupManager.CanShowAlarmPopup);
    }

    [Fact]
    public void A_table_that_is_gone_is_told_from_services_that_are()
    {
        Clear(1);
        string mine = GoldenCupManager.TableInfo!.tableId;
        Assert.Equal(RequestResult.Ok, Ask(mine));
        Assert.Equal(RequestResult.NoTable, Ask("another"));
        Backend.Faults["championsLeague_v2"] = Fault.Failing;
        Assert.Equal(RequestResult.NetworkUnreachable, Ask(mine));
        // A failed request mustn't cost the player the table that is already known.
        Assert.Equal(mine, GoldenCupManager.TableInfo?.tableId);

        RequestResult Ask(string table) => Stage.Until(ChampionsLeagueManager.RequestGetChampionsLeagueTableByTableId(table));
    }

    /// <summary>The season also ends if this computer couldn't report the last round.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_season_that_was_paid_elsewhere_or_is_lost_is_over_here_too(bool isPaid)
    {
        // The services know of two rounds and the computer of three. When the season is over, the
        // services' word must win, or the player would wait for a reward that can't come.
        Clear(2);
        Backend.Faults["championsLeague_v2"] = Fault.Failing;
        Clear(1);
        Backend.Faults.Mend();
        SetTime(seasonStart.AddDays(8));
        if (isPaid) Assert.True(Stage.Until(ChampionsLeagueManager.RequestGetChampionsLeagueReward()));
        else Backend.InTurn(() => Backend.Get<ChampionsLeague>().Forget(ChampionsLeagueManager.MyId!));
        Kill();
        Assert.Equal((true, false, false), State);
    }

    [Fact]
    public void Damaged_records_never_stop_the_start()
    {
        Clear(2);
        // Tries eight cases: unfinished JSON, an array, an empty object and a number under each of
        // two keys. The keys are built once, before the first record is damaged. Kill writes the
        // damaged text to the folder and starts from it, and the two rounds must be there all the
        // same.
        foreach (string key in (string[])["ChampionsLeagueTableData_", $"CL_Info__{GoldenCupManager.TableInfo!.seasonId}"])
            foreach (string text in (string[])["{", "[]", "{}", "7"])
            {
                Preferences.SetText(key, text);
                Kill();
                Assert.Equal(2, GoldenCupManager.GetCurrentRoundIndex());
            }
    }
}
