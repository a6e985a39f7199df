namespace Zephra;

public enum CoffreyStatus { USE, EARN, EARN_AD, EARN_IAP, BUY }

/// The business log. Nobody reads one yet.
public static class CoffreyLogger
{
    public static void InventoryLog(CoffreyStatus status, string where, string itemId, int count) { }
}
