using System.Globalization;

namespace Zephra;

/// <summary>The business log: every change of the player's goods, where it happened and what it was worth.</summary>
public static class CoffreyLogger
{
    static readonly Kept<int> purchases = new("COFFREYLOG.V9");

    /// <summary>What is always used at once, and so in no catalogue.</summary>
    static readonly Dictionary<string, float> otherPrices = new() { ["undo"] = 1.33f, ["add5ball"] = 0.1f };

    public static void InventoryLog(CoffreyStatus status, string where, string itemId, int count) =>
        SendInventoryLog(NewTransaction(), status, where, itemId, count);

    /// <summary>What belongs together has one transaction.</summary>
    internal static string NewTransaction() => $"{Guid.NewGuid()}";

    internal static void SendInventoryLog(string transaction, CoffreyStatus status, string where, string itemId, int count) =>
        SendLog(transaction, status, where, itemId, count,
            count * (CoffreyInstance.GetInventoryItemByID(itemId)?.unitPrice ?? otherPrices.GetValueOrDefault(itemId)),
            Wallet.GetItemCount(itemId));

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
            CoffreyStage.StageName, itemId, count, price.ToString("F2", CultureInfo.InvariantCulture), Math.Max(0, total),
            status is CoffreyStatus.EARN_IAP or CoffreyStatus.BUY ? purchases.Value : 0);
}
