using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>
/// The items that the player owns. Use <see cref="Goods"/> to change them: it also saves and logs. The wallet is also saved when the game
/// is paused or closed.
/// </summary>
public static class Wallet
{
    internal static readonly Kept<string> saved = new("wallet_inventory", "");

    /// <summary>A copy of the wallet's text, which is read if the text itself is damaged.</summary>
    internal static readonly Kept<string> copy = saved[".copy"];

    /// <summary>The last damaged text of the wallet.</summary>
    internal static readonly Kept<string> damaged = saved[".damaged"];

    static readonly PerPlayer<List<InventoryItem>> owned = new(Load);

    /// <summary>
    /// Raised with an item as it is now, and the number by which its count has changed. After a wallet was loaded, this number is the count
    /// itself.
    /// </summary>
    public static event Action<InventoryItem, int>? itemChangedCallback;

    /// <summary>Raised when another wallet was loaded.</summary>
    public static event Action? loadingDoneCallback;

    public static void FireItemChangedEvent(InventoryItem item, int count) => itemChangedCallback.Call(item, count);
    public static void FireLoadingDoneEvent() => loadingDoneCallback.Call();

    public static int GetItemCount(string id) => Get(id)?.count ?? 0;

    /// <summary>Whether the player has at least this number of an item.</summary>
    public static bool Owns(string id, int count = 1) => GetItemCount(id) >= count;

    /// <summary>Whether the player owns anything that can't be used up.</summary>
    public static bool hasNonConsumable => owned.Value.Exists(item => !item.consumable && item.count > 0);

    /// <summary>All items that can be used up, and whatever else the player has ever owned. Counts can be 0.</summary>
    public static IReadOnlyList<InventoryItem> inventory => owned.Value;

    public static InventoryItem? Get(string id) => owned.Value.Find(item => item.id == id);

    static InventoryItem GetOrAdd(List<InventoryItem> items, string id)
    {
        if (items.Find(item => item.id == id) is { } known) return known;
        var definition = CoffreyInstance.GetInventoryItemByID(id);
        Debugger.Assert(definition != null, $"Inventory Item Not Found : {id}");
        var item = definition == null ? new() { id = id } : definition with { };
        items.Add(item);
        return item;
    }

    // ---- Changes ----

    /// <summary>Adds all contents of a shop item.</summary>
    public static void Gain(ShopItem item, string source = "")
    {
        foreach (var (id, count) in item.rewards) Gain(id, count, source);
    }

    /// <summary>Adds items. The source is the name for analytics; "iap" marks purchases.</summary>
    public static void Gain(string id, int count, string source = "")
    {
        if (count <= 0)
        {
            Debugger.Error($"Can't gain {count} {id} for \"{source}\"");
            return;
        }
        Debugger.Info($"wallet.Gain : {id}  count:{count}");
        var item = GetOrAdd(owned.Value, id);
        item.count = Sum(item.count, count);
        FireItemChangedEvent(item, count);
        if (source == "iap") AnalyticsHelper.LogItemBuy(id, count, item.count, source, item.unitPrice);
        else AnalyticsHelper.LogItemEarn(id, count, item.count, source, item.unitPrice);
        CountPrice(SendGainActionEvent, item, count);
    }

    /// <summary>Adds two counts. An infinite one stays infinite.</summary>
    internal static int Sum(int owned, int gained) => owned == InventoryItem.Infinite || gained == InventoryItem.Infinite
        ? InventoryItem.Infinite : (int)Math.Min((long)owned + gained, InventoryItem.Infinite - 1);

    /// <summary>
    /// Uses up items. Returns false if the player has none. If there are fewer than the count, all are taken, so check before.
    /// </summary>
    public static bool Use(string id, int count, string source = "")
    {
        if (Get(id) is not { } item)
        {
            Debugger.Error($"Wallet Error : Use of non-existing item [{id}]");
            return false;
        }
        if (item.count == 0) return false;
        if (item.IsInfinite) return true;
        item.count = Math.Max(0, item.count - count);
        FireItemChangedEvent(item, -count);
        AnalyticsHelper.LogItemUse(id, count, item.count, source, item.unitPrice);
        CountPrice(SendUseActionEvent, item, count);
        return true;
    }

    /// <summary>Takes back the contents of a shop item, as far as the player still has them.</summary>
    public static void Refund(ShopItem bought)
    {
        Debugger.Info($"wallet.Refund : {bought.id}");
        foreach (var (id, count) in bought.rewards)
        {
            if (Get(id) is not { } item) continue;
            // An infinite item gets the count that a new player has.
            if (count == InventoryItem.Infinite) item.count = CoffreyInstance.GetInventoryItemByID(id)?.count ?? 0;
            else if (!item.IsInfinite) item.count = Math.Max(0, item.count - count);
            FireItemChangedEvent(item, -count);
        }
    }

    /// <summary>Takes over the rubies from the first versions of the game, which stored only their number.</summary>
    public static void MigrationFromBalanceToInventory(string id)
    {
        if (Get(id) is { count: 0 } item) item.count = new Kept<int>("wallet_balance").Value;
    }

    /// <summary>Logs the value of the rubies that players get and spend.</summary>
    static void CountPrice(Action<float> send, InventoryItem item, int count)
    {
        if (item.id == ActionEventManager.CoinInventoryId && count != InventoryItem.Infinite) send(item.unitPrice * count);
    }

    public static void SendGainActionEvent(float price) => ActionEventManager.AddPrice("AEO_GETC", price);
    public static void SendUseActionEvent(float price) => ActionEventManager.AddPrice("AEO_USEC", price);

    // ---- Storage ----

    /// <summary>Saves the wallet whenever the game is paused. Called at every start.</summary>
    public static void Register() => App.Paused += paused =>
    {
        if (paused) Save();
    };

    public static void Save() => copy.Value = saved.Value = ToJson();

    /// <summary>Reads the text of a wallet, and throws if it isn't one. A negative count stands for an infinite one.</summary>
    public static List<(string Id, int Count)> Parse(string json)
    {
        var values = JArray.Parse(json);
        return [.. values.Chunk(2).Where(pair => pair.Length == 2).Select(pair => ((string)pair[0]!, Count((int)pair[1])))];

        static int Count(int written) => written < 0 ? InventoryItem.Infinite : written;
    }

    /// <summary>Returns the wallet as text, such as ["coin", 120, "hammer", 2].</summary>
    public static string ToJson() => ToJson(owned.Value.Select(item => (item.id, item.count)));

    internal static string ToJson(IEnumerable<(string Id, int Count)> items) =>
        $"[{string.Join(", ", items.Select(item => $"{JsonConvert.ToString(item.Id)}, {item.Count}"))}]";

    static List<InventoryItem> Load()
    {
        var consumable = CoffreyInstance.catalogue.inventoryItems.Where(item => item.consumable);
        List<InventoryItem> items = [.. consumable.Select(item => item with { })];
        string json = saved.Value;
        if (json == "" || Read(items, json) != null) return items;
        damaged.Value = json;
        Read(items, copy.Value);
        return items;
    }

    /// <summary>
    /// Reads counts into the items. Returns the items that were in the text, or null, without a change, if the text isn't a wallet.
    /// </summary>
    static List<InventoryItem>? Read(List<InventoryItem> items, string json)
    {
        List<(string Id, int Count)> counts;
        try
        {
            counts = Parse(json);
        }
        catch (Exception e)
        {
            Debugger.Error("Error loading the wallet", e);
            return null;
        }
        List<InventoryItem> read = [];
        foreach (var (id, count) in counts)
        {
            if (!items.Exists(item => item.id == id) && CoffreyInstance.GetInventoryItemByID(id) == null)
            {
                Debugger.Warning($"Wallet.Load ItemID Not Found : {id}");
                continue;
            }
            var item = GetOrAdd(items, id);
            item.count = count;
            read.Add(item);
        }
        return read;
    }

    /// <summary>
    /// Loads another wallet. Returns false, without a change, if the text isn't one. Items that aren't in the text stay as they are.
    /// </summary>
    public static bool LoadFromJson(string json, bool ignoreChangedEvent = false)
    {
        if (Read(owned.Value, json) is not { } read) return false;
        if (!ignoreChangedEvent)
            foreach (var item in read) FireItemChangedEvent(item, item.count);
        FireLoadingDoneEvent();
        return true;
    }
}
