namespace Zephra;

/// <summary>
/// Goods change hands: in one call they are counted, saved, logged and shown on the coin counters. Where is a place of COFFREY_WHERE or
/// more exact; the source is what analysts call it. What must be remembered with it, say that a gift was fetched, is written together with
/// it by Preferences.Together.
/// </summary>
public static class Goods
{
    /// <summary>
    /// Unlimited ones are given as <see cref="InventoryItem.Infinite"/>. Coins that fly to their counter are shown there by the code that
    /// lets them fly.
    /// </summary>
    public static void Grant(IReadOnlyCollection<(string Id, int Count)> goods, string where, string source = "",
        CoffreyStatus status = CoffreyStatus.EARN, bool willFly = false)
    {
        Give(goods, source);
        foreach (var (id, count) in goods) Guard.Try(() => CoffreyLogger.InventoryLog(status, where, id, count));
        if (!willFly) CoinBar.DrawAllCoinInstantly();
    }

    public static void Grant(string id, int count, string where, string source = "", CoffreyStatus status = CoffreyStatus.EARN,
        bool willFly = false) => Grant([(id, count)], where, source, status, willFly);

    /// <summary>For <see cref="PurchaseManager"/>. The coins are still to fly.</summary>
    internal static void Sell(ShopItem item, IReadOnlyCollection<(string Id, int Count)> goods, string where, string source)
    {
        Give(goods, source);
        Guard.Try(() => CoffreyLogger.SendIapLog(where, item.id, item.Price, goods));
    }

    static void Give(IEnumerable<(string Id, int Count)> goods, string source)
    {
        foreach (var (id, count) in goods) Wallet.Gain(id, count, source);
        Wallet.Save();
    }

    /// <summary>False, and nothing is taken, where the player hasn't got as much.</summary>
    public static bool Pay(string id, int count, string where, string source) =>
        Take(id, count, source, () => CoffreyLogger.InventoryLog(CoffreyStatus.USE, where, id, count));

    /// <summary>For something that is used at once: one of the player's own, or else coins.</summary>
    public static bool Use(string id, int price, COFFREY_WHERE where, string source) => Wallet.Owns(id)
        ? Pay(id, 1, $"{where}", source)
        : Take("coin", price, id, () => CoffreyLogHelper.SendLog(where, id, price));

    static bool Take(string id, int count, string source, Action log)
    {
        if (!Wallet.Owns(id, count)) return false;
        Wallet.Use(id, count, source);
        Wallet.Save();
        Guard.Try(log);
        CoinBar.DrawAllCoinInstantly();
        return true;
    }
}
