namespace Zephra;

/// <summary>The store that the game comes from: leads there, takes things off sale for it, and purchases back.</summary>
public static class Coffrey
{
    /// <summary>
    /// Opens a page in the store that the game comes from, if this build comes from one: the game's own, or that of another app that the
    /// store knows by this name. It may also be the page on which players rate it.
    /// </summary>
    public static void OpenStore(string? storeParam = null, bool reviewPage = false)
    {
        string app = storeParam ?? AppsFlyerManager.GetAppId(PlatformContext.ConfigurationTable);
        if (Configuration.Get(reviewPage ? "storeReviewPage" : "storePage", "") is { Length: > 0 } page)
            Platform.Browse("coffrey", page.Replace("{0}", Uri.EscapeDataString(app)));
        else if (reviewPage) TextLinker.Open("Review");
    }

    /// <summary>Looks for something in that store.</summary>
    public static void SearchStore(string keyword)
    {
        if (keyword != "" && Configuration.Get("storeSearchPage", "") is { Length: > 0 } page)
            Platform.Browse("coffrey", page + Uri.EscapeDataString(keyword));
    }

    /// <summary>Until the next start nothing is sold for money.</summary>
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
        if (Find(priceId) is { } item) PurchaseManager.TakeBack(item);
    }

    static ShopItem? Find(string priceId)
    {
        var item = CoffreyInstance.GetShopItemByPriceID(priceId);
        Debugger.Assert(item != null, $"Nothing is sold as {priceId}");
        return item;
    }
}
