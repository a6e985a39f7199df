/*
 * Shows parts that many pages share: tabs during a swipe, the red dots on them, and a long table
 * with cells of two widths. The samples are built here from plain data, without a real page of the
 * game.
 */
namespace Zephra;

/// <summary>Gallery screens of tabs, their red dots, and lists.</summary>
static class ListScreens
{
    static readonly BadgeType sample = new(-1, "Sample");

    public static readonly GalleryScreen[] All =
    [
        new("tabs-swipe", stage =>
        {
            SampleTabs.Show(1);
            // The finger isn't lifted, so the tabs stay between two pages.
            stage.Drag(new(2, 0), new(-0.5f, 0), release: false);
        }),
        new("badges", stage =>
        {
            SampleTabs.Show(0);
            (string, bool, int)[] news = [("Team", true, 5), ("Home", false, 1), ("Shop", true, 128)];
            foreach (var (name, isShownCount, count) in news)
            {
                // Each badge has a path below its tab, such as "Team/0" to "Team/4". The dot on
                // the icon watches the path "Team" with the same badge type, and so finds all
                // five.
                for (int i = 0; i < count; i++) BadgeManager.Instance.AddBadge(sample, $"{name}/{i}");
                World.Find(name)!.Find("icon")!.Add(new Badge())
                    .SetBadgePath(sample, isShownCount ? BadgeSize.Large : BadgeSize.Small, isShownCount, name);
            }
            stage.Frames();
        }),
        new("table-groups", stage =>
        {
            var card = Canvas.Screen("card", 1);
            card.Card(180, 780, "TEAM", 39);
            card.Panel("ui_well", 92, 270, 456, 650);
            var content = new SceneObject("content");
            var table = new TableView(content) { Spacing = new(8) };
            table.OnGetTotalCellItemCount += () => 95;
            // Every 13th cell fills the whole width as a heading. The 12 between make three rows
            // of four: 4 × 102 + 3 × 8 = 432. The cells built below must have the same sizes.
            table.OnGetCellItemSize += index => new(index % 13 == 0 ? 432 : 102, 102);
            table.OnGetCellItem += index =>
            {
                var cell = new SceneObject("cell", index % 13 == 0 ? 432 : 102, 102) { new Picture("ui_row") };
                cell.Picture($"img_teamBadge_{index:00}", cell.Width / 2 - 36, 12, 72, 72);
                content.Add(cell);
                return cell;
            };
            card.Put(new("table") { table, new Clip(20), content }, 104, 282, 432, 626);
            table.RefreshAll();
            // Comes after `RefreshAll`, when the table knows its cells. Item 30 is in the third
            // group, which begins at 26.
            table.FocusItem(30, 0.5f, 0);
            card.SetParent(null);
            stage.Frames();
        }),
    ];
}
