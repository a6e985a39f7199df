/*
 * Shows the shop, single offers, the piggy bank and ads, each in a state fixed beforehand. Shop
 * builds the lobby and switches to its shop tab, Offer and Piggy open popups directly, and Watch
 * plays an ad scene for a while. The first three set the server time before they open anything,
 * because sales and seasons depend on it. That time, the wallet and the purchase records are
 * shared with the rest of the game.
 */
namespace Zephra;

/// <summary>Gallery screens of the shop, offers and ads.</summary>
static class ShopScreens
{
    /// <summary>
    /// Given in UTC, as ServerTime expects; season dates are converted to UTC for the same reason.
    /// </summary>
    static readonly DateTime saturday = new(2026, 5, 9, 18, 0, 0, DateTimeKind.Utc);

    public static readonly GalleryScreen[] All =
    [
        Shop("shop"),
        Shop("shop-offers", isSaturday: true),
        Shop("shop-halloween", season: 37),
        Shop("shop-end", show: stage => stage.Drag(new(0, -3), new(0, 4))),
        Offer("shop-level", () => StorePopup.Open()),
        Offer("offer", () => WeekendSalePopup.Open(), buys: 1),
        Offer("offers-megasale", () => MegaSalePopup.Open()),
        Offer("offers-weekendsale", () => WeekendSalePopup.Open()),
        Offer("offers-starterkit", () => StarterKitPopup.Open()),
        Offer("offers-victorious", () =>
        {
            // Runs inside the opening step, and so after Offer has set the server time.
            ContestScreens.BeginLeague(rank: 4, remaining: new(8, 41, 21));
            return VictoriousBundlePopup.Open();
        }),
        Offer("offers-hardlevel", () => HardLevelBundlePopup.Open(24)),
        Offer("offers-rescue", () => RescuebundlePopup.Open(lack: 100)),
        Offer("offers-removeads", () => RemoveAdsPopup.Open()),
        Offer("offers-special", () => SpecialOfferPopup.Open()),
        Offer("allballs", () => BallSkinBundlePopup.Open()),
        new("allballs-bought", stage => Gallery.Popup(stage, AllBallRewardPopup.Open, seconds: 2)),
        Piggy("piggybank", 180),
        Piggy("piggybank-open", 420),
        Piggy("piggybank-full", 650),
        Piggy("piggybank-golden", 560, isGolden: true),
        Piggy("piggybank-drop", 70, DropStars, seconds: 1.45),
        Piggy("piggybank-filled", 605, DropStars, seconds: 3),
        Piggy("piggybank-bought", 650, stage =>
        {
            // Piggy leaves the opening to the given step, so the popup must be opened here before
            // its button can be tapped.
            PiggyBankPopup.Open().Forget();
            stage.Seconds(1);
            stage.Tap("btnBuy");
        }, seconds: 1.8),
        GalleryScreen.Popup("piggybank-help", PiggyBankHelpPopup.Open),
        new("ad", stage => Watch(stage, new BalloonScene(), 2.2)),
        new("ad-break", stage => Watch(stage, new SleepScene(), 1.2)),
        new("ad-banner", stage =>
        {
            Gallery.Find("lobby")!.Build(stage);
            AdManager.Initialize();
            stage.Seconds(1);
            AdManager.Stop();
            AdManager.Run(AdManager.ConfiguredMode);
            stage.Seconds(2);
        }),
    ];

    /// <summary>
    /// Shows the shop in the lobby, with a mega sale and the season pass. Except on Saturday the starter kit counts as bought: a player who
    /// has never bought anything would see little else.
    /// </summary>
    static GalleryScreen Shop(string name, bool isSaturday = false, int season = 0, Action<Stage>? show = null) => new(name, stage =>
    {
        // A known season wins and gives the day after its start; otherwise it is the fixed
        // Saturday or the present time. Season 0 stands for none and relies on the lookup
        // returning null.
        var now = SeasonInfoManager.GetSeasonInfo(season)?.StartTime.AddDays(1).ToUniversalTime() ?? (isSaturday ? saturday : Clock.UtcNow);
        ServerTime.Instance.Set(now);
        Gallery.Find("lobby")!.Build(stage);
        // Set after the lobby is built, since the lobby's entry may write a level of its own.
        Root.Data.gameData.record.currentLevelIndex = Opening.SeasonPass.Level;
        if (!isSaturday)
        {
            StarterKitManager.SetBuy();
            EventManager.BuyEventOffer();
            // Switches the bundles off in the shared list of shop items. An id missing from that
            // list fails here.
            foreach (string bundle in new[] { "newbrickbundle", "superbundle", "legendarybundle" })
                CoffreyInstance.GetShopItemByID(bundle)!.enabled = false;
        }
        // Needs the server time set above, as the sale's start is reckoned from it, and must
        // precede the tap that brings up the shop.
        OpenMegaSale();
        stage.Tap("Shop");
        stage.Seconds(1);
        show?.Invoke(stage);
        stage.Seconds(0.5);
    });

    /// <summary>
    /// Going back from the current server time keeps the time left on the sale constant: at
    /// 18:00:00 it counts as opened at 08:22:10.
    /// </summary>
    static void OpenMegaSale() => MegaSaleManager.megaSaleOpenTime = ServerTimeManager.Now - new TimeSpan(9, 37, 50);

    /// <summary>Shows an offer on a Saturday evening, to a player who has made this number of purchases.</summary>
    static GalleryScreen Offer(string name, Func<Task> open, int buys = 0) => new(name, stage =>
    {
        ServerTime.Instance.Set(saturday);
        Wallet.LoadFromJson("""["coin", 1250]""");
        // Set before the popup opens, because the number of purchases decides what is offered:
        // "offer" and "offers-weekendsale" open the same popup with 1 and 0.
        PurchaseManager.SetBuyCount(buys);
        OpenMegaSale();
        Gallery.Popup(stage, open);
    });

    /// <summary>Lets three stars from a hard level fall into the piggy bank.</summary>
    static void DropStars(Stage stage)
    {
        // The stars must be collected first, so that the popup has something to drop.
        PiggyBankManager.CollectStars(3, PiggyBankCollectPlace.Hard);
        PiggyBankResultPopup.Open().Forget();
    }

    /// <summary>Shows the piggy bank with this number of rubies.</summary>
    static GalleryScreen Piggy(string name, int coins, Action<Stage>? show = null, double seconds = 1, bool isGolden = false) =>
        new(name, stage =>
    {
        Wallet.LoadFromJson("""["coin", 1250]""");
        Root.Data.gameData.record.currentLevelIndex = 20;
        var season = SeasonInfoManager.GetSeasonInfo(110)!;
        // Nine and a half days before the end, so the season is still running and the time left is
        // the same in each run.
        ServerTime.Instance.Set(season.EndTime.AddDays(-9.5).ToUniversalTime());
        // The claimed first premium step is what makes the bank golden. It is written for false as
        // well, so that a golden screen shown earlier leaves no trace.
        season.StepInfos[0].Premium.IsClaimed = isGolden;
        PiggyBankManager.SetCoin(coins);
        // A given step replaces the usual popup, so it has to open one itself.
        if (show == null) PiggyBankPopup.Open().Forget();
        else show(stage);
        stage.Seconds(seconds);
    });

    static void Watch(Stage stage, AdScene scene, double seconds)
    {
        scene.Play();
        // The scene plays on while the stage waits, so the seconds choose the moment that is
        // shown.
        stage.Seconds(seconds);
    }
}
