using System.Globalization;

namespace Zephra;

/// Puts the player anywhere: to another day, to another level, with whatever goods.
public sealed class PlayerView : Component, IFrame
{
    const float Wide = 660, Left = PadLook.Margin, RowHeight = 50;

    readonly Label now;
    readonly InputField day, level;
    readonly List<(InventoryItem Item, Label Count)> goods = [];

    PlayerView(SceneObject view)
    {
        var on = view.PadScroll();
        on.PadHead("Clock (UTC)", Left + 2, 12);
        now = on.PadText("", Left, 42, Wide, 40, 22);
        Button("+1 hour", 0, 90, () => WorldTime.Add(TimeSpan.FromHours(1)));
        Button("+1 day", 1, 90, () => WorldTime.Add(TimeSpan.FromDays(1)));
        Button("+7 days", 2, 90, () => WorldTime.Add(TimeSpan.FromDays(7)));
        Button("As it is", 3, 90, WorldTime.GoBack);
        day = on.PadField("day", Left, 156, 492, hint: "2026-10-31 09:00");
        Button("Go to day", 3, 156, GoToDay);

        on.PadHead("Main level", Left + 2, 228);
        level = on.PadField("level", Left, 258, 492, hint: "1");
        Button("Go to level", 3, 258, GoToLevel);

        on.PadHead("Goods", Left + 2, 330);
        float y = 358;
        foreach (var item in CoffreyInstance.catalogue.inventoryItems)
        {
            on.PadText(item.name, Left, y, 200, 44);
            goods.Add((item, on.PadText("", 232, y, 110, 44, align: 1)));
            (string, Action)[] changes =
            [
                ("0", () => Set(item, 0)), ("+1", () => Add(item, 1)), ("+1000", () => Add(item, 1000)), ("all", () => Set(item, -1)),
            ];
            for (int i = 0; i < changes.Length; i++) on.PadButton(changes[i].Item1, 360 + 84 * i, y, 78, 44, changes[i].Item2, 17);
            y += RowHeight;
        }
        on.Height = y + PadLook.Margin;
        view.Add(this);

        void Button(string text, int column, float y, Action tapped) => on.PadButton(text, Left + 168 * column, y, 156, 52, tapped);
    }

    public static SceneObject Build() => new PlayerView(new("Player")).Owner;

    public void OnFrame()
    {
        now.Text = string.Create(CultureInfo.InvariantCulture, $"{ServerTimeManager.UtcNow:ddd yyyy-MM-dd HH:mm:ss}");
        foreach (var (item, count) in goods)
        {
            int owned = Wallet.GetItemCount(item.id);
            count.Text = owned == InventoryItem.Infinite ? "all" : $"{owned}";
        }
    }

    void GoToDay()
    {
        const DateTimeStyles utc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        if (DateTime.TryParse(day.Value, CultureInfo.InvariantCulture, utc, out var to)) WorldTime.MoveTo(to).Forget();
    }

    /// As if he had cleared all before it with three stars, and none from there on.
    void GoToLevel()
    {
        var levels = Root.Data.pack.levelRecords;
        if (!int.TryParse(level.Value, out int number) || number < 1 || number > levels.Count) return;
        for (int i = 0; i < levels.Count; i++)
        {
            bool isClear = i < number - 1;
            if (levels[i].record.isClear == isClear) continue;
            levels[i].record.isClear = levels[i].record.isClearAnimation = isClear;
            levels[i].record.starCount = isClear ? 3 : 0;
            levels[i].SaveContext();
        }
        Root.Data.gameData.record.currentLevelIndex = number - 1;
        Root.Data.gameData.SaveContext();
        StartAnew();
    }

    static void Add(InventoryItem item, int count) => Set(item, Wallet.GetItemCount(item.id) + count);

    /// Less than none is all.
    static void Set(InventoryItem item, int count)
    {
        Wallet.LoadFromJson($"""["{item.id}", {count}]""");
        Wallet.Save();
    }

    /// Everybody looks again at what the player has.
    static void StartAnew()
    {
        CheatPadManager.CloseCheatPad();
        Scenes.Load("play");
    }
}
