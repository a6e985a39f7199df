/*
 * Checks which items the shop offers, in which order, and how the list follows purchases, dates
 * and the place where the shop is open. The constructor opens the popup and lets a second pass, so
 * every test starts with the shorter list that is shown over a level; tests of the lobby call Init
 * again. Sold reads the ids from the sections in the world, so it reflects what is displayed and
 * not what the catalogue holds.
 */
namespace Zephra.Game.Tests;

public sealed class ShopTests
{
    const string Packs = "gems50 gems120 gems275 gems575 gems1250 gems3200";

    readonly Stage stage = BeginAnew();

    public ShopTests()
    {
        Startup.Register();
        StorePopup.Open().Forget();
        stage.Seconds(1);
    }

    /// <summary>The ids of the items on sale, from top to bottom.</summary>
    static string Sold => string.Join(' ', World.All<StoreSection>().Select(section => section.Item.id));

    [Fact]
    public void The_lobby_sells_all_and_to_customers_the_large_bundles_first()
    {
        World.Find<StoreRoot>()!.Init(isInLobby: true, How.ICON_TOUCH);
        Assert.Equal($"newstarterkit blastbundle crushbundle newbrickbundle superbundle legendarybundle {Packs} adsfree newunlockballs",
            Sold);
        stage.Tap("newstarterkit");
        stage.Seconds(5);
        // After a purchase the bundles come in reverse order and the packs keep theirs. The
        // starter kit is gone, and so is "adsfree", since buying the kit has removed the ads.
        Assert.Equal($"legendarybundle superbundle newbrickbundle crushbundle blastbundle {Packs} newunlockballs", Sold);
        Assert.False(World.Find("note")!.Active);
    }

    [Fact]
    public void Over_a_level_it_sells_the_best_until_the_player_wants_more()
    {
        Assert.Equal("newstarterkit blastbundle gems50 gems120", Sold);
        SetTime("2026-05-09 12:00"); // a Saturday
        CoffreyInstance.GetShopItemByID("gems50")!.enabled = false;
        World.Find<StoreRoot>()!.SetItems();
        // The sale takes the first of two places for bundles, which pushes out "blastbundle". The
        // disabled "gems50" isn't replaced by a larger pack.
        Assert.Equal("megasale newstarterkit gems120", Sold);
        stage.Frames();
        stage.Tap("btnMore");
        Assert.StartsWith("megasale newstarterkit newweekendsale blastbundle crushbundle", Sold);
        Assert.EndsWith("newunlockballs", Sold);
    }

    [Theory]
    [InlineData("""{"id": "gems50"}""", true)]
    [InlineData("""{"id": "gems50", "enabled": false}""", false)]
    public void The_catalogue_can_keep_something_for_later(string item, bool isOnSale) =>
        Assert.Equal(isOnSale, Json.Compact.Read<ShopItem>(item)!.IsSellable);

    [Theory]
    [InlineData(null, "https://store.example/app/com.zephra.zephra")]
    [InlineData("another game", "https://store.example/app/another%20game")]
    public void The_store_shows_this_game_or_another(string? app, string page)
    {
        List<string> opened = [];
        App.Browse = opened.Add;
        Configuration.Set("storePage", "https://store.example/app/{0}");
        Coffrey.OpenStore(app);
        // With an empty setting no page is opened, so the list still has the one entry from the
        // first call.
        Configuration.Set("storePage", "");
        Coffrey.OpenStore(app);
        Assert.Equal([page], opened);
    }

    [Fact]
    public void A_sale_goes_with_its_last_second()
    {
        SetTime("2026-05-10 23:59:50"); // a Sunday
        World.Find<StoreRoot>()!.Init(isInLobby: true, How.ICON_TOUCH);
        Assert.Contains("newweekendsale", Sold);
        // Twelve seconds lead from ten seconds before midnight into Monday. The list has to change
        // by itself, as nothing calls Init or SetItems here.
        stage.Seconds(12);
        Assert.DoesNotContain("newweekendsale", Sold);
    }

    /// <summary>Each purchase for money also removes the ads.</summary>
    [Fact]
    public void A_buyer_of_the_holidays_offer_is_not_sold_freedom_from_ads()
    {
        SetTime("2027-04-08 12:00");
        World.Find<StoreRoot>()!.Init(isInLobby: true, How.ICON_TOUCH);
        Assert.Contains("adsfree", Sold);
        stage.Frames();
        stage.Tap("btnBuy");
        stage.Seconds(5);
        Assert.True(PurchaseManager.IsAdsFreeUser);
        Assert.DoesNotContain("adsfree", Sold);
    }

    /// <summary>
    /// If the shop is open above the popup with the balls, or below it, no button of the upper popup leads to the lower one.
    /// </summary>
    [Fact]
    public void Shop_and_balls_do_not_lead_to_what_lies_below()
    {
        var shop = World.Find<StoreRoot>()!;
        BallSkinBundlePopup.Open().Forget();
        stage.Seconds(1);
        // The popup with the balls now lies above the shop, so its button that leads to the shop
        // is hidden.
        Assert.False(World.Find("btnPlus")!.Active);
        shop.Init(isInLobby: true, How.ICON_TOUCH);
        Assert.DoesNotContain("newunlockballs", Sold);
    }

    [Fact]
    public void Bought_rubies_fly_to_their_counter()
    {
        var counter = World.Find<CoinBar>()!.Owner.All<Label>().First();
        int before = Wallet.GetItemCount("coin");
        stage.Tap("gems120");
        // The wallet has the 120 at once, while the label keeps the old number until the rubies
        // have arrived.
        Assert.Equal((before + 120, $"{before}"), (Wallet.GetItemCount("coin"), counter.Text));
        stage.Seconds(3);
        Assert.Equal($"{before + 120}", counter.Text);
    }
}
