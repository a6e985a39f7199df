namespace Zephra;

/// <summary>
/// Sells everything that the game has to sell:
/// <code>
/// if (!PurchaseManager.Buy("megasale", nameof(COFFREY_WHERE.iap_megasale), ends: MegaSaleManager.isBought)) return;
/// await coinBar.DrawCoinWithEffect(place);
/// </code>
/// Nothing is charged: the player gets the items at once.
/// </summary>
public static class PurchaseManager
{
    internal const string AdsFree = "adsfree";

    static readonly Kept<int> buyCount = new("BUY_COUNT");
    internal static readonly Kept<DateTime> lastPurchase = new("PurchaseHistory");
    static readonly Kept<Purchase[]> bought = new("PURCHASES", []);

    static readonly Dictionary<int, string> ordinals = new() { [1] = "first", [2] = "second", [5] = "fifth" };

    /// <summary>Whether the player sees no ads, except for videos that they start themselves. Any purchase includes that.</summary>
    public static bool IsAdsFreeUser => Wallet.Owns(AdsFree);

    /// <summary>Returns the number of purchases.</summary>
    public static int GetBuyCount() => buyCount.Value;
    public static void SetBuyCount(int count) => buyCount.Value = count;

    /// <summary>Counts another purchase.</summary>
    public static void SetBuyCount() => SetBuyCount(GetBuyCount() + 1);

    /// <summary>All purchases, the latest one last.</summary>
    public static Purchase[] Bought { get => bought.Value; internal set => bought.Value = value; }

    /// <summary>Returns the time of the last purchase; the default value if the player has never bought anything.</summary>
    public static DateTime GetLastPurchaseDate() => lastPurchase.Value;
    public static void WritePurchaseHistory() => lastPurchase.Value = ServerTimeManager.Now;

    public static bool IsPurchaseToday() => GetLastPurchaseDate().Date == ServerTimeManager.Today;

    /// <summary>
    /// Sells an item. Returns false if it isn't on sale or if there's no connection; the player is told about a missing connection. `where`
    /// is the name for the log of purchases, `source` the one for the log of items. `ends` is set for offers that can only be bought once:
    /// it becomes true, which also ends the offer on the player's other computers. `apply` makes other changes that belong to the purchase,
    /// which are saved together with the items. `goods` replaces the contents of the item, if they aren't always the same. The caller has
    /// to let the rubies fly to their counter.
    /// </summary>
    public static bool Buy(string shopItem, string where, string source = "iap", ChanceInfoLogger? chance = null, Kept<bool>? ends = null,
        Action? apply = null, (string Id, int Count)[]? goods = null)
    {
        if (CoffreyInstance.GetShopItemByID(shopItem) is not { enabled: true } item) return false;
        if (!GlobalNetworkChecker.IsReachable)
        {
            ConnectedFailPopup.Open().Forget();
            return false;
        }
        chance?.ChanceClassfication(Classification.IAP, item.id);
        Preferences.Together(() =>
        {
            int[] before = BallSkins.Owned;
            apply?.Invoke();
            ends?.Value = true;
            SetBuyCount();
            WritePurchaseHistory();
            goods ??= [.. item.rewards.Select(reward => (reward.itemId, reward.count))];
            if (!IsAdsFreeUser && !goods.Any(good => good.Id == AdsFree)) goods = [.. goods, (AdsFree, 1)];
            int[] balls = [.. BallSkins.Owned.Except(before)];
            Bought = [.. Bought, new($"{Guid.NewGuid():N}", item.id, goods.ToDictionary(), balls, ends?.CurrentKey)];
            Goods.Sell(item, goods, where, source);
        });
        AdManager.Stop();
        DatasyncPopup.IsPurchased = true;
        Guard.Try(() => Log(item));
        chance?.EndProcessWith("success");
        return true;
    }

    static void Log(ShopItem item)
    {
        FirebaseData.iap_count.Value++;
        Platform.TotalPurchaseCount++;
        Platform.TotalPurchaseAmount += (int)MathF.Round(item.Price);
        Platform.LTV += item.Price;
        ActionEventManager.AddPrice("AEO_PURCHASE", item.Price);
        AppsFlyerLogger.SendEvent("Coffrey_Buy");
        AppsFlyerLogger.SendEvent("in_app_purchase");
        AnalyticsHelper.LogEvent("buy", Root.Data.gameData.LevelNumber, item.id, item.price, GetBuyCount());
        SendBuyLog(item.id, item.price);
    }

    /// <summary>Logs the first, second and fifth purchase as events of their own.</summary>
    public static void SendBuyLog(string itemId, string itemPrice)
    {
        int count = GetBuyCount();
        if (ordinals.GetValueOrDefault(count) is { } ordinal)
            AnalyticsHelper.LogEvent($"{ordinal}_buy", Root.Data.gameData.LevelNumber, itemId, itemPrice, count);
    }
}
