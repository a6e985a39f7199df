namespace Zephra;

/// <summary>Logs items that are used as soon as the player gets them.</summary>
public static class CoffreyLogHelper
{
    /// <summary>Logs an item that the player has bought with rubies.</summary>
    public static void SendLog(COFFREY_WHERE where, string itemId, int price) =>
        Send(where, (CoffreyStatus.USE, $"{COFFREY_INVEN.coin}", price), (CoffreyStatus.EARN, itemId, 1), (CoffreyStatus.USE, itemId, 1));

    /// <summary>Logs an item that the player got as a gift or, with `isAD`, for watching an ad.</summary>
    public static void SendLog(COFFREY_WHERE where, string itemId, bool isAD) =>
        Send(where, (isAD ? CoffreyStatus.EARN_AD : CoffreyStatus.EARN, itemId, 1), (CoffreyStatus.USE, itemId, 1));

    static void Send(COFFREY_WHERE where, params ReadOnlySpan<(CoffreyStatus Status, string Id, int Count)> steps)
    {
        var transaction = new CoffreyTransactionLogger();
        foreach (var (status, id, count) in steps) transaction.SendInventoryLog(status, $"{where}", id, count);
    }
}
