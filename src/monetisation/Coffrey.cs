namespace Zephra;

/// <summary>Opens the store from which the game was installed, takes goods of the catalogue off sale, and takes back purchases.</summary>
public static class Coffrey
{
    /// <summary>
    /// Opens a page of the store. By default, that's the game's own page; `storeParam` is the id of another app. With `reviewPage`, it's
    /// the page on which players rate the game. If this build comes from no store, they see a page of thanks instead, and the other pages
    /// don't open.
    /// </summary>
    public static void OpenStore(string? storeParam = null, bool reviewPage = false)
    {
        string app = storeParam ?? AppsFlyerManager.GetAppId(PlatformContext.ConfigurationTable);
        if (Configuration.Get(reviewPage ? "storeReviewPage" : "storePage", "") is { Length: > 0 } page)
            Platform.Browse("coffrey", page.Replace("{0}", Uri.EscapeDataString(app)));
        else if (reviewPage) TextLinker.Open("Review");
    }

    /// <summary>Searches the store.</summary>
    public static void SearchStore(string keyword)
    {
        if (keyword != "" && Configuration.Get("storeSearchPage", "") is { Length: > 0 } page)
            Platform.Browse("coffrey", page + Uri.EscapeDataString(keyword));
    }

    /// <summary>Takes all items that cost money off sale until the next start.</summary>
    public static void DisableCashPurchase()
    {
        foreach (var item in CoffreyInstance.catalogue.shopItems)
            if (item.IsCashPrice) item.enabled = false;
    }

    public static void DisableShopItemByPriceID(string priceId)
    {
        if (Find(priceId) is { } item) item.enabled = false;
    }

    public static void Refund(string priceId)
    {
        if (Find(priceId) is { } item) Wallet.Refund(item);
    }

    static ShopItem? Find(string priceId)
    {
        var item = CoffreyInstance.GetShopItemByPriceID(priceId);
        Debugger.Assert(item != null, $"Nothing is sold as {priceId}");
        return item;
    }
}
