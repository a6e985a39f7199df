namespace Zephra;

public enum CoffreyStatus { USE, EARN, EARN_AD, EARN_IAP, BUY }

public enum COFFREY_WHERE { initlal = 0, playscene = 3, ready = 4, clear = 5, revival = 34 }

public enum COFFREY_INVEN { coin = 0 }

/// The business log. Nobody reads one yet.
public static class CoffreyLogger
{
    public static void InventoryLog(CoffreyStatus status, COFFREY_WHERE where, COFFREY_INVEN item, int count) { }
    public static void InventoryLog(CoffreyStatus status, COFFREY_WHERE where, string itemId, int count) { }
}
