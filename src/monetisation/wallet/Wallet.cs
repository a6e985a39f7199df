using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Zephra;

/// What the player owns. Goods hands it out and takes it, and saves it then; besides, it's saved when the game is paused or closed.
public static class Wallet
{
    const string Key = "wallet_inventory";

    /// The same once more, for the day the first is damaged.
    const string CopyKey = Key + ".copy";

    static readonly List<InventoryItem> items = [];

    static Wallet()
    {
        Load();
        PlayerState.Forgotten += Load;
        App.Paused += static paused =>
        {
            if (paused) Save();
        };
    }

    /// The item as it is now, and by how much it was to change; the count itself where it was loaded.
    public static event Action<InventoryItem, int>? itemChangedCallback;

    public static int GetItemCount(string id) => Get(id)?.count ?? 0;

    /// So many of it, or no end of it.
    public static bool Owns(string id, int count = 1) => GetItemCount(id) >= count;

    static InventoryItem? Get(string id) => items.Find(item => item.id == id);

    static InventoryItem GetOrAdd(string id)
    {
        if (Get(id) is { } owned) return owned;
        var definition = CoffreyInstance.GetInventoryItemByID(id);
        Debugger.Assert(definition != null, $"Inventory Item Not Found : {id}");
        var item = definition == null ? new() { id = id } : definition with { };
        items.Add(item);
        return item;
    }

    // ---- Changes ----

    /// Where says what it was given for, to the business log; "iap" marks what was bought.
    public static void Gain(string id, int count, string where = "")
    {
        if (count <= 0)
        {
            Debugger.Error($"A gain of {count} {id} for \"{where}\" is none");
            return;
        }
        Debugger.Info($"wallet.Gain : {id}  count:{count}");
        var item = GetOrAdd(id);
        if (count == InventoryItem.Infinite) item.count = count;
        else if (!item.IsInfinite) item.count = (int)Math.Min((long)item.count + count, InventoryItem.Infinite - 1);
        itemChangedCallback.Call(item, count);
        if (where == "iap") AnalyticsHelper.LogItemBuy(id, count, item.count, where, item.unitPrice);
        else AnalyticsHelper.LogItemEarn(id, count, item.count, where, item.unitPrice);
        CountPrice("AEO_GETC", item, count);
    }

    /// False where there is none. Takes all there is where that is less than the count, so look first.
    public static bool Use(string id, int count, string where = "")
    {
        if (Get(id) is not { count: > 0 } item) return false;
        if (item.IsInfinite) return true;
        item.count = Math.Max(0, item.count - count);
        itemChangedCallback.Call(item, -count);
        AnalyticsHelper.LogItemUse(id, count, item.count, where, item.unitPrice);
        CountPrice("AEO_USEC", item, count);
        return true;
    }

    /// What coins are worth that players get and spend.
    static void CountPrice(string key, InventoryItem item, int count)
    {
        if (item.id == "coin" && count != InventoryItem.Infinite) ActionEventManager.AddPrice(key, item.unitPrice * count);
    }

    // ---- Storage ----

    public static void Save()
    {
        string json = ToJson();
        Preferences.SetText(CopyKey, json);
        PrefsHelper.SetText(Key, json);
    }

    /// Fails where the text isn't a wallet. Less than none never runs out.
    public static List<(string Id, int Count)> Parse(string json)
    {
        var values = JArray.Parse(json);
        return [.. values.Chunk(2).Where(pair => pair.Length == 2)
            .Select(pair => ((string)pair[0]!, (int)pair[1] is var count && count < 0 ? InventoryItem.Infinite : count))];
    }

    /// ["coin", 120, "hammer", 2]
    public static string ToJson() => $"[{string.Join(", ", items.Select(item => $"{JsonConvert.ToString(item.id)}, {item.count}"))}]";

    static void Load()
    {
        items.Clear();
        items.AddRange(CoffreyInstance.catalogue.inventoryItems.Where(item => item.consumable).Select(item => item with { }));
        string saved = Preferences.GetText(Key);
        if (saved == "" || LoadFromJson(saved)) return;
        Preferences.SetText($"{Key}.damaged", saved);
        LoadFromJson(Preferences.GetText(CopyKey));
    }

    /// False, and nothing has changed, where the text isn't a wallet. What it doesn't mention stays as it is.
    public static bool LoadFromJson(string json, bool ignoreChangedEvent = false)
    {
        List<(string Id, int Count)> loaded;
        try
        {
            loaded = Parse(json);
        }
        catch (Exception e)
        {
            Debugger.Error($"Error loading {Key}", e);
            return false;
        }
        foreach (var (id, count) in loaded)
        {
            if (Get(id) == null && CoffreyInstance.GetInventoryItemByID(id) == null)
            {
                Debugger.Warning($"Wallet.Load ItemID Not Found : {id}");
                continue;
            }
            var item = GetOrAdd(id);
            item.count = count;
            if (!ignoreChangedEvent) itemChangedCallback.Call(item, item.count);
        }
        return true;
    }
}
