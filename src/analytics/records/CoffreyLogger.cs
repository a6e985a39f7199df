namespace Zephra;

/// <summary>The business log. It records each change of the player's items, with the items' value and the place in the game.</summary>
public static class CoffreyLogger
{
    static readonly Kept<int> purchases = new("COFFREYLOG.V9");

    /// <summary>
    /// The value of one piece of an item, by the item's id. For items that aren't listed here, the value in the catalogue counts.
    /// </summary>
    static readonly Dictionary<string, float> inventoryValues = new() { ["undo"] = 1.33f, ["add5ball"] = 0.1f };

    /// <summary>The names that the log uses for items, where they differ from the game's.</summary>
    public static Dictionary<string, string> inventoryAliases { get; } = [];

    internal static int PurchasingCount => purchases.Value;

    public static void SetValue(string itemId, float value) => inventoryValues[itemId] = value;

    public static float GetTotalPrice(string itemId, int count) =>
        count * (inventoryValues.TryGetValue(itemId, out float value) ? value
            : CoffreyInstance.GetInventoryItemByID(itemId)?.unitPrice ?? 0);

    public static void InventoryLog(CoffreyStatus status, string where, string itemId, int count) =>
        new CoffreyTransactionLogger().SendInventoryLog(status, where, itemId, count);

    /// <summary>Logs a purchase for money, once the player has got its items.</summary>
    public static void SendIapLog(string where, string shopItemId, float price, IEnumerable<(string Id, int Count)> goods)
    {
        purchases.Value++;
        var transaction = new CoffreyTransactionLogger();
        transaction.SendBuyLog(where, shopItemId, price);
        foreach (var (id, count) in goods) transaction.SendInventoryLog(CoffreyStatus.EARN_IAP, where, id, count);
    }
}
