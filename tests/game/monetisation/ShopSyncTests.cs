namespace Zephra.Game.Tests;

public sealed class ShopSyncTests
{
    public ShopSyncTests() => BeginAnew();

    static void Adopt(DataConverterBase converter, string json) => converter.SaveToClient(converter.LoadFromJsonStr(json)!);

    /// <summary>The game isn't told of the change: else it would send it back to the server.</summary>
    [Fact]
    public void The_services_counts_replace_the_computers()
    {
        Wallet.LoadFromJson("""["coin", 20, "hammer", 3]""");
        bool isTold = false;
        Wallet.itemChangedCallback += Tell;
        Adopt(new UserWalletConverter(), """["coin", 500, "adsfree", -1]""");
        Wallet.itemChangedCallback -= Tell;
        Adopt(new UserPurchaseDataConverter(), """{"purchased": 4}""");
        Adopt(new UserPiggyBankDataConverter(), """{"coin": 310}""");
        _ = new Stage();
        Assert.Equal((500, 3, true, 4, 310, false),
            (Wallet.GetItemCount("coin"), Wallet.GetItemCount("hammer"), PurchaseManager.IsAdsFreeUser,
            PurchaseManager.GetBuyCount(), PiggyBankManager.GetCoin(), isTold));

        void Tell(InventoryItem item, int change) => isTold = true;
    }

    /// <summary>
    /// If a save lacks an item, it's compared as if it had a new player's number of this item. Two wallets are equal only if no purchase
    /// would be lost.
    /// </summary>
    [Theory]
    [InlineData("""["coin", 10]""", """["coin", 10, "hammer", 0]""", true)]
    [InlineData("""["coin", 10]""", """["coin", 11]""", false)]
    [InlineData("""["coin", 10]""", """["coin", 10, "adsfree", 1]""", false)]
    [InlineData("""["coin", 10, "adsfree", 1]""", """["coin", 10]""", false)]
    public void Wallets_are_compared_thing_by_thing(string device, string server, bool isSame) =>
        Assert.Equal(isSame, new UserWalletData(device).Equals(new UserWalletData(server)));
}
