namespace Zephra;

/// <summary>The business log: every change of the player's goods, where it happened and what it was worth.</summary>
public static class CoffreyLogger
{
    static readonly Kept<int> purchases = new("COFFREYLOG.V9");

    internal static int PurchasingCount => purchases.Value;

    /// <summary>What one is worth, where the catalogue doesn't say it: at first what is always used at once.</summary>
    static readonly Dictionary<string, float> inventoryValues = new() { ["undo"] = 1.33f, ["add5ball"] = 0.1f };

    /// <summary>What the log calls things that have another name there.</summary>
    public static Dictionary<string, string> inventoryAliases { get; } = [];

    public static void SetValue(string itemId, float value) => inventoryValues[itemId] = value;

    public static float GetTotalPrice(string itemId, int count) =>
        count * (inventoryValues.TryGetValue(itemId, out float value) ? value
            : CoffreyInstance.GetInventoryItemByID(itemId)?.unitPrice ?? 0);

    public static void InventoryLog(CoffreyStatus status, string where, string itemId, int count) =>
        new CoffreyTransactionLogger().SendInventoryLog(status, where, itemId, count);

    /// <summary>A shop item was bought, and its goods are the player's.</summary>
    public static void SendIapLog(string where, string shopItemId, float price, IEnumerable<(string Id, int Count)> goods)
    {
        purchases.Value++;
        var transaction = new CoffreyTransactionLogger();
        transaction.SendBuyLog(where, shopItemId, price);
        foreach (var (id, count) in goods) transaction.SendInventoryLog(CoffreyStatus.EARN_IAP, where, id, count);
    }
}
