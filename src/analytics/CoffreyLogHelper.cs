namespace Zephra;

/// The business log of what is used as soon as it's the player's. Nobody reads one yet.
public static class CoffreyLogHelper
{
    /// Bought with coins.
    public static void SendLog(COFFREY_WHERE where, string itemId, int price) { }

    /// A gift, perhaps for an advertisement.
    public static void SendLog(COFFREY_WHERE where, string itemId, bool isAD) { }
}
