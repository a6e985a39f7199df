/*
 * Shows the badges in a scrolling table and answers with the index of the one tapped. Open passes
 * the current index to Fill, which stores it and then has the table ask GetItem for its cells. A
 * tap on a cell answers at once, without a button to confirm.
 */
namespace QarthPlatform.Trovan.Kit;

/// <summary>Lets the player choose a badge for their team. Returns the badge's index, or null if the player has closed the popup.</summary>
sealed class SelectBadgePopup : BasePopupHandler<int?>
{
    /// <summary>
    /// None lies outside the indices 0 to 94, so no cell is marked as chosen.
    /// </summary>
    const int TotalBadgeCount = 95, None = -1;
    const float Cell = 100;

    readonly TableView tableView;
    readonly SceneObject content = new("badges");
    int chosen;

    public SelectBadgePopup()
    {
        var body = Look.Popup(this);
        body.Card(150, 880, "TEAM BADGE", width: 580);
        body.CloseButton(150, OnClickClose, 580);
        body.Put(new("frame") { new DarkFrame() }, 62, 238, 516, 744);
        tableView = new(content);
        tableView.OnGetTotalCellItemCount += () => TotalBadgeCount;
        tableView.OnGetCellItemSize += _ => new(Cell, Cell);
        tableView.OnGetCellItem += GetItem;
        body.Put(new("table") { tableView, new Clip(20), content }, 70, 242, 500, 736);
    }

    /// <summary>Opens the popup with the team's current badge.</summary>
    public static Task<int?> Open(int chosen) => Open<SelectBadgePopup>(chosen);

    protected override void Fill(object? param)
    {
        chosen = param as int? ?? None;
        // Must follow the assignment, because GetItem reads the chosen index to mark its cell.
        // Without a badge, -1 becomes 0 and the table starts from the first one.
        tableView.RefreshAll(resetPos: true, Math.Max(0, chosen), 0.5f);
    }

    SceneObject GetItem(int i)
    {
        var cell = new SceneObject($"badge{i}", Cell, Cell) { new TouchArea(), new Button(_ => Answer(i)) };
        // Indices count from 0, but the default sprite keys from 1: index 94 asks for
        // img_teamBadge_95.
        cell.Picture(TeamDBController.Instance.GetTrovan.GetTeamBadgeSpriteKey(i), 10, 10, 80, 80);
        if (i == chosen)
        {
            // Moved to the first place among the cell's children, so that the frame lies behind
            // the badge.
            cell.Picture("img_avatar_frame", 1, 0, 98, 100).Owner.SiblingIndex = 0;
            cell.Picture("ui_ok", 67, -3, 38, 38);
        }
        content.Add(cell);
        return cell;
    }
}
