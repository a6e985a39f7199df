/*
 * Checks how Wallet counts, saves, loads, repairs and refunds items, and how shop items derive
 * their price and whether they can be sold. The constructor begins anew first and subscribes
 * afterwards, so the list of changes holds only what a test itself causes. Dispose unsubscribes
 * because the callback is static. A further "new Stage()" inside a test stands for a restart of
 * the game: what wasn't saved is lost, and the wallet is read again.
 */
namespace Zephra.Game.Tests;

public sealed class WalletTests : IDisposable
{
    readonly List<(string Id, int Count, int Change)> changes = [];

    public WalletTests()
    {
        BeginAnew();
        Wallet.itemChangedCallback += Note;
    }

    public void Dispose() => Wallet.itemChangedCallback -= Note;

    void Note(InventoryItem item, int change) => changes.Add((item.id, item.count, change));

    [Fact]
    public void A_new_player_starts_with_the_counts_of_the_catalogue()
    {
        Assert.Equal(CoffreyInstance.GetInventoryItemByID("coin")!.count, Wallet.GetItemCount("coin"));
        Assert.Equal("", Wallet.damaged.Value);
    }

    [Fact]
    public void Using_takes_what_there_is_and_says_so()
    {
        Wallet.Gain("hammer", 3);
        Assert.True(Wallet.Use("hammer", 5));
        Assert.False(Wallet.Use("hammer", 1));
        Assert.False(Wallet.Use("adsfree", 1));
        // Using 5 of 3 hammers succeeds and leaves 0, but the reported change is the -5 asked for
        // and not -3. The two failed uses report nothing.
        Assert.Equal([("hammer", 3, 3), ("hammer", 0, -5)], changes);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-5)]
    public void A_gain_of_nothing_changes_nothing(int count)
    {
        Wallet.Gain("coin", count);
        Assert.Empty(changes);
    }

    [Fact]
    public void Only_what_is_infinite_never_runs_out()
    {
        Wallet.Gain("coin", int.MaxValue - 1);
        Wallet.Gain("coin", int.MaxValue - 1);
        Assert.True(Wallet.Use("coin", 10));
        // The second gain would overflow an int, so the count stops at int.MaxValue - 1; using 10
        // then leaves int.MaxValue - 11.
        Assert.Equal(int.MaxValue - 11, Wallet.GetItemCount("coin"));
        Wallet.LoadFromJson("""["thunder", -1]""");
        Assert.True(Wallet.Use("thunder", 10));
        Assert.True(Wallet.Owns("thunder", 10));
        Wallet.Gain("adsfree", InventoryItem.Infinite);
        Wallet.Gain("adsfree", 1);
        Assert.Equal(InventoryItem.Infinite, Wallet.GetItemCount("adsfree"));
    }

    [Fact]
    public void What_was_saved_is_there_after_a_new_start()
    {
        Wallet.Gain("laser", 2);
        Wallet.Save();
        // This gain comes after the save, so the restart drops it and 2 remain.
        Wallet.Gain("laser", 40);
        _ = new Stage();
        Wallet.Register();
        Assert.Equal(2, Wallet.GetItemCount("laser"));
        Wallet.Gain("laser", 1);
        // After Wallet.Register a pause is enough to save the third laser, without a call of Save.
        App.Pause(true);
        _ = new Stage();
        Assert.Equal(3, Wallet.GetItemCount("laser"));
    }

    [Fact]
    public void Loading_merges_and_skips_what_nobody_knows()
    {
        int loaded = 0;
        Wallet.loadingDoneCallback += Count;
        Wallet.Gain("hammer", 2);
        // "hammer" isn't in the text and keeps its 2, the unknown "sword" is skipped, and so is
        // the last id, which has no count.
        Assert.True(Wallet.LoadFromJson("""["coin", 50, "sword", 7, "adsfree", 1, "left over"]"""));
        Wallet.loadingDoneCallback -= Count;
        Assert.Equal(1, loaded);
        Assert.Equal((50, 2, 0, 1), (Wallet.GetItemCount("coin"), Wallet.GetItemCount("hammer"), Wallet.GetItemCount("sword"),
            Wallet.GetItemCount("adsfree")));

        void Count() => loaded++;
    }

    [Theory]
    [InlineData("""["coin", 12""")]
    [InlineData("""{"coin": 12}""")]
    [InlineData("""["coin", 12, "hammer", "many"]""")]
    public void A_damaged_wallet_is_kept_aside_and_its_copy_used(string damaged)
    {
        // The 1000 make the saved number differ from the 12 in the damaged texts. In the third
        // text the coins are readable, but even they must not be taken over.
        Wallet.Gain("coin", 1000);
        Wallet.Save();
        int saved = Wallet.GetItemCount("coin");
        Wallet.saved.Value = damaged;
        _ = new Stage();
        Assert.Equal(saved, Wallet.GetItemCount("coin"));
        Assert.Equal(damaged, Wallet.damaged.Value);
    }

    /// <summary>
    /// A player who has spent some of the bought items owes nothing. If a purchase has made the number of an item unlimited, its refund
    /// ends this.
    /// </summary>
    [Fact]
    public void A_refund_takes_back_what_is_still_there()
    {
        ShopItem bought = new() { id = "kit", rewards = [new("coin", 300), new("hammer", 2), new("thunder", -1), new("sword", 1)] };
        // The sword is never gained, yet the refund meets it and has to pass over it.
        foreach (var (id, count) in bought.rewards.Take(3).Select(reward => (reward.itemId, reward.count))) Wallet.Gain(id, count);
        Wallet.Use("hammer", 1);
        Wallet.Refund(bought);
        // The 300 coins go and the 200 of a new player stay. Of 2 hammers one was used, so the
        // refund of 2 ends at 0 and not at -1.
        Assert.Equal((200, 0, 0), (Wallet.GetItemCount("coin"), Wallet.GetItemCount("hammer"), Wallet.GetItemCount("thunder")));
    }

    [Fact]
    public void What_is_sold_knows_its_price_its_parts_and_whether_the_player_needs_it()
    {
        var item = CoffreyInstance.GetShopItemByProductID("adsfree")!;
        Assert.Equal((true, "buy", "$ 1.99"), (item.IsSellable, item.GetBuyButtonName, item.GetPriceString()));
        item.SetServerPrice("4,59 €");
        Assert.Equal("4,59 €", ServerPriceGetter.GetPrice(item));
        // Setting the catalogue's own price doesn't replace the price that the server gave before.
        item.SetServerPrice(item.price);
        Assert.Equal("4,59 €", ServerPriceGetter.GetPrice(item));
        Wallet.Gain("adsfree", 1);
        Assert.Equal((false, true), (item.IsSellable, Wallet.hasNonConsumable));
        Coffrey.DisableCashPurchase();
        Assert.DoesNotContain(CoffreyInstance.catalogue.shopItems, sold => sold.IsSellable);
        _ = new Stage();
        Assert.True(CoffreyInstance.GetShopItemByID("gems50")!.IsSellable);

        // The product id of an action has three parts: the button before "@", the target up to the
        // dot and the method after it. Without "@" the target is empty.
        ShopItem action = new() { id = "gift", type = ItemType.Action2Item, productId = "btnGift@Lobby.OpenGift" };
        Assert.Equal(("btnGift", "Lobby", "OpenGift"), (action.GetBuyButtonName, action.GetActionTarget, action.GetActionMethod));
        Assert.Equal("", (action with { productId = "btnGift" }).GetActionTarget);
        Assert.Empty(CoffreyInstance.GetChildProductIDs("adsfree"));
    }
}
