namespace Zephra;

/// <summary>
/// Gives items to the player and takes them: one call counts, saves and logs them, and shows rubies on their counters. The parameter
/// `where` is a name of COFFREY_WHERE or a more exact one, and `source` the name for analytics. If something else must be saved with the
/// items, such as the flag that marks a gift as fetched, wrap both in Preferences.Together.
/// </summary>
public static class Goods
{
    /// <summary>
    /// Gives items to the player. The count <see cref="InventoryItem.Infinite"/> stands for an item that never runs out. With `willFly`,
    /// the counters of rubies don't change: the caller lets the rubies fly there.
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

    /// <summary>
    /// Gives the items that <see cref="PurchaseManager"/> has sold. The caller has to let the rubies fly to their counter.
    /// </summary>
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

    /// <summary>Takes items from the player. Returns false, and takes nothing, if there aren't enough.</summary>
    public static bool Pay(string id, int count, string where, string source) =>
        Take(id, count, source, () => CoffreyLogger.InventoryLog(CoffreyStatus.USE, where, id, count));

    /// <summary>
    /// Pays for an item that is used at once: takes one that the player owns or, if there's none, its price in rubies. Returns false, and
    /// takes nothing, if there are too few rubies.
    /// </summary>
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
