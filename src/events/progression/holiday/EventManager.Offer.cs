namespace Zephra;

/// <summary>
/// Each event sells a bundle once: the larger one to players who have bought something before, but nothing since the event began.
/// </summary>
public static partial class EventManager
{
    public const string Bundle1ID = "holidayoffer", Bundle2ID = "newholidayoffer2";

    /// <summary>What earlier versions called the larger one.</summary>
    const string ObsoleteBundle2ID = "holidayoffer2";

    /// <summary>The popup comes by itself once a day, and more often in the last week.</summary>
    const int LastDays = 7, HoursAtTheEnd = 6, HoursBefore = 24;

    static readonly Kept<bool> isOfferBought = new("EVENT_OFFER_") { Of = GetLastEventYear };
    static readonly Kept<string> bundles = new("EVENT_BUNDLE_", "") { Of = GetLastEventYear };
    static readonly Kept<DateTime> offerShown = new("EVENT_OFFER_SHOWN_") { Of = GetLastEventYear };

    public static bool CanShowEventOffer() => Running != null && !IsYearOver && !isOfferBought[GetEventType()].Value;

    /// <summary>Called when the offer is bought.</summary>
    public static void BuyEventOffer()
    {
        if (Running != null) isOfferBought[GetEventType()].Value = true;
    }

    /// <summary>For developers: it's on sale again.</summary>
    public static void ForgetEventOffer() => isOfferBought[GetEventType()].Value = false;

    public static ShopItem EventOffer => CoffreyInstance.GetShopItemByID(Bundle is "" ? Bundle1ID : Bundle)!;

    /// <summary>Empty for a player who has never bought anything: he may still come to buy something first.</summary>
    static string Bundle => bundles[GetEventType()].Value switch
    {
        "" => PurchaseManager.GetLastPurchaseDate() is var last && last == default ? ""
            : last < Running?.StartIn(Running.YearAt(Now)!.Value) ? Bundle2ID : Bundle1ID,
        ObsoleteBundle2ID => Bundle2ID,
        var bundle => bundle,
    };

    /// <summary>It's decided once for an event, whatever the player buys after that.</summary>
    public static void ChooseOffer()
    {
        if (Running != null && Bundle is not "" and var bundle) bundles[GetEventType()].Value = bundle;
    }

    /// <summary>For the business log, a name of COFFREY_WHERE.</summary>
    public static string OfferPlace => $"iap_{EventOffer.id}";

    // ---- The popup that comes by itself ----

    public static bool CanShowEventOfferPopup() => CanShowEventOffer()
        && Now > offerShown[GetEventType()].Value.AddHours(GetRemainDate().Days <= LastDays ? HoursAtTheEnd : HoursBefore);

    public static void ShowEventOfferPopup() => offerShown[GetEventType()].Value = Now;
}
