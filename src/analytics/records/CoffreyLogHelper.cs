namespace Zephra;

/// <summary>The business log of what is used as soon as it's the player's.</summary>
public static class CoffreyLogHelper
{
    /// <summary>Bought with coins.</summary>
    public static void SendLog(COFFREY_WHERE where, string itemId, int price) =>
        Send(where, (CoffreyStatus.USE, $"{COFFREY_INVEN.coin}", price), (CoffreyStatus.EARN, itemId, 1), (CoffreyStatus.USE, itemId, 1));

    /// <summary>A gift, perhaps for an advertisement.</summary>
    public static void SendLog(COFFREY_WHERE where, string itemId, bool isAD) =>
        Send(where, (isAD ? CoffreyStatus.EARN_AD : CoffreyStatus.EARN, itemId, 1), (CoffreyStatus.USE, itemId, 1));

    static void Send(COFFREY_WHERE where, params ReadOnlySpan<(CoffreyStatus Status, string Id, int Count)> steps)
    {
        var transaction = new CoffreyTransactionLogger();
        foreach (var (status, id, count) in steps) transaction.SendInventoryLog(status, $"{where}", id, count);
    }
}
