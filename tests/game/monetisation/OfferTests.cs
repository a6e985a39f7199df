/*
 * Tests at which time, level and state each offer can be opened, when it opens by itself, and what
 * a purchase or a refusal changes. The table of offers gives every offer the same three functions,
 * so one test can ask or show any of them by name. The longest test plays the moments of a
 * player's life one after another on a single stage; others look at the shop, a second computer
 * and the start of a level. Time stands where the test puts it, and the stage moves the popups on.
 */
using System.Globalization;

namespace Zephra.Game.Tests;

public sealed class OfferTests
{
    /// <summary>
    /// A moment in the player's life: the day in May and the time, the level, the offers that can be opened, and those that open by
    /// themselves. "Then" is the offer that the player looks at or buys.
    /// </summary>
    sealed record Moment(string When, int Level, string Open, string Due, string Then = "");

    /// <summary>The player has installed the game on Monday, 4 May, at noon.</summary>
    static readonly Moment[] life =
    [
        new("04 12:30", 1, "starter", "hard"),
        new("04 13:00", 8, "starter", "starter hard", "starter"),
        new("04 13:05", 9, "starter", "hard"),
        new("05 11:58", 11, "starter", "hard"),
        new("05 12:00", 12, "mega starter", "rescue hard", "rescue"),
        new("05 12:14", 12, "mega starter", "hard"),
        new("05 12:16", 13, "mega starter", "rescue hard ads balls", "ads"),
        new("05 12:18", 13, "mega starter", "rescue hard balls", "balls"),
        new("05 12:20", 13, "mega starter", "rescue hard", "hard"),
        new("05 12:40", 13, "mega starter", "rescue"),
        new("05 12:40", 14, "mega starter", "rescue hard"),
        new("06 11:50", 25, "mega starter", "mega rescue hard ads", "mega"),
        new("06 11:55", 25, "mega starter", "mega rescue hard ads", "ads"),
        new("06 12:01", 25, "starter", "rescue hard"),
        new("07 11:59", 30, "starter", "rescue hard"),
        new("07 12:01", 30, "starter", "rescue hard"),
        new("08 00:01", 30, "starter", "rescue hard"),
        new("08 23:59", 30, "starter", "rescue hard"),
        new("09 00:01", 30, "weekend starter", "weekend rescue hard ads", "weekend"),
        new("09 12:00", 30, "weekend starter", "rescue hard ads", "rescue bought"),
        new("09 17:59", 30, "weekend starter", "hard"),
        new("09 18:02", 30, "weekend starter", "rescue hard", "hard bought"),
        new("10 18:00", 31, "weekend starter", "weekend rescue", "weekend bought"),
        new("10 18:05", 31, "starter", "rescue hard", "rescue bought"),
        new("14 12:59", 31, "starter", "rescue hard"),
        new("14 13:01", 31, "starter", "starter rescue hard", "starter bought"),
        new("16 12:00", 31, "weekend", "weekend rescue hard", "balls bought"),
        new("21 13:00", 31, "", "rescue hard", "rescue"),
        new("23 13:00", 31, "mega weekend", "weekend rescue hard", "mega bought"),
        new("31 13:00", 25, "weekend", "weekend rescue hard", "rescue bought"),
    ];

    readonly Stage stage;
    /// <summary>
    /// IsOpen tells whether the player can open the offer, IsDue whether it opens by itself, and
    /// Show opens it and answers whether it was bought.
    /// </summary>
    readonly Dictionary<string, (Func<bool> IsOpen, Func<bool> IsDue, Func<Task<bool>> Show)> offers;

    public OfferTests()
    {
        stage = new TestBoard("normal 1").Stage;
        // The clock starts at the moment of installation, from which the life above counts its
        // days.
        Clock.SetManual(Date("04 12:00"));
        Director.interstitialCount = 2;
        // The order of the entries is the order of the names that Which returns, so the texts in
        // Open and Due have to follow it: "rescue hard", not "hard rescue". Offers that only come
        // by themselves have Never as their first function.
        offers = new()
        {
            ["mega"] = (MegaSaleManager.CanShow, MegaSaleManager.CanShowPopup, () => MegaSalePopup.Open(How.EVENT_EXPOSURE)),
            ["weekend"] = (WeekendSaleManager.CanShow, WeekendSaleManager.CanShowPopup, () => WeekendSalePopup.Open(How.EVENT_EXPOSURE)),
            ["starter"] = (StarterKitManager.CanShow, StarterKitManager.CanShowPopup, () => StarterKitPopup.Open(How.EVENT_EXPOSURE)),
            ["rescue"] = (Never, RescuebundlePopup.IsShowPopup, () => RescuebundlePopup.Open(lack: 20)),
            ["hard"] = (Never, () => HardLevelBundleManager.CanShow(Level), () => HardLevelBundlePopup.Open(Level.index)),
            ["ads"] = (Never, RemoveAdsPopup.IsShowPopup, RemoveAdsPopup.Open),
            ["balls"] = (Never, BallSkinBundlePopup.CanShowPopup, () => BallSkinBundlePopup.Open(How.EVENT_EXPOSURE)),
        };
    }

    static bool Never() => false;

    /// <summary>
    /// Read anew each time, so the functions above see the level that a test sets later.
    /// </summary>
    static LevelData Level => Root.Data.PlayersLevel;

    /// <summary>
    /// The text has no time zone, so it's taken as local time and then converted. The hours in the
    /// table are those of the computer's own zone.
    /// </summary>
    static DateTime Date(string when) =>
        DateTime.ParseExact($"2026-05-{when}", "yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture).ToUniversalTime();

    /// <summary>
    /// The question picks one of the two functions of an offer, which is then called. The names of
    /// those that say yes are joined by spaces, and none at all gives an empty text.
    /// </summary>
    string Which(Func<(Func<bool> IsOpen, Func<bool> IsDue, Func<Task<bool>> Show), Func<bool>> question) =>
        string.Join(' ', offers.Where(offer => question(offer.Value)()).Select(offer => offer.Key));

    /// <summary>
    /// The bundle is for players who are among the first of the star league in its last twelve hours. Its popup comes again after three
    /// hours.
    /// </summary>
    [Fact]
    public void The_star_league_has_a_bundle_of_its_own()
    {
        var end = new DateTime(2026, 5, 8, 8, 0, 0, DateTimeKind.Utc);
        SetLevel(40);
        // The rank is set while the league still runs but before its last twelve hours, so in the
        // first row only the time speaks against the bundle.
        SetTime(end.AddHours(-13));
        StarLeagueManager.SetLastRankingRank(10);
        // Hours are counted from the league's end. The popup is opened at -11.9, so it isn't due
        // six minutes later, though the bundle can still be opened. At -8.7 more than three hours
        // have passed and it's due again. After the end there's nothing.
        foreach (var (hours, isOpen, isDue) in ((double, bool, bool)[])
            [(-13, false, false), (-11.9, true, true), (-11.8, true, false), (-8.7, true, true), (0.1, false, false)])
        {
            SetTime(end.AddHours(hours));
            Assert.Equal((isOpen, isDue), (VictoriousBundleManager.CanShow(), VictoriousBundleManager.CanShowPopup()));
            if (!isDue) continue;
            // Opening the popup starts its three hours of rest. It's left by Escape, since a
            // purchase would end the offer.
            VictoriousBundlePopup.Open(How.EVENT_EXPOSURE).Forget();
            stage.Seconds(1);
            stage.Press(Key.Escape);
            stage.Seconds(1);
        }
    }

    /// <summary>
    /// The level is the same in each row, so the mode alone decides.
    /// </summary>
    [Theory]
    [InlineData(GAME_MODE.NORMAL, true)]
    [InlineData(GAME_MODE.GOLDENCUP, false)]
    [InlineData(GAME_MODE.WEEKEND, false)]
    public void Some_modes_have_no_bundle_for_hard_levels(GAME_MODE mode, bool isDue) =>
        Assert.Equal(isDue, HardLevelBundleManager.CanShow(Level, mode));

    [Fact]
    public void Every_offer_has_its_hour()
    {
        // Nothing is reset between the moments, so each builds on the purchases and refusals
        // before it, and a new row can change the later ones. The hard bundle declined at level
        // 13, for example, isn't due at 12:40 on that level, but it is on level 14. The rescue
        // bundle bought at 12:00 on the 9th isn't due at 17:59 but is at 18:02.
        foreach (var moment in life)
        {
            SetTime(Date(moment.When));
            // SetLevel takes the number of levels cleared, one less than the level to be played.
            SetLevel(moment.Level - 1);
            Wallet.LoadFromJson("""["coin", 100]"""); // all other items are used up
            // Only the two lists are replaced, so records are equal if the offers are, and a
            // failure shows the whole moment with its time and level.
            Assert.Equal(moment, moment with { Open = Which(offer => offer.IsOpen), Due = Which(offer => offer.IsDue) });
            // An empty Then splits into one empty name, which the pattern rejects, so the moment
            // is only checked. "rescue bought" gives the name "rescue" and the rest "bought".
            if (moment.Then.Split(' ') is not [{ Length: > 0 } name, .. var rest]) continue;
            var answer = offers[name].Show();
            stage.Seconds(2);
            if (rest is ["bought"]) stage.Tap("btnBuy");
            else stage.Press(Key.Escape);
            // The purchase of the balls is followed by another button, which has to be tapped
            // before the popup answers.
            if (name == "balls" && rest is ["bought"])
            {
                stage.Seconds(1);
                stage.Tap("btnOk");
            }
            Assert.Equal(rest is ["bought"], stage.Until(answer));
        }
        // After the second bundle, the player has declined the third one.
        Assert.Equal(["rescuebundle1", "rescuebundle2", "rescuebundle2"],
            PurchaseManager.Bought.Select(purchase => purchase.Item).Where(item => item.StartsWith("rescue")));
    }

    [Theory]
    [InlineData("mega")]
    [InlineData("weekend")]
    [InlineData("starter")]
    [InlineData("rescue")]
    [InlineData("hard")]
    [InlineData("balls")]
    public void What_the_player_has_bought_is_not_offered_at_another_computer(string name)
    {
        // At this time and level each of the six offers can be opened or is due. The assertion
        // below makes sure of it, since otherwise the last one would prove nothing.
        SetTime(Date("09 13:00"));
        SetLevel(24);
        Wallet.LoadFromJson("""["coin", 100]""");
        var (isOpen, isDue, show) = offers[name];
        Assert.True(isOpen() || isDue());
        show().Forget();
        stage.Seconds(2);
        stage.Tap("btnBuy");
        // Only the player's own values are carried over. All other preferences are deleted and the
        // state in memory is forgotten, as on a computer where the game has never run.
        var kept = DeviceSettings.PlayersValues;
        Preferences.DeleteAll();
        DeviceSettings.Replace(kept);
        PlayerState.Forget();
        // The wallet is the same as before the purchase, so a change in the offer can't come from
        // the number of rubies.
        Wallet.LoadFromJson("""["coin", 100]""");
        Assert.Equal((false, false), (isOpen(), isDue()));
    }

    /// <summary>A button on the offer leads to the shop, which sells the same.</summary>
    [Fact]
    public void What_is_sold_once_is_not_sold_a_second_time_to_who_has_bought_it_in_the_shop()
    {
        // The table above has the starter kit due at this moment.
        SetTime(Date("14 13:01"));
        var answer = StarterKitPopup.Open();
        stage.Seconds(2);
        stage.Tap("btnPlus");
        stage.Seconds(2);
        stage.Tap(StarterKitManager.Kit);
        stage.Seconds(4);
        stage.Tap("btnClose");
        // The offer has to close by itself after the shop does. It answers true although its own
        // button was never tapped, and the purchase is counted once.
        Assert.True(stage.Until(answer, atMost: 5));
        Assert.Equal(1, PurchaseManager.GetBuyCount());
    }

    /// <summary>A purchase in the shop doesn't close the offer below it, unless the shop sells the same.</summary>
    [Theory]
    [InlineData("hard", "gems50", false, false)]
    [InlineData("rescue", "gems50", false, true)]
    [InlineData("ads", "gems50", true, true)]
    public void An_offer_stays_until_it_is_bought_or_left(string name, string bought, bool isNeedless, bool answer)
    {
        // The rows differ in what the rubies from the shop do to the offer. The hard bundle stays
        // and answers false when it's left. The rescue bundle stays too but answers true, as the
        // player now has rubies. The offer to remove ads closes by itself and answers true.
        SetLevel(24);
        Wallet.LoadFromJson("""["coin", 10]""");
        var open = offers[name].Show();
        stage.Seconds(2);
        stage.Tap("btnPlus");
        stage.Seconds(2);
        stage.Tap(bought);
        stage.Seconds(4);
        stage.Tap("btnClose");
        stage.Seconds(2);
        Assert.Equal(isNeedless, open.IsCompleted);
        // Only an offer that's still open needs the key; pressed otherwise, it would reach
        // whatever lies below.
        if (!isNeedless) stage.Press(Key.Escape);
        Assert.Equal(answer, stage.Until(open, atMost: 5));
        // Bought or left, the offer doesn't come again at once.
        Assert.False(offers[name].IsDue());
    }

    [Theory]
    [InlineData(nameof(StarterKitPopup))]
    [InlineData(nameof(PremiumPassPurchasePopup))]
    public void What_cannot_be_bought_now_is_greyed_out(string popup)
    {
        SetTime(Clock.UtcNow);
        PopupManager.ShowAsync(popup).Forget();
        stage.Seconds(2);
        var button = Stage.Find("btnBuy").Get<Button>()!;
        // Purchases are turned off only when the popup is already open, so its button has to
        // follow the change while it's on the screen.
        Coffrey.DisableCashPurchase();
        stage.Tap("btnBuy");
        Assert.False(button.Interactable);
        Assert.Equal(0, PurchaseManager.GetBuyCount());
    }

    [Fact]
    public void All_that_is_due_at_a_levels_start_is_offered_one_after_another()
    {
        var flow = new GameFlow(cleared: 24);
        SetTime(Date("16 12:00"));
        Director.interstitialCount = 2;
        // The pack counts from zero, so with 24 levels cleared, entry 24 is the next one to play.
        PageManager.ChangeImmediate(nameof(PlayPage), new PlayPage.PlayPageParam(Root.Data.pack[24], GAME_MODE.NORMAL));
        // The order is part of the test. Each offer has to be left by Escape before the next one
        // is awaited.
        foreach (string offer in (string[])[nameof(MegaSalePopup), nameof(RemoveAdsPopup), nameof(StarterKitPopup)])
        {
            flow.Await(offer);
            Assert.True(World.Find(offer)!.Find("btnBuy")!.IsLive);
            flow.Stage.Press(Key.Escape);
        }
        flow.Await(null);
        // Three more seconds make sure that no late popup follows.
        flow.Stage.Seconds(3);
        Assert.Null(GameFlow.Popup);
    }
}
