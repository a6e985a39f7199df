namespace Zephra;

/// <summary>
/// Everything that the game sells is sold here:
/// <code>
/// if (!PurchaseManager.Buy("megasale", nameof(COFFREY_WHERE.iap_megasale), ends: MegaSaleManager.isBought)) return;
/// await coinBar.DrawCoinWithEffect(place);
/// </code>
/// Nothing is charged: the goods are the player's at once.
/// </summary>
public static class PurchaseManager
{
    const string AdsFree = "adsfree";

    static readonly Kept<int> buyCount = new("BUY_COUNT");
    internal static readonly Kept<DateTime> lastPurchase = new("PurchaseHistory");
    static readonly Kept<Purchase[]> bought = new("PURCHASES", []);

    static readonly Dictionary<int, string> ordinals = new() { [1] = "first", [2] = "second", [5] = "fifth" };

    /// <summary>Any purchase frees the player from advertisements, too.</summary>
    public static bool IsAdsFreeUser => Wallet.Owns(AdsFree);

    /// <summary>How often the player has bought something.</summary>
    public static int GetBuyCount() => buyCount.Value;
    public static void SetBuyCount(int count) => buyCount.Value = count;

    /// <summary>Once more.</summary>
    public static void SetBuyCount() => SetBuyCount(GetBuyCount() + 1);

    /// <summary>What that was, the latest last.</summary>
    public static Purchase[] Bought { get => bought.Value; internal set => bought.Value = value; }

    /// <summary>The default date where he never has.</summary>
    public static DateTime GetLastPurchaseDate() => lastPurchase.Value;
    public static void WritePurchaseHistory() => lastPurchase.Value = ServerTimeManager.Now;

    public static bool IsPurchaseToday() => GetLastPurchaseDate().Date == ServerTimeManager.Today;

    /// <summary>
    /// False where there's no connection, which the player is told, or where it isn't sold. The source is what analysts call it. What the
    /// purchase ends for good, say an offer made once, ends in all of the player's games. What else must be remembered is done by settle:
    /// all that, the goods and the count are saved as one. The goods are told where they aren't always the same. Coins are still to fly to
    /// their counter.
    /// </summary>
    public static bool Buy(string shopItem, string where, string source = "iap", ChanceInfoLogger? chance = null, Kept<bool>? ends = null,
        Action? settle = null, (string Id, int Count)[]? goods = null)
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
            settle?.Invoke();
            ends?.Value = true;
            SetBuyCount();
            WritePurchaseHistory();
            goods ??= [.. item.rewards.Select(reward => (reward.itemId, reward.count))];
            if (!IsAdsFreeUser && !goods.Any(good => good.Id == AdsFree)) goods = [.. goods, (AdsFree, 1)];
            int[] balls = [.. BallSkins.Owned.Except(before)];
            Bought = [.. Bought, new($"{Guid.NewGuid():N}", item.id, goods.ToDictionary(), balls, ends?.Place)];
            Goods.Sell(item, goods, where, source);
        });
        AdManager.Stop();
        DatasyncPopup.IsPurchased = true;
        Guard.Try(() => Log(item));
        chance?.EndProcessWith("success");
        return true;
    }

    /// <summary>
    /// The player has his money back. What came with the purchase goes, with the last one the freedom from advertisements, too, and what it
    /// had ended is for sale again.
    /// </summary>
    public static void TakeBack(ShopItem item)
    {
        if (Array.FindLast(Bought, bought => bought.Item == item.id && !bought.IsTakenBack) is not { } last) return;
        Preferences.Together(() =>
        {
            Wallet.Refund(last.Goods.Where(static good => good.Key != AdsFree));
            BallSkins.Lose(last.Balls ?? []);
            if (last.Ends is { } ended) Preferences.Delete(ended);
            Bought = [.. Bought.Select(bought => bought.Number == last.Number ? bought with { IsTakenBack = true } : bought)];
            SetBuyCount(Math.Max(0, GetBuyCount() - 1));
            if (IsAdsFreeUser && GetBuyCount() == 0) Wallet.Use(AdsFree, 1);
            Wallet.Save();
        });
        if (!IsAdsFreeUser) AdManager.Run();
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

    /// <summary>Some purchases are an event of their own.</summary>
    public static void SendBuyLog(string itemId, string itemPrice)
    {
        int count = GetBuyCount();
        if (ordinals.GetValueOrDefault(count) is { } ordinal)
            AnalyticsHelper.LogEvent($"{ordinal}_buy", Root.Data.gameData.LevelNumber, itemId, itemPrice, count);
    }
}
