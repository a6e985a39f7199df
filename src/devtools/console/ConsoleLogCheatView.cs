/*
 * Lets a developer browse the entries that ConsoleLogger has recorded. The filters, the mode and
 * the replay button go through ReQuery, which takes a new snapshot from the recorder, filtered by
 * IsWanted, and shows it from the newest entry. The table view then asks ShownCount and BuildRow
 * for its rows, so the fields they read must be set before it's refreshed. A tap on a row goes to
 * Choose, which opens the details and shortens the list.
 */
using SkiaSharp;

namespace Zephra;

/// <summary>The log inside the game: the recorded entries, filtered by kind and searched by text.</summary>
public sealed class ConsoleLogCheatView : Component
{
    /// <summary>The title of the cheat pad's tab with the log.</summary>
    public const string Title = "Log";

    /// <summary>
    /// A set bit hides entries, so 0 shows all. The Errors button sets 1 | 2 = 3, which leaves
    /// errors, asserts and exceptions.
    /// </summary>
    [Flags]
    enum QueryFlag
    {
        IgnoreNothing = 0, IgnoreInfo = 1, IgnoreWarning = 2, IgnoreError = 4, IgnoreAssert = 8, IgnoreException = 16,
        IgnorePlatformLog = 32,
        IgnoreAllError = IgnoreError | IgnoreAssert | IgnoreException,
    }

    /// <summary>
    /// The drop-down's index is cast to this enum, so the values must run from 0 without gaps.
    /// </summary>
    enum DrawMode { Page, ScrollAll }

    const int PageCount = 100;
    const float Left = PadLook.Margin, Wide = PadLook.Width - 2 * PadLook.Margin, ListTop = 308, RowHeight = 50, ScrollSeconds = 0.2f;

    /// <summary>The list's height with an entry's details open, and without.</summary>
    const float ShortList = 11 * RowHeight, LongList = 19 * RowHeight;

    static readonly SKColor evenRow = new(0xFF241B5C), oddRow = new(0xFF1E1650), chosenRow = new(0xFF47329C);

    readonly SceneObject list, rows = new("rows", Wide);
    readonly TableView tableView;
    readonly Label pageInfoText;
    readonly InputField searchWindow;
    readonly (Toggle Toggle, QueryFlag Flag)[] filters;
    readonly LogDetail detail;
    readonly LogOptions options;

    List<LogInfo> queriedLogInfo = [];
    LogInfo? chosen;
    QueryFlag queryFlag;
    DrawMode drawMode;
    bool searchIncludeStackTrace;

    /// <summary>The index of the first entry on the current page.</summary>
    int showStartIdx;

    ConsoleLogCheatView(SceneObject view)
    {
        view.PadDropDown("mode", Left, 108, 116, 52, Enum.GetNames<DrawMode>(), mode => ReQuery(() => drawMode = (DrawMode)mode));
        view.PadGlyph("ic_back", 158, 108, 50, 52, () => Move(-PageCount));
        pageInfoText = view.PadText("", 210, 108, 140, 52, 18, align: 0.5f);
        pageInfoText.Owner.Name = "page";
        view.PadGlyph("ic_next", 352, 108, 50, 52, () => Move(PageCount));
        view.PadButton("All", 418, 108, 66, 52, ShowAllLog, 20);
        view.PadButton("Errors", 494, 108, 92, 52, () => ReQuery(() => queryFlag = QueryFlag.IgnoreInfo | QueryFlag.IgnoreWarning), 20);
        view.PadGlyph("ic_replay", 596, 108, 42, 52, () => ReQuery());
        view.PadGlyph("ic_gear", 648, 108, 42, 52, () => options!.Open());

        view.PadText("Hide:", 32, 184, 60, 28, 20, PadLook.Quiet);
        filters =
        [
            Filter("Info", 102, QueryFlag.IgnoreInfo, SKColors.White), Filter("Warning", 222, QueryFlag.IgnoreWarning, new(0xFFFFE24D)),
            Filter("Error", 382, QueryFlag.IgnoreAllError, new(0xFFFF9A4D)),
            Filter("Platform", 516, QueryFlag.IgnorePlatformLog, new(0xFF9FC9FF)),
        ];
        searchWindow = view.PadField("search", Left, 236, 382, hint: "Search", glyph: "ic_search");
        view.PadGlyph("ic_close", 418, 236, 42, 52, () => ReQuery(() => searchWindow.SetQuietly("")));
        view.PadToggle("Stack traces", 478, 248, changed: isOn => ReQuery(() => searchIncludeStackTrace = isOn));

        list = view.Put(new("log") { new Clip(), rows }, Left, ListTop, Wide, LongList);
        tableView = list.Add(new TableView(rows));
        tableView.OnGetTotalCellItemCount += () => ShownCount;
        tableView.OnGetCellItemSize += _ => new(Wide, RowHeight);
        tableView.OnGetCellItem += BuildRow;
        tableView.OnScrolling += _ => ShowPageInfo();
        detail = new(view, () => Choose(null));
        options = new(view, () => ReQuery());
        // Joins the view last, because OnEnabled uses the table, the search field and both panels.
        view.Add(this);

        (Toggle, QueryFlag) Filter(string text, float x, QueryFlag flag, SKColor color) =>
            (view.PadToggle(text, x, 184, color: color,
                changed: isOn => ReQuery(() => queryFlag = isOn ? queryFlag | flag : queryFlag & ~flag)), flag);
    }

    public static SceneObject Build() => new ConsoleLogCheatView(new("Log")).Owner;

    /// <summary>
    /// With 250 entries and a page that starts at 200, this is min(100, 50) = 50.
    /// </summary>
    int ShownCount => drawMode == DrawMode.Page ? Math.Min(PageCount, queriedLogInfo.Count - showStartIdx) : queriedLogInfo.Count;

    protected override void OnEnabled()
    {
        // This closes the panels without their close callbacks, so Choose(null) has to restore the
        // list's height and unmark the row.
        detail.Owner.Active = options.Owner.Active = false;
        Choose(null);
        ShowAllLog();
    }

    void ShowAllLog()
    {
        queryFlag = QueryFlag.IgnoreNothing;
        searchWindow.SetQuietly("");
        ReQuery();
    }

    /// <summary>
    /// The change runs first, so that the query already sees it. The toggles are set quietly,
    /// because their handlers would call ReQuery again. The chosen entry's details stay open, even
    /// if the entry is no longer in the result.
    /// </summary>
    void ReQuery(Action? change = null)
    {
        change?.Invoke();
        queriedLogInfo = ConsoleLogger.QueryLogInfos(IsWanted);
        foreach (var (toggle, flag) in filters) toggle.SetQuietly(queryFlag.HasFlag(flag));
        ShowFrom(0);
    }

    /// <summary>
    /// One bit shared with queryFlag is enough to hide an entry. An info entry from the platform
    /// has 1 | 32 = 33, so either toggle hides it. A blank search text matches everything.
    /// </summary>
    bool IsWanted(LogInfo info)
    {
        if (!string.IsNullOrWhiteSpace(searchWindow.Value) && !info.Has(searchWindow.Value, searchIncludeStackTrace)) return false;
        var ignored = info.Type switch
        {
            CustomLogType.Log => QueryFlag.IgnoreInfo,
            CustomLogType.Warning => QueryFlag.IgnoreWarning,
            CustomLogType.Error => QueryFlag.IgnoreError,
            CustomLogType.Assert => QueryFlag.IgnoreAssert,
            _ => QueryFlag.IgnoreException,
        };
        if (info.IsFromPlatform) ignored |= QueryFlag.IgnorePlatformLog;
        return (queryFlag & ignored) == 0;
    }

    // ---- Pages ----

    void ShowFrom(int start)
    {
        showStartIdx = start;
        tableView.RefreshAll(resetPos: true);
        ShowPageInfo();
    }

    /// <summary>
    /// Pages stop at the ends: with 250 entries, a step from 200 to 300 is ignored. Scrolling is
    /// clamped instead: a step back from row 30 goes to 0.
    /// </summary>
    void Move(int entries)
    {
        int from = drawMode == DrawMode.Page ? showStartIdx : FirstInView;
        int to = from + entries;
        if (drawMode == DrawMode.ScrollAll) tableView.FocusItem(Math.Clamp(to, 0, queriedLogInfo.Count), 0, ScrollSeconds);
        else if (to >= 0 && to < queriedLogInfo.Count) ShowFrom(to);
    }

    /// <summary>
    /// An offset of 125 gives row 2; a negative offset counts as 0.
    /// </summary>
    int FirstInView => (int)(Math.Max(0, rows.Offset.Y) / RowHeight);

    /// <summary>
    /// For 250 entries, the page from 200 reads 201~250 (3/3); adding PageCount - 1 rounds the
    /// number of pages up. In ScrollAll, 19 visible rows from FirstInView = 2 read 3~21
    /// (Total:250).
    /// </summary>
    void ShowPageInfo()
    {
        int count = queriedLogInfo.Count;
        if (drawMode == DrawMode.ScrollAll)
            pageInfoText.Text =
                $"{FirstInView + 1}~{Math.Max(1, Math.Min(count, FirstInView + (int)(list.Height / RowHeight)))} (Total:{count})";
        else if (count == 0) pageInfoText.Text = "검색결과 없음";
        else pageInfoText.Text =
            $"{showStartIdx + 1}~{showStartIdx + ShownCount} ({showStartIdx / PageCount + 1}/{(count + PageCount - 1) / PageCount})";
    }

    // ---- Rows ----

    SceneObject BuildRow(int index)
    {
        // The table counts from the start of the page. In ScrollAll showStartIdx stays 0, since a
        // change of mode goes through ReQuery and Move doesn't set it there.
        var info = queriedLogInfo[showStartIdx + index];
        var row = new SceneObject("row", Wide, RowHeight) { new Button(_ => Choose(info)) { PressedScale = 1 } };
        var face = info == chosen ? chosenRow : index % 2 == 0 ? evenRow : oddRow;
        row.Add(new Plate(face, face, 0));
        string tag = info.Type switch
        {
            CustomLogType.Warning => "<color=yellow>(Warning)</color> ",
            CustomLogType.Error => "<color=orange>(Error)</color> ",
            CustomLogType.Assert or CustomLogType.Exception => $"<color=red>({info.Type})</color> ",
            _ => "",
        };
        string time = info.LogTime.ToString(@"hh\:mm\:ss");
        var text = row.PadText("", 14, 0, Wide - 28, RowHeight);
        // The colour tags need a style that isn't literal, so the title is escaped, or tags in a
        // logged text would be read as markup.
        text.Style = text.Style with { Literal = false };
        text.Text = $"({index}) {tag}[{time}] {Tags.Escape(info.Title.ReplaceLineEndings(" "))}";
        rows.Add(row);
        return row;
    }

    /// <summary>Shows an entry's details below the list, or hides them if it's null.</summary>
    void Choose(LogInfo? info)
    {
        chosen = info;
        if (info != null) detail.Show(info);
        // The short list ends at 308 + 550 = 858, above the panel's top at 876.
        list.Parent!.Put(list, Left, ListTop, Wide, info == null ? LongList : ShortList);
        tableView.RefreshAll();
    }
}
