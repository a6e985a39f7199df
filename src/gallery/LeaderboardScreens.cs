/*
 * Shows the leaderboards with made-up players and teams in place of the server's. `Board` signs in
 * as "me", fakes the answers to the server calls, and then builds the lobby's ranking screen,
 * which asks for them. The fake has to be in place before that.
 */
using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>Gallery screens of the leaderboards.</summary>
static class LeaderboardScreens
{
    /// <summary>
    /// `Players` repeats these nine to fill a long list. Some have no team, and the names include
    /// markup, an ampersand and Korean and Chinese letters, so that such text is seen in the rows
    /// too.
    /// </summary>
    static readonly (string Name, string? Team, int Badge, int Cup, int Level)[] players =
    [
        ("Marisol", "Cloud Walkers", 0, 14, 2840), ("Tobi & Kiki", "Night Kites", 4, 9, 2789),
        ("wind_rider_77", "Paper Tigers", 5, 11, 2787),
        ("Aleksandra Nowakowska", "The Pinwheel Society", 3, 3, 2653), ("Noah", null, 0, 0, 2609), ("Yui", "Green Leaves", 7, 6, 2586),
        ("<b>Big</b> Ben", "Night Kites", 4, 0, 2543), ("두부엄마", "구름 위의 산책", 11, 2, 2410), ("再来一局", null, 0, 1, 2300),
    ];

    public static readonly GalleryScreen[] All =
    [
        Board("ranking", mine: 1005),
        Board("ranking-mine", mine: 3),
        Board("ranking-team", mine: 1005, stage => stage.Tap("btnTeam")),
        Board("ranking-friends", mine: 2, stage => stage.Tap("btnFriends")),
        Board("ranking-bubble", mine: 1005, stage =>
            stage.Tap(World.All<LeaderboardItem>().Single(item => item.Owner.All<Label>().Any(label => label.Text == "Yui")).Owner)),
        Board("ranking-offline", mine: -1),
    ];

    /// <summary>
    /// `mine` is the player's index among the 1010. Below 0, each call is answered with null, as if
    /// offline. Friends are the first six, so the player is among them with 2 but not with 1005.
    /// </summary>
    static GalleryScreen Board(string name, int mine, Action<Stage>? then = null) => new(name, stage =>
    {
        KaironHelper.Pretend("me");
        var all = Players(1010, mine);
        Server.Fake(call => mine < 0 ? null : call switch
        {
            Call<PellorHelper.Players> => new PellorHelper.Players(all, all),
            Call<PellorHelper.Friends> => new PellorHelper.Friends(all[..6]),
            Call<PellorHelper.Teams> => new PellorHelper.Teams(30, Teams(), Teams()),
            _ => null,
        });
        // Uses `Build` and not `Show`, which would delete the saved data first.
        Gallery.Find("lobby-ranking")!.Build(stage);
        then?.Invoke(stage);
        stage.Seconds(0.5);
    });

    public static PellorHelper.Player[] Players(int count, int mine) =>
    [
        .. Enumerable.Range(0, count).Select(i =>
        {
            var (name, team, badge, cup, level) = players[i % players.Length];
            var info = team == null ? null
                : JObject.FromObject(new { teamInfo = new { teamId = team, teamName = team, metaData = new { badgeIndex = badge } } });
            // Each further round of nine is 300 levels lower, but not below 30: index 20 is the
            // third player in the third round, 2787 - 600 = 2187. The player keeps the listed
            // level within the first nine, and has 23 further down.
            return i == mine ? new("me", "You", i < players.Length ? level : 23, cup, info)
                : new PellorHelper.Player($"p{i}", name, Math.Max(30, level - i / players.Length * 300), cup, info);
        }),
    ];

    static PellorHelper.Team[] Teams() =>
        [.. players.Where(player => player.Team != null).Select((player, i) =>
            new PellorHelper.Team($"t{i}", player.Team, 5210 - 130 * i, 30 - i, JObject.FromObject(new { badgeIndex = player.Badge })))];
}
