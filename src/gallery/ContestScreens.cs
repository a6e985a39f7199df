/*
 * Builds gallery entries for the contests, with made-up rivals and a server clock set to a chosen
 * moment. The Begin methods write the state of a contest, and the helpers that make entries call
 * them before they open a pop-up or show a page. For the golden cup, a fake server also answers
 * the game's requests, so that the managers load the table in their usual way. The state is
 * static, and other screens can use the public Begin methods too.
 */
using QarthModule.ChampionsLeague;
using QarthModule.TeamRef;
using static QarthModule.ChampionsLeague.ChampionsLeagueProtocol;

namespace Zephra;

/// <summary>Gallery screens of the contests: golden cup, star league and medal rush.</summary>
static class ContestScreens
{
    public static readonly GalleryScreen[] All =
    [
        MedalRush("medalrush", medals: 2),
        MedalRush("medalrush-none", medals: 0),
        MedalRush("medalrush-third", medals: 3, isWon: true),
        League("starleague", stars: 14),
        League("starleague-result", stars: 34, isOver: true),
        new("starleague-loading", stage =>
        {
            BeginLeague(rank: 4);
            UserNickNameManager.keptName.Value = "Mika"; // else the game would ask for a name first
            Gallery.Popup(stage, StarLeaguePopup.Open);
        }),
        League("starleague-late", stars: 0, isOver: true),
        GalleryScreen.Popup("starleague-start", StarLeagueAlarmPopup.Open),
        Cup("goldencup", trophies: 3, () => GoldenCupPopup.Open()),
        Cup("goldencup-result", trophies: 18, () => GoldenCupPopup.Open(), isOver: true),
        Cup("cuppopups-start", trophies: 0, GoldenCupAlarmPopup.Open),
        GalleryScreen.Popup("cuppopups-help", GoldenCupHelpPopup.Open),
        Cup("cupresult", trophies: 8, () => GoldenCupResultPopup.Open(new(7, true, 3)), seconds: 5),
        Cup("cupresult-stars", trophies: 8, () => GoldenCupResultPopup.Open(new(7, true, 3)), seconds: 1.6),
        Cup("cupresult-lost", trophies: 7, () => GoldenCupResultPopup.Open(new(7, false, 0)), seconds: 2),
        Cup("cupresult-first-lost", trophies: 0, () => GoldenCupResultPopup.Open(new(0, false, 0)), seconds: 2),
        Page("cuppage", trophies: 7, () => new GoldenCupPage()),
        new("cuppage-over", stage =>
        {
            // The page first appears while the season still runs. Then the clock jumps ahead by
            // exactly the time that remains, so the season ends while the page is open.
            BeginCup(stage, trophies: 7);
            Show(stage, new GoldenCupPage());
            ServerTime.Instance.Set(ServerTimeManager.UtcNow + GoldenCupManager.GetRemainTime());
            stage.Seconds(2);
        }),
        Page("cuppopups-icon", trophies: 0, () => new MainPage(),
            () => GoldenCupTutorialPopup.Open(World.Find(nameof(IconGoldenCup))!.Offset)),
        new("cuppopups-map-closed", stage =>
        {
            // This is level 118. No cup is set up here, unlike on the other map screen, where all
            // levels are cleared and a cup runs.
            Root.Data.gameData.record.currentLevelIndex = 117;
            Show(stage, new LevelPage());
        }),
        Page("cuppopups-map", trophies: 7, () => new LevelPage()),
        Reward("leaguereward", LeagueLook.Star, "coin", 500),
        Reward("leaguereward-fly", LeagueLook.Star, "coin", 500, isClaimed: true),
        Reward("leaguereward-hammer", LeagueLook.Cup, "hammer", 2),
        Reward("leaguereward-thunder", LeagueLook.Star, "thunder", 1),
    ];

    /// <summary>The other players. Some have names that could break the layout.</summary>
    static readonly (string Name, int Score)[] rivals =
    [
        ("Marisol", 41), ("ゆい", 38), ("Big Ben", 33), ("Aleksandra Nowakowska", 30), ("Жанна", 27), ("하늘", 26), ("wind_rider_77", 22),
        ("<size=90>BIG</size>", 21), ("نور", 19), ("สายลม", 17), ("风筝", 16), ("{0}", 12), ("PLAY", 9), ("ö", 3), ("Rosa", 0),
    ];

    /// <summary>Sets up a medal rush.</summary>
    public static void BeginRush(int medals)
    {
        // The count is set after the start, so nothing that the start does can overwrite it.
        MedalRushManager.CheatStart();
        MedalRushManager.MedalRushCount = medals;
    }

    /// <summary>Sets up a star league. The player has the given rank, and the league ends after the given time.</summary>
    public static void BeginLeague(int rank, TimeSpan? remaining = null)
    {
        const int ranking = 2301; // the first ranking of week 231
        // Raises the player to the level at which the star league opens, but never lowers one who
        // is further on.
        Root.Data.gameData.record.currentLevelIndex = Math.Max(Opening.StarLeague.Level - 1,
            Root.Data.gameData.record.currentLevelIndex);
        // Rankings end by Pacific time, which is eight hours behind UTC.
        ServerTime.Instance.Set(StarLeagueManager.GetRankingEndTime(ranking).AddHours(8) - (remaining ?? new(19, 42, 8)));
        StarLeagueManager.rank.In(ranking).Value = rank;
        FirebaseRanking.group.In(ranking).Value = 1;
        // The clock, the rank and the group are set by now, so the search for the ranking can find
        // them.
        FirebaseRanking.FindRanking();
        StarLeagueManager.SetPopupIndex();
    }

    static GalleryScreen League(string name, int stars, bool isOver = false) => new(name, stage =>
    {
        // The remaining time is subtracted from the end, so minus one hour puts the clock one hour
        // after it. Null leaves the default of 19:42:08 before the end.
        BeginLeague(rank: 4, remaining: isOver ? -TimeSpan.FromHours(1) : null);
        UserNickNameManager.keptName.Value = "Mika";
        // The 15 rivals get the ids "0" to "14" and the player "me". The ids must differ, because
        // ToDictionary throws on a duplicate. By score alone, 14 stars come twelfth and 34 come
        // third.
        FirebaseRanking.Watch("me", rivals.Select((rival, i) => new RankingInfo($"{i}", rival.Score, rival.Name))
            .Append(new("me", stars, "Mika"))
            .ToDictionary(row => row.id));
        Gallery.Popup(stage, StarLeaguePopup.Open, isOver ? 1 : 1.2);
    });

    /// <summary>
    /// Sets up a golden cup two days before the season's end, or after it. The player has cleared all main levels, and has this number of
    /// trophies at a table of ten.
    /// </summary>
    static void BeginCup(Stage stage, int trophies, bool isOver = false)
    {
        const string me = "me";
        var end = new DateTimeOffset(2026, 5, 14, 8, 0, 0, default);
        // The fractions are parts of a day: 0.1 is 2 hours and 24 minutes after the end, and -2.2
        // is 2 days, 4 hours and 48 minutes before it.
        ServerTime.Instance.Set(end.UtcDateTime.AddDays(isOver ? 0.1 : -2.2));
        // The count is one more than the last index, which stands for a player with no main level
        // left.
        Root.Data.gameData.record.currentLevelIndex = Root.Data.pack.levelRecords.Count;
        Wallet.LoadFromJson("""["coin", 1250]""");
        UserNickNameManager.keptName.Value = "Mika";
        long start = end.AddDays(-7).ToUnixTimeMilliseconds();
        long finish = end.ToUnixTimeMilliseconds();
        // Nine rivals take the numbers 0 to 8 and the player takes 9, which makes ten. Rival
        // scores are halved and rounded down, so 41 becomes 20 and the ninth rival's 19 becomes 9.
        // A player with 18 trophies is therefore third, and one with 8 is last.
        ChampionsLeagueTable table = new("1", "1", start, finish, [new(9, me, (ushort)trophies, 0, false),
            .. rivals.Take(9).Select((rival, i) => new ChampionsLeagueUser((byte)i, rival.Name, (ushort)(rival.Score / 2), 0, false))]);
        // Must be in place before the requests below. A player without trophies gets no table, a
        // claim returns only the player with the trophies at 0, a request for team users gets one
        // entry for each id asked for, and any other call gets null.
        Server.Fake(call => call switch
        {
            GetChampionsLeague => new GetChampionsLeagueResp("1", start, finish, 0, 0, [],
                [new("coin", 300), new("coin", 150), new("coin", 80), new("hammer", 1)], []),
            GetChampionsLeagueTableByUserId => new TableResp(trophies > 0 ? table : null),
            GetChampionsLeagueReward => new RewardResp(true, table with { Users = [new(9, me, 0, 0, true)] }),
            TeamProtocol.EntryReq { Api: "Team/getUsers", Data: var asked } => new TeamProtocol.EntryResp(ErrorCode.None,
                FlatMessage.Write(new TeamProtocol.GetUsersResp(
                    [.. FlatMessage.Read<TeamProtocol.GetUsersReq>(asked).Uids.Select(id => new TeamProtocol.UserSimpleInfo(id))]))),
            _ => null,
        });
        // The same id stands in the player's row of the table, which is how the game can tell that
        // row from the rivals'.
        KaironHelper.Pretend(me);
        ChampionsLeagueManager.MyId = me;
        // Each step runs to its end before the next begins, so the data is loaded before any
        // pop-up or page is made.
        stage.Until(ChampionsLeagueManager.RequestGetChampionsLeague());
        stage.Until(GoldenCupManager.SyncWithServer());
    }

    static GalleryScreen Cup(string name, int trophies, Func<Task> open, bool isOver = false, double seconds = 1.2) => new(name, stage =>
    {
        BeginCup(stage, trophies, isOver);
        BeginRush(3);
        StarLeagueManager.SetLastRankingRank(12);
        StarLeagueManager.SetPopupIndex();
        PiggyBankManager.SetIntroduced();
        Gallery.Popup(stage, open, seconds);
        if (!isOver) return;
        stage.Until(() => GoldenCupManager.TableInfo == null); // the claim waits until the game is saved
        stage.Seconds(0.3);
    });

    /// <summary>
    /// The page comes as a function because it must be constructed after the cup is set up. A
    /// finished page as the argument would be built too early, before the data exists.
    /// </summary>
    static GalleryScreen Page(string name, int trophies, Func<PageHandler> build, Func<Task>? open = null) => new(name, stage =>
    {
        BeginCup(stage, trophies);
        UpdatePopup.SetSeen();
        // These marks are set before the page is shown, so that the alarm and the tutorial count
        // as seen when it opens.
        GoldenCupManager.DidShowAlarmPopupThisSeason = GoldenCupManager.DidShowTutorial = true;
        Show(stage, build());
        if (open != null) Gallery.Popup(stage, open);
    });

    static void Show(Stage stage, PageHandler page)
    {
        // The page has to be in the scene first, because the change below is given only its name.
        new SceneObject("scene") { new PageParent(), page.Owner }.SetParent(null);
        PageManager.Change(page.GetName());
        stage.Seconds(1);
    }

    static GalleryScreen Reward(string name, LeagueLook league, string item, int count, bool isClaimed = false) => new(name, stage =>
    {
        Wallet.LoadFromJson("""["coin", 1750]""");
        Gallery.Popup(stage, () => LeagueRewardPopup.Open(league, item, count), 1.4);
        if (!isClaimed) return;
        // Reached only by the screen of a claimed reward. The short wait after the tap catches the
        // reward on its way.
        stage.Tap("btnClaim");
        stage.Seconds(0.9);
    });

    static GalleryScreen MedalRush(string name, int medals, bool isWon = false) => new(name, stage =>
    {
        BeginRush(medals);
        Gallery.Popup(stage, () => MedalRushPopup.Open(isWon), isWon ? 1.4 : 1);
    });
}
