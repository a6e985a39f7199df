/*
 * Shows the race's popups, its banner and its lobby icon for standings made up from a few scores.
 * Screen passes the standings straight to a popup, together with a season document. Begin instead
 * turns them into answers of a faked server, so the result popup, the ready popup and the lobby
 * obtain the race through the game's own requests. Both paths sign in as "me", the id that Race
 * gives to the first racer, which is how the game recognises the player.
 */
using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>Gallery screens of the race, from its beginning to the reward.</summary>
static class RaceScreens
{
    /// <summary>
    /// In the order of the scores given to Race, the player first, so Race takes at most five
    /// scores. Race(11, 15, 9, 4, 0) puts Marisol first in lane 2 and the player second in lane 1:
    /// ranks follow the sorted scores, lanes the original order. Equal scores keep their order, so
    /// the player wins a tie.
    /// </summary>
    static readonly string[] names = ["You", "Marisol", "Yui", "Big Ben", "Noah"];

    /// <summary>
    /// Keyed by rank as text. Ended looks its reward up here, so it accepts ranks 1 to 3 and throws
    /// for others.
    /// </summary>
    static readonly Dictionary<string, Dictionary<string, int>> prizes = new()
    {
        ["1"] = new() { ["doubleball"] = 2, ["laser"] = 2, ["hammer"] = 2, ["coin"] = 500, ["thunder"] = 2 },
        ["2"] = new() { ["coin"] = 300, ["hammer"] = 1, ["thunder"] = 1 },
        ["3"] = new() { ["doubleball"] = 1, ["thunder"] = 1 },
    };

    /// <summary>
    /// Must stay below the names and prizes: static fields are initialized from top to bottom, and
    /// the calls of Race and Ended in this list already read both.
    /// </summary>
    public static readonly GalleryScreen[] All =
    [
        Screen("race", Race(11, 15, 9, 4, 0), TolvarRaceProgressPopup.Open),
        Screen("race-prize", Race(11, 15, 9, 4, 0), TolvarRaceProgressPopup.Open, 3, "btnMedal"),
        Screen("race-end", Race(15, 15, 15, 14, 3) with { IsOver = true }, TolvarRaceProgressPopup.Open, 3),
        Screen("raceenter", LeaderboardData.None, TolvarRaceEnterPopup.Open),
        Screen("raceenter-again", Ended(2), TolvarRaceEnterPopup.Open),
        Screen("raceenter-lost", Race(11, 15, 15, 15, 0) with { IsOver = true }, TolvarRaceEnterPopup.Open),
        Screen("raceenter-closed", LeaderboardData.None, TolvarRaceEnterPopup.Open, isJoinable: false),
        Screen("racereward-medal", Ended(1), TolvarRaceRewardPopup.Open, 1.3),
        .. Enumerable.Range(1, 3).Select(rank => Screen($"racereward-{rank}", Ended(rank), TolvarRaceRewardPopup.Open, 4)),
        Result("racebanner", Race(11, 15, 9, 4, 0)),
        Result("racebanner-start", LeaderboardData.None),
        Result("racebanner-landed", Race(15, 15, 12, 9, 4)),
        Result("racebanner-end", Ended(2)),
        new("racebanner-ready", stage =>
        {
            // The server has to be faked before the popup opens and asks for the race.
            Begin(Race(11, 15, 9, 4, 0));
            Root.Data.gameData.record.currentLevelIndex = 36;
            ContestScreens.BeginRush(2);
            Gallery.Popup(stage, () => ReadyPopup.Open(Root.Data.pack[36], GAME_MODE.NORMAL), 5);
        }),
        Icon("raceicon-start", LeaderboardData.None),
        Icon("raceicon", Race(11, 15, 9, 4, 0)),
        Icon("raceicon-end", Ended(2)),
    ];

    /// <summary>Returns a race in which the racers have these scores, the player's first.</summary>
    static LeaderboardData Race(params int[] scores) =>
        new("race", false, [.. scores.Select((score, i) => (Id: i == 0 ? "me" : $"p{i}", score, i)).OrderByDescending(racer => racer.score)
            .Select((racer, rank) => new TolvarRaceItemData(racer.Id, names[racer.i], racer.score, rank + 1, racer.i + 1))],
            new Dictionary<string, int>());

    /// <summary>
    /// The player has 15 points, and rivals placed ahead get 16. Rank 2 gives 15, 16, 12, 9, 0 and
    /// rank 3 gives 15, 16, 16, 9, 0, so the player's place in the standings matches the reward.
    /// </summary>
    static LeaderboardData Ended(int rank) =>
        Race(15, rank > 1 ? 16 : 14, rank > 2 ? 16 : 12, 9, 0) with { IsOver = true, Reward = prizes[$"{rank}"] };

    static RankingDocument Season(bool isJoinable = true)
    {
        // The times are reckoned from the moment of the call, so the time left looks the same
        // whenever the gallery runs.
        var now = ServerTimeManager.UtcNow;
        // The goal of 15 is the score at which the races above count as finished, so change them
        // together.
        return new("zephra-race1-18", 18, "race", now + new TimeSpan(18, 40, 13), now.AddHours(30), isJoinable, [50, 150, 400], prizes,
            JObject.FromObject(new { goal = 15, minimumLevelToClaimReward = new Dictionary<string, int> { ["1"] = 10 } }));
    }

    /// <summary>
    /// The standings are made when the list is initialized, but the season is created inside the
    /// callback, so its times start when the screen is shown.
    /// </summary>
    static GalleryScreen Screen(string name, LeaderboardData race, Func<TolvarRaceData, Task> open, double seconds = 3.2,
        string? tapped = null, bool isJoinable = true) => new(name, stage =>
    {
        KaironHelper.Pretend("me");
        Gallery.Popup(stage, () => open(new(Season(isJoinable), race)), seconds);
        if (tapped == null) return;
        stage.Tap(tapped);
        stage.Seconds(0.2);
    });

    /// <summary>Lets the services answer with this race.</summary>
    static void Begin(LeaderboardData race)
    {
        KaironHelper.Pretend("me");
        // Carries the same id as the document from Season, which ties the group to that race.
        TolvarHelper.GroupDocument group = new(race.GroupId, "zephra-race1-18");
        // The key joins name and lane, for example "Marisol|2", and the lane is repeated in the
        // racer's data. As lanes differ, no two keys collide.
        var racers = race.Items.ToDictionary(item => $"{item.Name}|{item.LaneNumber}",
            item => (TolvarHelper.Racer?)new TolvarHelper.Racer(item.UserId, item.Score,
                JObject.FromObject(new { laneNumber = item.LaneNumber })));
        // The answer is chosen by the type the caller expects. A race without racers yields no
        // group, so the player appears not to have joined yet, while the season itself is still
        // offered. Requests of other types get null.
        Server.Fake(call => call switch
        {
            Call<TolvarHelper.Documents> => new TolvarHelper.Documents([Season()], racers.Count > 0 ? [group] : []),
            Call<TolvarHelper.Race> => new TolvarHelper.Race(group, race.IsOver, null, racers, null),
            Call<TolvarHelper.Prize> => new TolvarHelper.Prize(new(race.Reward)),
            Call<object> => new object(),
            _ => null,
        });
    }

    static GalleryScreen Result(string name, LeaderboardData race) => new(name, stage =>
    {
        Begin(race);
        Root.Data.gameData.record.currentLevelIndex = 36;
        PiggyBankManager.SetIntroduced();
        StarLeagueManager.SetPopupIndex(); // otherwise the star league might be announced, too
        Gallery.Popup(stage, () => ResultPopup.Open(new(36, true, 3)), 5);
    });

    static GalleryScreen Icon(string name, LeaderboardData race) => new(name, stage =>
    {
        Begin(race);
        TolvarRaceHelper.SkipInvitation();
        // Builds the lobby's entry within this one, after the server has been faked, so that the
        // icon finds the race.
        LobbyScreens.Lobby(name, cleared: 36).Build(stage);
        stage.Seconds(1);
    });
}
