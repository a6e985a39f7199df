/*
 * Buys items through PurchaseManager and checks what changes in the wallet, the purchase count,
 * the ads-free state and the analytics events. The stage begins anew before the constructor runs,
 * which then loads 50 coins and adds the test object as an analytics sender. From then on SendLog
 * fills the list that the test of the events compares. Dispose removes the sender, because the
 * registration is static and would outlive the test object.
 */
namespace Zephra.Game.Tests;

public sealed class PurchaseTests : IDisposable, IAnalyticsSender
{
    readonly Stage stage = BeginAnew();
    readonly List<string> events = [];

    public PurchaseTests()
    {
        Startup.Register();
        Wallet.LoadFromJson("""["coin", 50]""");
        AnalyticsHelper.AddSender(this);
    }

    public void Dispose() => AnalyticsHelper.RemoveSender(this);

    ANALYTICS_TYPE IAnalyticsSender.AnalyticsType => ANALYTICS_TYPE.FACEBOOK;

    void IAnalyticsSender.SendLog(string eventName, EventParameters parameters)
    {
        // The ending lets through both "buy" and names such as "first_buy"; other events would
        // disturb the comparison.
        if (eventName.EndsWith("buy")) events.Add($"{eventName} {string.Join(' ', parameters.Values)}");
    }

    static bool Buy(string item, Action? apply = null) => PurchaseManager.Buy(item, nameof(COFFREY_WHERE.shop), apply: apply);

    [Fact]
    public void Goods_are_the_players_at_once_and_the_ads_are_gone()
    {
        AdManager.Run();
        Assert.Equal((false, false), (PurchaseManager.IsPurchaseToday(), PurchaseManager.IsAdsFreeUser));
        Assert.True(Buy("crushbundle"));
        // The bundle adds 575 coins to the 50 that the constructor loaded, which makes 625.
        Assert.Equal((625, 2, 0), (Wallet.GetItemCount("coin"), Wallet.GetItemCount("hammer"), Wallet.GetItemCount("thunder")));
        _ = new Stage(); // a new start only finds what was saved
        Assert.Equal((625, true, 1), (Wallet.GetItemCount("coin"), PurchaseManager.IsAdsFreeUser, PurchaseManager.GetBuyCount()));
        Assert.True(PurchaseManager.IsPurchaseToday());
        SetTime(ServerTimeManager.UtcNow.AddDays(1));
        Assert.False(PurchaseManager.IsPurchaseToday());
    }

    [Fact]
    public void Some_purchases_are_events_of_their_own()
    {
        for (int i = 0; i < 5; i++) Buy("gems50");
        // The last value is the running count of purchases. The first, second and fifth send an
        // extra event right after "buy", so five purchases give eight events.
        Assert.Equal(["buy 1 gems50 0.99 1", "first_buy 1 gems50 0.99 1", "buy 1 gems50 0.99 2", "second_buy 1 gems50 0.99 2",
            "buy 1 gems50 0.99 3", "buy 1 gems50 0.99 4", "buy 1 gems50 0.99 5", "fifth_buy 1 gems50 0.99 5"], events);
    }

    [Fact]
    public void Without_a_connection_nothing_is_sold()
    {
        GlobalNetworkChecker.NetworkStateChanged(false);
        Assert.False(Buy("gems50", () => Assert.Fail("It isn't bought")));
        stage.Seconds(1);
        Assert.Equal(nameof(ConnectedFailPopup), PopupManager.CurrentPopup?.GetName());
        Assert.Equal((50, 0), (Wallet.GetItemCount("coin"), PurchaseManager.GetBuyCount()));
    }

    /// <summary>The offer can't be marked as bought, so the player gets nothing either.</summary>
    [Fact]
    public void A_failing_purchase_gives_nothing_and_leaves_the_screen_free()
    {
        Assert.Throws<IOException>(() => Buy("gems50", () => throw new IOException()));
        // The exception reaches the caller, yet the coins and the count are as before and the lock
        // is released.
        Assert.Equal((50, 0, false), (Wallet.GetItemCount("coin"), PurchaseManager.GetBuyCount(), ScreenMultiLock.IsLock));
        Assert.False(Buy("swords"));
    }

    [Fact]
    public void What_never_runs_out_can_be_sold()
    {
        Assert.Equal(InventoryItem.Infinite, new RewardInfo("coin", -1).count);
        PurchaseManager.Buy("adsfree", nameof(COFFREY_WHERE.iap_removeAds),
            goods: [("coin", InventoryItem.Infinite), ("adsfree", InventoryItem.Infinite)]);
        Assert.True(PurchaseManager.IsAdsFreeUser);
        // Paying 1000 succeeds and 1000 are still owned afterwards: an infinite count isn't
        // reduced.
        Assert.True(Goods.Pay("coin", 1000, "", ""));
        Assert.True(Wallet.Owns("coin", 1000));
    }
}
