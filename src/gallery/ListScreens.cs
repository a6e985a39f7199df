namespace Zephra;

/// <summary>Gallery screens of lists and tabs, and of the teams' popups.</summary>
static class ListScreens
{
    const string OddName = "<b>Tobi</b> & Kiki";

    static readonly BadgeType sample = new(-1, "Sample");

    public static readonly GalleryScreen[] All =
    [
        GalleryScreen.Popup("question",
            () => CommonTwoButtonPopup.Open("ARE YOU SURE?", "Do you want to\nleave your team?", "CANCEL", "LEAVE")),
        GalleryScreen.Popup("question-long", () => CommonTwoButtonPopup.Open("KICK MEMBER?",
            new("Do you want to kick\n<color=#B60000>{0}</color> out of your team?", OddName), "CANCEL", "KICK",
            new("<color=#B60000>{0} won't be able to join again.</color>", OddName))),
        new("tabs-swipe", stage =>
        {
            SampleTabs.Show(1);
            stage.Drag(new(2, 0), new(-0.5f, 0), release: false);
        }),
        new("badges", stage =>
        {
            SampleTabs.Show(0);
            (string, bool, int)[] news = [("Team", true, 5), ("Home", false, 1), ("Shop", true, 128)];
            foreach (var (name, isShownCount, count) in news)
            {
                for (int i = 0; i < count; i++) BadgeManager.Instance.AddBadge(sample, $"{name}/{i}");
                World.Find(name)!.Find("icon")!.Add(new Badge())
                    .SetBadgePath(sample, isShownCount ? BadgeSize.Large : BadgeSize.Small, isShownCount, name);
            }
            stage.Frames();
        }),
        new("table-groups", stage =>
        {
            var card = Canvas.Screen("card", 1);
            card.SetParent(null);
            card.Card(180, 780, "TEAM", 39);
            card.Panel("ui_well", 92, 270, 456, 650);
            var content = new SceneObject("content");
            var table = new TableView(content) { Spacing = new(8) };
            table.OnGetTotalCellItemCount += () => 95;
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
            table.FocusItem(30, 0.5f, 0);
            stage.Frames();
        }),
        new("effects", stage =>
        {
            var screen = Canvas.Screen("effects", 1);
            screen.SetParent(null);
            screen.Picture("fx_rays", 120, 200, 400, 400).Owner.Add(new ShineRotate(30));
            screen.Picture("img_trophy_big", 220, 300, 200, 200).Owner.Add(new TrophyShineHandelr());
            screen.Panel("btn_gold_s", 200, 640, 240, 96).Add(new PuddingAnimation2());
            screen.Picture("img_medal_gold", 100, 800, 120, 120).Owner.Add(new Rotate());
            screen.Picture("img_kite", 300, 800, 82, 143).Owner.Add(new BounceAnimation(Direction.Vertical, 40));
            stage.Seconds(0.6);
        }),
        new("toast", stage =>
        {
            SampleTabs.Show(0);
            MessageBoxAnim.Show("Your request is pending for arrival");
            stage.Seconds(1);
        }),
    ];
}
