/*
 * Builds the pictures of the team tab without a real server. All entries but the two tutorials go
 * through Tab, which pretends to be a fixed player, lets Server.Fake answer from the tables teams
 * and members, builds a lobby screen and then runs the entry's own taps. Chat takes another way:
 * ToMessage turns the table lines into messages that Tab hands to the TeamDBController. The order
 * matters, as the taps need a tab that already has its data.
 */
using QarthPlatform.Trovan;
using QarthPlatform.Trovan.Kit;
using static QarthPlatform.Trovan.Database.TeamCalls;

namespace Zephra;

/// <summary>Gallery screens of teams, for players who look for a team, are in one, or lead one.</summary>
static class TeamScreens
{
    /// <summary>
    /// Mine is the id of the player's own team and also of the first sample team, so the team that
    /// the player is in, or waits for, is Cloud Walkers.
    /// </summary>
    const string Me = "me", Mine = "c81e7d42f0";

    /// <summary>
    /// The first entry also supplies the details for TeamReadInfo, whatever team is asked for. A
    /// search compares names only and ignores case: "paper" finds Paper Tigers alone, "papre" finds
    /// nothing.
    /// </summary>
    static readonly (string Name, string Description, int Badge, int Members)[] teams =
    [
        ("Cloud Walkers", "We fly every evening. Be kind!", 0, 17), ("Night Kites", "", 63, 29),
        ("Paper Tigers", "Small, but we never miss a cup.", 31, 8),
        ("The Pinwheel Society", "", 7, 22), ("<b>Green</b> Leaves", "", 15, 30), ("Thunder Club", "", 56, 12),
        ("Les Cerfs-volants", "", 34, 25), ("구름 위의 산책", "", 46, 3), ("WWWWWWWWWWWWWWWWWWWW", "", 61, 19), ("نادي الرياح", "", 20, 14),
    ];

    /// <summary>
    /// The index gives the id, from p0 to p10. HeartRequests names p1 and p7 by hand, so an entry
    /// inserted above them would give those requests the wrong sender.
    /// </summary>
    static readonly (string Name, string Rank, int Level, int Crown)[] members =
    [
        ("Marisol", "Member", 305, 14), ("ゆい", "Co-Leader", 261, 9), ("Big Ben", "Leader", 223, 11), ("Тимур", "Member", 186, 3),
        ("민서", "Member", 153, 6),
        ("Aleksandra Nowakowska", "Member", 130, 2), ("<size=90>BIG</size>", "Member", 88, 0), ("WWWWWWWWWWWWWWW", "Co-Leader", 60, 1),
        ("نور", "Member", 26, 0), ("ฟ้าใส", "Member", 25, 0), ("Sam_the_bat", "Member", 19, 0),
    ];

    /// <summary>
    /// Runs from the oldest message to the newest, with Hours as the age at the time the screen is
    /// built. Type n is a normal message, s a system message, and anything else a request to join.
    /// </summary>
    static readonly (string Who, string Type, string Text, double Hours)[] lines =
    [
        ("Yui", "s", "Yui joined the team!", 50), ("PuffinKing_2009", "s", "PuffinKing_2009 has been kicked out by Big Ben!", 47),
        ("Тимур", "n", "Кто знает, как пройти уровень 187? Там два замка и один ключ", 40), ("민서", "n", "왼쪽 벽을 먼저 노려 보세요", 39),
        ("Mika", "n", "I shot the key first, then the locks opened by themselves. After that it is easy: keep to the left wall.", 38),
        ("ฟ้าใส", "s", "ฟ้าใส joined the team!", 1.8), ("ゆい", "n", "よろしくね！今夜もみんなで飛ぼう", 1.7), ("جاد", "s", "جاد joined the team!", 1.6),
        ("نور", "n", "استخدم المطرقة في الصف الأخير،\nثم صوّب نحو اليسار", 1.2), ("Mika", "n", "Thanks, the hammer did it!", 1),
        ("Big Ben", "n", "Level 224!\nYEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEES!", 0.8), ("Anneliese Baumgartner", "j", "", 0.5),
    ];

    public static readonly GalleryScreen[] All =
    [
        Tab("teams", rank: ""),
        Tab("teamsearch", rank: "", then: stage => Search(stage, "paper")),
        Tab("teamsearch-none", rank: "", then: stage => Search(stage, "papre")),
        Tab("teamcreate", rank: "", then: stage =>
        {
            stage.Tap("btnCreate");
            Write(stage, "teamName", "Kite Club 72");
            Write(stage, "teamDesc", "We fly after dinner. New pilots are welcome!");
        }),
        Tab("teamcreate-early", rank: "", then: stage =>
        {
            stage.Tap("btnCreate");
            // Nothing has been written yet, so this shows how the form answers when it is sent
            // without a name.
            stage.Tap("createButton");
        }),
        Tab("teamcreate-badge", rank: "", then: stage =>
        {
            stage.Tap("btnCreate");
            stage.Tap("badgeBrowseButton");
        }),
        Tab("team", rank: "Member"),
        Tab("teamchat", rank: "Leader", then: stage =>
        {
            Write(stage, "chatInputField", "Good night, see you all tomorrow!");
            stage.Press(Key.Enter);
            // Waits for a state instead of a fixed time: there must be exactly one draft, and it
            // must be marked as late. With no draft, or two, the condition stays false.
            stage.Until(() => TeamDBController.Instance.Drafts is [{ IsLate: true }]);
        }),
        Tab("teamchat-writing", rank: "Member", then: stage => Write(stage, "chatInputField", "Moi ! Encore un niveau")),
        Tab("teamchat-empty", rank: "Member", messages: 0),
        Tab("teamchat-hearts", rank: "Member", hasHearts: true),
        Tab("teamchat-hearts-asked", rank: "Member", hasHearts: true, then: _ =>
        {
            // 13,000 seconds are 3 hours, 36 minutes and 40 seconds. The tab is already built by
            // now, so the chat's listeners are called by hand after the timer has been added.
            TimerManager.AddTimerSecond(TimerType.TeamRequestHeartCooltime, 13_000);
            TeamDBController.Instance.OnMyChatValueChanged.ThrottleInvoke([]);
        }),
        Tab("teaminfo", rank: "", then: stage => stage.Tap("TeamListItem")),
        Tab("teaminfo-member", rank: "Member", then: stage => stage.Tap("infoButton")),
        Tab("teaminfo-leader", rank: "Leader", then: stage => stage.Tap("infoButton")),
        Tab("teammember", rank: "Leader", then: stage => TapMember(stage, 4)),
        Tab("teammember-coleader", rank: "Leader", then: stage => TapMember(stage, 1)),
        Tab("teammember-kick", rank: "Leader", then: stage =>
        {
            TapMember(stage, 4);
            stage.Tap("btnKick");
        }),
        Tab("teamedit", rank: "Leader", then: Edit),
        Tab("teamedit-level", rank: "Leader", then: stage =>
        {
            Edit(stage);
            stage.Tap("btnLevelUp");
        }),
        Tab("teamstates", rank: "", level: 4),
        Tab("teamstates-offline", rank: "", then: _ => GlobalNetworkChecker.NetworkStateChanged(false)),
        Tab("teamstates-kicked", rank: "", then: stage =>
        {
            // Set only now, after the lobby was built for a player without a team, and before the
            // taps that move through the tab.
            TeamDBController.Instance.LostTeam = "Cloud Walkers";
            stage.Tap("btnSearch");
            stage.Tap("btnJoin");
        }),
        new("teamtutorial", stage =>
        {
            // The lobby has to be there first, because the popup is given the main page's
            // TabSwiper.
            Gallery.Find("lobby")!.Build(stage);
            Gallery.Popup(stage, () => TeamTabTutorialPopup.Open(TabSwiper.GetTabSwiper(CustomTabSwiperType.MainPage)!));
        }),
        LobbyScreens.Lobby("teamtutorial-join", cleared: 23, show: stage =>
        {
            // The flag is static and may still be true from an earlier screen, so it is cleared
            // before the tap that opens the tab.
            TeamManager.HasShownTutorial = false;
            stage.Tap("Team");
            stage.Seconds(1);
        }),
        Tab("teamstates-pending", rank: "Awaiting", then: stage =>
        {
            // Only Cloud Walkers matches, so the tapped item has the id Mine, the same one that
            // the fake server lists as the player's open request.
            Search(stage, "cloud");
            stage.Tap("TeamListItem");
        }),
    ];

    /// <summary>
    /// The final wait gives the results time to appear, as a caller may tap one right after this
    /// returns.
    /// </summary>
    static void Search(Stage stage, string text)
    {
        stage.Tap("btnSearch");
        Write(stage, "searchText", text);
        stage.Tap("searchButton");
        stage.Seconds(0.5);
    }

    /// <summary>
    /// Type is told no field, so the tap has to come first to put the focus where the text should
    /// go.
    /// </summary>
    static void Write(Stage stage, string field, string text)
    {
        stage.Tap(field);
        stage.Type(text);
    }

    /// <summary>
    /// Each tap is followed by a second, so that what it opens is ready for the next one. The last
    /// wait serves callers such as teamedit-level, which taps btnLevelUp at once.
    /// </summary>
    static void Edit(Stage stage)
    {
        stage.Tap("infoButton");
        stage.Seconds(1);
        stage.Tap("editBtn");
        stage.Seconds(1);
    }

    /// <summary>
    /// Counts places from 0 at the top of the list: world Y grows upwards, so the highest row comes
    /// first, and place 4 is the fifth row. ElementAt throws if the list has fewer rows.
    /// </summary>
    static void TapMember(Stage stage, int place)
    {
        stage.Tap("infoButton");
        stage.Seconds(1);
        stage.Tap(World.All<TeamMemberListItem>().Select(item => item.Owner).OrderByDescending(item => item.WorldCenter.Y)
            .ElementAt(place));
        stage.Seconds(0.5);
    }

    /// <summary>
    /// An empty rank means no team, Awaiting an open request, and any other value a member of Mine
    /// with that rank. Null messages show all lines, 0 shows none, and a number above the table's
    /// length would fail in ToMessage.
    /// </summary>
    static GalleryScreen Tab(string name, string rank, int level = 23, int? messages = null, bool hasHearts = false,
        Action<Stage>? then = null) => new(name, stage =>
    {
        TeamManager.HasHearts = hasHearts;
        KaironHelper.Pretend(Me);
        UserNickNameManager.keptName.Value = "Mika";
        bool isIn = rank is not ("" or "Awaiting");
        // Installed before the lobby is built, so that its first requests already meet these
        // answers. If the player leads the team, Big Ben becomes a plain member, which keeps the
        // team at one leader.
        Server.Fake(call => call switch
        {
            TeamList list => new Teams(30,
                [.. teams.Select(ToData).Where(team => team.name!.Contains(list.search, StringComparison.OrdinalIgnoreCase))]),
            MyMemberRead when rank == "" => new Answer<MemberInfo>(null, Trouble.Refused, "user not found."),
            MyMemberRead => new MemberInfo(new(isIn ? Mine : "", Me, "Mika", rank, level, 2, null, isIn ? null : [Mine])),
            TeamReadInfo read => new TeamInfo(30, ToData(teams[0], 0) with { _id = read.teamId },
                [.. members.Select((member, i) => new TeamMemberData(read.teamId, $"p{i}", member.Name, member.Rank == "Leader"
                    && rank == "Leader" ? "Member" : member.Rank, member.Level, member.Crown, null, null)), .. isIn
                        ? [new TeamMemberData(read.teamId, Me, "Mika", rank, level, 2, null, null)] : Array.Empty<TeamMemberData>()]),
            _ => null,
        });
        // The comparison uses level + 1, so level 4 counts as 5 and the default of 23 as 24.
        Gallery.Find(level + 1 < Opening.Teams.Level ? "lobby-team-closed" : "lobby-team")!.Build(stage);
        if (isIn) TeamDBController.Instance.OnChatMessageListUpdated(
            [.. Enumerable.Range(0, messages ?? lines.Length).Select(ToMessage),
                .. hasHearts ? HeartRequests : Array.Empty<ChatMessage>()]);
        stage.Seconds(0.5);
        then?.Invoke(stage);
        stage.Seconds(1);
    });

    /// <summary>Three requests for hearts: the player's own, one that the player has answered, and one still to answer.</summary>
    static ChatMessage[] HeartRequests =>
        [AskForHearts(Me, "Mika", "p1", "p2", "p3"), AskForHearts("p1", "ゆい", "p2", Me), AskForHearts("p7", "WWWWWWWWWWWWWWW")];

    /// <summary>
    /// The id is "h" and the sender's id, as in hp1, so it can't clash with the plain numbers that
    /// ToMessage gives out.
    /// </summary>
    static ChatMessage AskForHearts(string id, string name, params string[] helpers) =>
        new($"h{id}", Mine, id, name, ChatType.HeartRequest, "", ServerTimeManager.UtcNow) { HeartSenderIdList = helpers };

    static ChatMessage ToMessage(int i)
    {
        var (who, type, text, hours) = lines[i];
        return new($"{i}", Mine, who == "Mika" ? Me : who, who,
            type switch { "n" => ChatType.Normal, "s" => ChatType.System, _ => ChatType.JoinRequest }, text,
            ServerTimeManager.UtcNow.AddHours(-hours));
    }

    /// <summary>
    /// Only the length of the string array matters here: it has 17 entries for Cloud Walkers, all
    /// null, to give the number of members.
    /// </summary>
    static TeamData ToData((string Name, string Description, int Badge, int Members) team, int i) =>
        new(i == 0 ? Mine : $"t{i}", team.Name, "US", 0, "Open",
        new string[team.Members], null, new() { ["badgeIndex"] = $"{team.Badge}" }, team.Description);
}
