namespace Zephra;

/// The business log of what is used as soon as it's the player's.
public static class CoffreyLogHelper
{
    /// Bought with coins.
    public static void SendLog(COFFREY_WHERE where, string itemId, int price) =>
        Send(where, (CoffreyStatus.USE, "coin", price), (CoffreyStatus.EARN, itemId, 1), (CoffreyStatus.USE, itemId, 1));

    /// A gift, perhaps for an advertisement.
    public static void SendLog(COFFREY_WHERE where, string itemId, bool isAD) =>
        Send(where, (isAD ? CoffreyStatus.EARN_AD : CoffreyStatus.EARN, itemId, 1), (CoffreyStatus.USE, itemId, 1));

    static void Send(COFFREY_WHERE where, params ReadOnlySpan<(CoffreyStatus Status, string Id, int Count)> steps)
    {
        string transaction = CoffreyLogger.NewTransaction();
        foreach (var (status, id, count) in steps) CoffreyLogger.SendInventoryLog(transaction, status, $"{where}", id, count);
    }
}
