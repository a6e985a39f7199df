/*
 * Checks which bundle an event offers, how often its popup comes, and that it sells once and only
 * while an event runs. The clock and the purchase records decide all of this, so each test sets
 * the time before it calls EventManager.Init.
 */
namespace Zephra.Game.Tests;

public sealed class HolidayOfferTests
{
    readonly GameFlow flow = new(cleared: 60);

    static void Bought(string when)
    {
        PurchaseManager.SetBuyCount(1);
        PurchaseManager.lastPurchase.Value = DateTime.Parse(when);
    }

    /// <summary>
    /// Christmas begins on December 16. A last purchase before that day brings Bundle2ID; a later
    /// one, or none, brings Bundle1ID. In January the start in the previous year still counts.
    /// </summary>
    [Theory]
    [InlineData("2027-12-20", "", EventManager.Bundle1ID)]
    [InlineData("2027-12-20", "2027-12-15 23:59:59", EventManager.Bundle2ID)]
    [InlineData("2027-12-20", "2027-12-16", EventManager.Bundle1ID)]
    [InlineData("2028-01-02", "2027-12-15", EventManager.Bundle2ID)]
    public void A_last_purchase_before_the_event_brings_the_large_bundle(string day, string lastPurchase, string bundle)
    {
        SetTime(day);
        EventManager.Init();
        if (lastPurchase != "") Bought(lastPurchase);
        Assert.Equal(bundle, EventManager.GetEventOfferBundleId());
        // A purchase during the event must not change the bundle already chosen.
        Bought(day);
        Assert.Equal(lastPurchase == "" ? EventManager.Bundle1ID : bundle, EventManager.EventOffer.id);
    }

    [Fact]
    public void The_offer_comes_once_a_day_and_more_often_in_the_last_week()
    {
        (string Time, bool IsDue)[] times =
        [
            ("2027-02-02 10:00", true), ("2027-02-03 09:59", false), ("2027-02-03 10:01", true), ("2027-02-07 10:00", true),
            ("2027-02-07 15:59", false), ("2027-02-07 16:01", true), ("2027-02-15 00:00", false),
        ];
        // Only offers that are due get shown, so each wait counts from the last row with true:
        // over 24 hours at first, over six hours on February 7.
        foreach (var (time, isDue) in times)
        {
            SetTime(time);
            EventManager.Init();
            Assert.Equal((time, isDue), (time, EventManager.CanShowEventOfferPopup()));
            if (isDue) EventManager.ShowEventOfferPopup();
        }
    }

    /// <summary>The player tries to buy the offer in its popup and on the event's page.</summary>
    [Fact]
    public void It_is_sold_once_and_not_after_the_event()
    {
        SetTime("2027-02-14 23:59:50");
        EventManager.Init();
        int coins = Wallet.GetItemCount("coin");
        var answer = EventOfferPopup.Open();
        flow.Await(nameof(EventOfferPopup));
        // The event ends after ten of these seconds, so the open popup must no longer sell.
        flow.Stage.Seconds(12);
        flow.Tap("btnBuy");
        Assert.Equal((nameof(EventOfferPopup), coins), (GameFlow.Popup, Wallet.GetItemCount("coin")));
        flow.Stage.Press(Key.Escape);
        Assert.False(flow.Stage.Until(answer));

        SetTime("2027-04-08 12:00");
        PageManager.Change(nameof(EventLevelPage), GAME_MODE.NORMAL);
        flow.AwaitPage(nameof(EventLevelPage));
        flow.Tap("btnBuy");
        // The purchase holds the lock while it runs; its coins can be counted only afterwards.
        flow.Stage.Until(() => !ScreenMultiLock.IsLock);
        Assert.Equal(coins + 275, Wallet.GetItemCount("coin"));
        Assert.False(World.Find<EventOfferWidget>()?.Owner.IsLive ?? false);
        Assert.False(EventManager.CanShowEventOffer());
    }
}
