using QarthPlatform.Trovan.Kit;

namespace Zephra;

/// <summary>
/// The lobby's tab with the leaderboards: players, teams and friends, of the world or of the player's country. The player's own row stays
/// visible at the bottom until the list is scrolled to it.
/// </summary>
public sealed class TabMainPageRank : BaseTab
{
    const float Bottom = 1038, BottomMargin = 12, Gap = 8, RowHeight = LeaderboardItem.Height + Gap, MyHeight = 138, TrayMargin = 10,
        ScrollSeconds = 0.5f;

    /// <summary>The top of the list, and of the friends' list, which has no switch above it. In canvas units.</summary>
    const float Top = 284, FriendsTop = 220;

    const float BubbleWidth = 270, BubbleHeight = 146;

    readonly TableView table;
    readonly ListState state;
    readonly LeaderboardItem myItem;
    readonly SceneObject board, myRow, areas;
    readonly Label firstCaption, secondCaption;
    readonly Toggle global;
    readonly HoverBubble showTeamBubble;
    IReadOnlyList<LeaderboardRow> rows = [];
    LeaderboardGroup group;
    bool isLocal;

    /// <summary>The player's place, which counts from 0. -1 if they aren't on the leaderboard.</summary>
    int myPlace = -1;

    /// <summary>The number of the last request: answers to earlier ones aren't shown.</summary>
    int asked;

    public TabMainPageRank()
    {
        Owner.Header("RANKING");
        var groups = Owner.Put(new("groups") { new ToggleGroup() }, 0, 120, Canvas.Width, 68);
        Choice(groups, LeaderboardGroup.Players, "Players", "ic_user", 14).Value = true;
        Choice(groups, LeaderboardGroup.Team, "Teams", "ic_users", 222);
        Choice(groups, LeaderboardGroup.Friends, "Friends", "ic_friend", 430);
        areas = Owner.Put(new("areas"), 14, 200, 612, 52);
        (global, var local) = areas.TwoWaySwitch(("Global", "ic_language"), ("Local", "ic_pin"), 0, 0, 612, 52);
        local.Changed = isOn => Change(group, isOn);
        global.TappedAgain = local.TappedAgain = DrawOnTap;
        firstCaption = Owner.Text("", 400, 254, 100, 30, 17, Tone.Ink);
        secondCaption = Owner.Text("", 510, 254, 110, 30, 17, Tone.Ink);

        var content = new SceneObject("rows");
        table = new(content);
        table.OnGetTotalCellItemCount += () => rows.Count + 1;
        table.OnGetCellItemSize += i => new(LeaderboardItem.Width, i < rows.Count ? RowHeight : BottomMargin);
        table.OnGetCellItem += i => GetItem(i, content);
        table.OnReleaseCellItem += Pool.Abandon;
        table.OnScrolling += _ => PinMyRow();
        board = Owner.Put(new("board") { table, new Clip(), content }, 14, Top, LeaderboardItem.Width, Bottom - Top);

        myRow = Owner.Put(new("mine"), 0, Bottom - MyHeight, Canvas.Width, MyHeight);
        myRow.Put(new("tray") { new PinnedTray() }, -TrayMargin, 0, Canvas.Width + 2 * TrayMargin, MyHeight);
        myItem = new() { Tapped = _ => table.FocusItem(myPlace, 0, ScrollSeconds) };
        myRow.Put(myItem.Owner, 14, 13, LeaderboardItem.Width, LeaderboardItem.Height);
        state = Owner.ListState(14, Top, 612, Bottom - Top);
        myRow.Active = false;
        showTeamBubble = new(Owner);
    }

    public override TabType TabType => CustomTabType.Rank;
    protected override AlarmPage AlarmPage => AlarmPage.RANK;

    Toggle Choice(SceneObject on, LeaderboardGroup choice, string text, string glyph, float x)
    {
        var button = on.GroupButton($"btn{choice}", text, glyph, x, isOn =>
        {
            if (isOn) Change(choice, false);
        });
        button.TappedAgain = () =>
        {
            if (isLocal) Change(choice, false);
            else DrawOnTap();
        };
        return button;
    }

    // ---- Opening and closing the tab ----

    public override void OnWillLoad()
    {
        base.OnWillLoad();
        Draw().Forget();
    }

    public override void Refresh() => Draw().Forget();

    public override void OnDidUnload()
    {
        asked++;
        showTeamBubble.Hide();
        base.OnDidUnload();
    }

    protected override void OnEnabled() => GlobalNetworkChecker.OnNetworkStateChanged += OnNetworkStateChanged;
    protected override void OnDisabled() => GlobalNetworkChecker.OnNetworkStateChanged -= OnNetworkStateChanged;

    /// <summary>Loads an empty leaderboard again once the services can be reached.</summary>
    void OnNetworkStateChanged(bool isReachable)
    {
        if (isReachable && rows.Count == 0 && ParentTabSwiper?.CurrentTab == this) Draw().Forget();
    }

    // ---- Showing a leaderboard ----

    void Change(LeaderboardGroup toGroup, bool toLocal)
    {
        if (toGroup == group && toLocal == isLocal) return;
        group = toGroup;
        isLocal = toLocal;
        global.Value = !isLocal;
        DrawOnTap();
    }

    /// <summary>Loads the leaderboard even if it's shown already: it may have changed, or the last request may have failed.</summary>
    void DrawOnTap()
    {
        ExternalFunctionsDelegate.PlayButtonClickSound();
        Draw().Forget();
    }

    async Task Draw()
    {
        int mine = ++asked;
        bool isTeam = group == LeaderboardGroup.Team;
        areas.Active = group != LeaderboardGroup.Friends;
        PlaceList(areas.Active ? Top : FriendsTop);
        firstCaption.Say(new(isTeam ? "Members" : "Cup"));
        secondCaption.Say(new(isTeam ? "Score" : group == LeaderboardGroup.Friends ? "Levels" : "Level"));
        if (LeaderboardDataHelper.IsWillUpdate(group))
        {
            Show([]);
            state.Loading();
        }
        var area = isLocal ? SubGroup.Local : SubGroup.Global;
        var board = GlobalNetworkChecker.IsReachable ? await LeaderboardDataHelper.GetLeaderboardData(group, area) : null;
        await After.FrameIfBusy(); // building the rows takes a while
        if (mine != asked || IsDestroyed) return;
        Show(board ?? []);
        if (board == null) state.Offline();
        else if (board.Count == 0) state.Empty();
        else state.Hide();
    }

    void PlaceList(float top)
    {
        Owner.Put(board, 14, top, LeaderboardItem.Width, Bottom - top);
        Owner.Put(state.Owner, 14, top, 612, Bottom - top);
        Owner.Put(secondCaption.Owner, 510, top - 30, 110, 30);
    }

    void Show(IReadOnlyList<LeaderboardRow> board)
    {
        rows = board;
        firstCaption.Owner.Active = group == LeaderboardGroup.Team || rows.Any(row => row.Second > 0);
        myPlace = -1;
        for (int i = 0; i < rows.Count; i++)
            if (rows[i].IsMine) myPlace = i;
        table.RefreshAll(resetPos: true);
        if (myPlace >= 0) myItem.Show(rows[myPlace], group, myPlace);
        PinMyRow();
    }

    SceneObject? GetItem(int i, SceneObject content)
    {
        if (i == rows.Count) return null; // the margin below the last row
        var item = Pool.GetItem<LeaderboardItem>(nameof(LeaderboardItem), content);
        item.Show(rows[i], group, i);
        item.Tapped = row => OnClickItem(row, item.TeamBadge);
        return item.Owner;
    }

    /// <summary>Pins the player's row to the bottom while its place in the list is below the visible part.</summary>
    void PinMyRow() => myRow.Active = myPlace >= 0 && myPlace * RowHeight >= table.Content.Offset.Y + board.Height;

    void OnClickItem(LeaderboardRow row, SceneObject badge)
    {
        if (row.IsMine) table.FocusItem(myPlace, 0, ScrollSeconds);
        else if (row.TeamId is { } team)
        {
            ExternalFunctionsDelegate.PlayButtonClickSound();
            showTeamBubble.Show(badge, BubbleWidth, BubbleHeight, bubble => OfferTeam(bubble, team, row.TeamName ?? row.Name));
        }
    }

    void OfferTeam(SceneObject bubble, string team, string name)
    {
        bubble.PlayerText(name, 14, 14, BubbleWidth - 28, 40, 23, align: 0.5f);
        bubble.Button("btnView", "View", 45, 58, 180, 68, 24, Tone.Azure, _ =>
        {
            ExternalFunctionsDelegate.PlayButtonClickSound();
            showTeamBubble.Hide();
            ExternalFunctionsDelegate.ShowTeamInfoPopup(team, ParentTabSwiper).Forget();
        });
    }
}
