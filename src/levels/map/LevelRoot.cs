namespace Zephra;

/// <summary>
/// The map of all main levels, five in a row. Only rows in view have objects. A button leads back to the player's current level.
/// </summary>
public sealed partial class LevelRoot : Component
{
    /// <summary>
    /// The heights of three parts of the map: the space above the first row, the golden cup below the last row, and the empty sky below the
    /// cup. Thanks to the sky, every row can be scrolled to the top.
    /// </summary>
    const float TopMargin = 21, CupHeight = 190, SkyBelow = 760;

    const float FadeSeconds = 0.5f;

    /// <summary>The number of rows without levels in the list: above the first row of levels, and below the last one.</summary>
    const int Above = 1, Below = 2;

    readonly TableView table;
    readonly Fade navigation = new(0) { TakesPointer = false };

    /// <summary>Builds the map, which fills the page below this y coordinate.</summary>
    public LevelRoot(SceneObject page, float y)
    {
        var content = new SceneObject("content");
        table = new(content);
        table.OnGetTotalCellItemCount += () => Above + Rows + Below;
        table.OnGetCellItemSize += cell => new(LevelWidget.Columns * LevelWidget.Width, HeightOf(cell - Above));
        table.OnGetCellItem += cell => GetItem(cell - Above, content);
        table.OnReleaseCellItem += Pool.Abandon;
        table.OnScrolling += _ => CheckNavigation();
        page.Put(new("levels") { this, table, new Clip(), content }, 0, y, Canvas.Width, Canvas.Height - y);
        var button = page.TileButton("btnNavigation", "ic_pin", 540, 1030, 86, 92, _ => OnClickNavigation());
        button.Owner.Add(navigation);
        BuildCheatButtons(page);
    }

    static int Rows => (Root.Data.pack.levelRecords.Count + LevelWidget.Columns - 1) / LevelWidget.Columns;
    static int PlayersRow => Root.Data.PlayersLevelIndex / LevelWidget.Columns;

    /// <summary>Scrolls to the player's current level.</summary>
    public void Init()
    {
        table.RefreshAll(resetPos: true, PlayersRow + Above);
        SetCheatButton();
        SetNavOff();
    }

    public void Release() => table.ClearAllCells();

    static float HeightOf(int row) => row < 0 ? TopMargin : row < Rows ? LevelWidget.Height : row == Rows ? CupHeight : SkyBelow;

    /// <summary>Returns the object for a row of levels or for the golden cup. Null for an empty row.</summary>
    static SceneObject? GetItem(int row, SceneObject content)
    {
        if (row == Rows) return Pool.GetItem(nameof(GoldenCupWidget), content);
        if (row < 0 || row >= Rows) return null;
        var made = Pool.GetItem<LevelRow>(nameof(LevelRow), content);
        made.Init(row);
        return made.Owner;
    }

    // ---- Back to the player's level ----

    void CheckNavigation()
    {
        bool isAway = table.GetListItem(PlayersRow + Above) == null;
        if (navigation.TakesPointer == isAway) return;
        navigation.TakesPointer = isAway;
        Tween.Kill(navigation);
        navigation.AlphaTo(isAway ? 1 : 0, FadeSeconds).Id(navigation);
    }

    /// <summary>Hides the button without an animation.</summary>
    void SetNavOff()
    {
        Tween.Kill(navigation);
        navigation.Alpha = 0;
        navigation.TakesPointer = false;
    }

    void OnClickNavigation()
    {
        KzSoundHelper.Play("btn");
        SetNavOff();
        Teleport(PlayersRow);
    }

    void Teleport(int row) => table.FocusItem(row + Above, 0, 0);

    // ---- Playing a level ----

    public static Task Play(int levelIndex) => ReadyPopup.OpenAndPlay(Root.Data.pack[levelIndex], GAME_MODE.NORMAL);
}
