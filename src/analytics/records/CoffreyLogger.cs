using System.Globalization;

namespace Zephra;

/// <summary>The business log: every change of the player's goods, where it happened and what it was worth.</summary>
public static class CoffreyLogger
{
    static readonly Kept<int> purchases = new("COFFREYLOG.V9");

    /// <summary>What one is worth, where the catalogue doesn't say it: at first what is always used at once.</summary>
    static readonly Dictionary<string, float> inventoryValues = new() { ["undo"] = 1.33f, ["add5ball"] = 0.1f };

    /// <summary>What the log calls things that have another name there.</summary>
    public static Dictionary<string, string> inventoryAliases { get; } = [];

    public static void SetValue(string itemId, float value) => inventoryValues[itemId] = value;

    public static float GetTotalPrice(string itemId, int count) =>
        count * (inventoryValues.TryGetValue(itemId, out float value) ? value
            : CoffreyInstance.GetInventoryItemByID(itemId)?.unitPrice ?? 0);

    public static void InventoryLog(CoffreyStatus status, string where, string itemId, int count) =>
        SendInventoryLog(NewTransaction(), status, where, itemId, count);

    /// <summary>What belongs together has one transaction.</summary>
    internal static string NewTransaction() => $"{Guid.NewGuid()}";

    internal static void SendInventoryLog(string transaction, CoffreyStatus status, string where, string itemId, int count) =>
        SendLog(transaction, status, where, itemId, count, GetTotalPrice(itemId, count), Wallet.GetItemCount(itemId));

    /// <summary>A shop item was bought, and its goods are the player's.</summary>
    public static void SendIapLog(string where, string shopItemId, float price, IEnumerable<(string Id, int Count)> goods)
    {
        purchases.Value++;
        string transaction = NewTransaction();
        SendLog(transaction, CoffreyStatus.BUY, where, shopItemId, 1, price, 0);
        foreach (var (id, count) in goods) SendInventoryLog(transaction, CoffreyStatus.EARN_IAP, where, id, count);
    }

    static void SendLog(string transaction, CoffreyStatus status, string where, string itemId, int count, float price, int total) =>
        AnalyticsHelper.LogEvent("Coffrey", transaction, $"{status}"[..1] + $"{status}"[1..].ToLowerInvariant(), where.ToLowerInvariant(),
            CoffreyStage.StageName, inventoryAliases.GetValueOrDefault(itemId, itemId), count,
            price.ToString("F2", CultureInfo.InvariantCulture), Math.Max(0, total),
            status is CoffreyStatus.EARN_IAP or CoffreyStatus.BUY ? purchases.Value : 0);
}
