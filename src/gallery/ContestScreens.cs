namespace Zephra;

/// What players compete in, alone and with others.
static class ContestScreens
{
    public static readonly GalleryScreen[] All =
    [
        MedalRush("medalrush", medals: 2),
        MedalRush("medalrush-none", medals: 0),
        MedalRush("medalrush-third", medals: 3, isWon: true),
        League("starleague", stars: 14),
        League("starleague-result", stars: 34, isOver: true),
        League("starleague-late", stars: 0, isOver: true),
        GalleryScreen.Popup("starleague-start", StarLeagueAlarmPopup.Open),
        Reward("leaguereward", LeagueLook.Star, "coin", 500),
        Reward("leaguereward-fly", LeagueLook.Star, "coin", 500, isClaimed: true),
        Reward("leaguereward-hammer", LeagueLook.Cup, "hammer", 2),
        Reward("leaguereward-thunder", LeagueLook.Star, "thunder", 1),
    ];

    /// Some are called like nobody should be.
    static readonly (string Name, int Score)[] rivals =
    [
        ("Marisol", 41), ("ゆい", 38), ("Big Ben", 33), ("Aleksandra Nowakowska", 30), ("Жанна", 27), ("하늘", 26), ("wind_rider_77", 22),
        ("<size=90>BIG</size>", 21), ("نور", 19), ("สายลม", 17), ("风筝", 16), ("{0}", 12), ("PLAY", 9), ("ö", 3), ("Rosa", 0),
    ];

    /// A streak that counts.
    public static void BeginRush(int medals)
    {
        MedalRushManager.CheatStart();
        MedalRushManager.MedalRushCount = medals;
    }

    /// A ranking that counts, for so long.
    public static void BeginLeague(int rank, TimeSpan? remaining = null)
    {
        int ranking = 2301;
        Root.Data.gameData.record.currentLevelIndex = Math.Max(40, Root.Data.gameData.record.currentLevelIndex);
        ServerTime.Instance.Set(StarLeagueManager.GetRankingEndTime(ranking).AddHours(8) - (remaining ?? new(19, 42, 8)));
        StarLeagueManager.GetLastRankingRank = rank;
        Preferences.SetInt("NEW_RANKING_INDEX", ranking);
        StarLeagueManager.SetPopupIndex();
    }

    static GalleryScreen League(string name, int stars, bool isOver = false) => new(name, stage =>
    {
        BeginLeague(rank: 4, remaining: isOver ? -TimeSpan.FromHours(1) : null);
        Preferences.SetText("PELLOR_TEMPLATE_TEMP_NAME", "Mika");
        FirebaseRanking.Watch("me", rivals.Select((rival, i) => new RankingInfo($"{i}", rival.Score, rival.Name)).Append(new("me", stars, "Mika"))
            .ToDictionary(row => row.id));
        Gallery.Popup(stage, StarLeaguePopup.Open, isOver ? 1 : 1.2);
    });

    static GalleryScreen Reward(string name, LeagueLook league, string item, int count, bool isClaimed = false) => new(name, stage =>
    {
        Wallet.LoadFromJson("""["coin", 1750]""");
        Gallery.Popup(stage, () => LeagueRewardPopup.Open(league, item, count), 1.4);
        if (!isClaimed) return;
        stage.Tap("btnClaim");
        stage.Seconds(0.9);
    });

    static GalleryScreen MedalRush(string name, int medals, bool isWon = false) => new(name, stage =>
    {
        BeginRush(medals);
        Gallery.Popup(stage, () => MedalRushPopup.Open(isWon), isWon ? 1.4 : 1);
    });
}
