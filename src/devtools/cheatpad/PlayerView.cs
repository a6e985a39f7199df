/*
 * Builds its controls once, in the constructor, and then refreshes the clock, the item counts and
 * the button for going back in each frame, so changes made elsewhere show up too. The buttons for
 * time, level and goods run through Travel.Change, which keeps a copy of the player's data before
 * the first change. The button for going back uses this copy.
 */
using System.Globalization;

namespace Zephra;

/// <summary>The cheat pad's tab that takes the player to another day or level, and gives them items.</summary>
public sealed class PlayerView : Component, IFrame
{
    const float Left = PadLook.Margin, RowHeight = 50;

    static readonly (string Name, int Bit)[] flags =
        [("Whole log", Profile.LogLocalBit), ("Log the pointer", Profile.EchoInputBit), ("No ads", Profile.BigMouthBit)];

    readonly Label now;
    readonly InputField day, level;
    readonly List<(InventoryItem Item, Label Count)> goods = [];
    readonly CheatPadElement back;

    PlayerView(SceneObject view)
    {
        var on = view.PadScroll();
        on.PadHead("Clock (UTC)", Left + 2, 12);
        now = on.PadText("", Left, 42, 480, 40, 22);
        // Calls GoBack directly. Through Travel.Change, a copy of the present state would be made
        // first if there was none, and that would be what it goes back to.
        back = on.PadButton("Back to before", Left + 504, 30, 156, 52, Travel.GoBack, 17).Get<CheatPadElement>()!;
        Button("+1 hour", 0, 90, () => Travel.By(TimeSpan.FromHours(1)));
        Button("+1 day", 1, 90, () => Travel.By(TimeSpan.FromDays(1)));
        Button("+7 days", 2, 90, () => Travel.By(TimeSpan.FromDays(7)));
        Button("As it is", 3, 90, Travel.ToNow);
        day = on.PadField("day", Left, 156, 492, hint: "2026-10-31 09:00");
        Button("Go to day", 3, 156, GoToDay);

        on.PadHead("Main level", Left + 2, 228);
        level = on.PadField("level", Left, 258, 492, hint: "1");
        Button("Go to level", 3, 258, GoToLevel);

        on.PadHead("Flags", Left + 2, 330);
        for (int i = 0; i < flags.Length; i++)
        {
            // Copied for the handler, which runs after the loop, when i is already past the end of
            // the array.
            int bit = flags[i].Bit;
            // The handler flips the bit and ignores the toggle's new value, so both must agree
            // from the start; that's why the toggle is set from the bit.
            on.PadToggle(flags[i].Name, Left + 220 * i, 364, width: 210, changed: _ => Profile.OwnUserLv ^= bit)
                .SetQuietly((Profile.OwnUserLv & bit) != 0);
        }

        on.PadHead("Goods", Left + 2, 412);
        float y = 440;
        foreach (var item in CoffreyInstance.catalogue.inventoryItems)
        {
            on.PadText(item.name, Left, y, 200, 44);
            goods.Add((item, on.PadText("", 232, y, 110, 44, align: 1)));
            (string Text, int Count)[] changes = [("0", 0), ("+1", 1), ("+1000", 1000), ("all", -1)];
            for (int i = 0; i < changes.Length; i++)
            {
                int count = changes[i].Count;
                on.PadButton(changes[i].Text, 360 + 84 * i, y, 78, 44, () => Travel.Change(() => Change(item, count)), 17);
            }
            y += RowHeight;
        }
        on.Height = y + PadLook.Margin;
        view.Add(this);

        // Columns are 156 wide with a space of 12, so column 3 starts at 30 + 504 = 534, below the
        // button for going back.
        void Button(string text, int column, float y, Action tapped) =>
            on.PadButton(text, Left + 168 * column, y, 156, 52, () => Travel.Change(tapped));
    }

    public static SceneObject Build() => new PlayerView(new("Player")).Owner;

    public void OnFrame()
    {
        back.Interactable = Travel.CanGoBack;
        now.Text = $"{ServerTimeManager.UtcNow:ddd yyyy-MM-dd HH:mm:ss}";
        foreach (var (item, count) in goods)
        {
            int owned = Wallet.GetItemCount(item.id);
            count.Text = owned == InventoryItem.Infinite ? "all" : $"{owned}";
        }
    }

    void GoToDay()
    {
        // A time without a zone is read as UTC, and one with an offset is converted: 09:00 +02:00
        // becomes 07:00. Text that isn't a date does nothing.
        const DateTimeStyles utc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        if (DateTime.TryParse(day.Value, CultureInfo.InvariantCulture, utc, out var to)) Travel.To(to);
    }

    void GoToLevel()
    {
        // Numbers out of range are clamped by ToLevel, so 0 leads to level 1.
        if (int.TryParse(level.Value, out int number)) Travel.ToLevel(number);
    }

    /// <summary>Adds a number to the count of an item. 0 takes all of them away; a negative number makes them infinite.</summary>
    static void Change(InventoryItem item, int by)
    {
        // The wallet is given the new total, not the difference: with 5 owned, +1 gives 6, while 0
        // and -1 are passed on as they are.
        int count = by > 0 ? Wallet.GetItemCount(item.id) + by : by;
        Wallet.LoadFromJson($"""["{item.id}", {count}]""");
        Wallet.Save();
        CoinBar.DrawAllCoinInstantly();
    }
}
