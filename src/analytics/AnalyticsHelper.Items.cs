namespace Zephra;

/// <summary>Logs the items that the player gets and uses.</summary>
public static partial class AnalyticsHelper
{
    /// <summary>Logs that the player has used an item. `total` is the number that's left, and `where` the place in the game.</summary>
    public static bool LogItemUse(string item, int count, int total, string where, float unitPrice)
    {
        LogCurrency("spend_virtual_currency", item, count);
        return LogItem("Coffrey_Use", item, count, total, where, unitPrice);
    }

    public static bool LogItemEarn(string item, int count, int total, string where, float unitPrice)
    {
        LogCurrency("earn_virtual_currency", item, count);
        return LogItem("Coffrey_Earn", item, count, total, where, unitPrice);
    }

    public static bool LogItemBuy(string item, int count, int total, string where, float unitPrice) =>
        LogItem("Coffrey_Buy", item, count, total, where, unitPrice);

    static void LogCurrency(string eventName, string item, int count) => LogEvent(eventName, ANALYTICS_TYPE.FIREBASE,
        new EventParameters { ["virtual_currency_name"] = item, ["value"] = (double)count });

    static bool LogItem(string eventName, string item, int count, int total, string where, float unitPrice) =>
        LogEvent(eventName, item, count, total, Profile.LastStageName, where, unitPrice);
}
