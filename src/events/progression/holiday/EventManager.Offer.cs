namespace Zephra;

/// Each event sells a bundle once: the larger one to players who have bought something before, but nothing since the event began.
public static partial class EventManager
{
    public const string Bundle1ID = "holidayoffer", Bundle2ID = "newholidayoffer2";

    /// What earlier versions called the larger one.
    const string ObsoleteBundle2ID = "holidayoffer2";

    /// The popup comes by itself once a day, and more often in the last week.
    const int LastDays = 7, HoursAtTheEnd = 6, HoursBefore = 24;

    static string OfferKey(string kind) => $"{GetEventKey(GetEventType())}_{kind}";

    public static bool CanShowEventOffer() => Offered != null && !Preferences.Has(OfferKey("OFFER"));

    /// It's bought.
    public static void BuyEventOffer()
    {
        if (Running != null) PrefsHelper.SetDone(OfferKey("OFFER"), true);
    }

    /// For developers: it's on sale again.
    public static void ForgetEventOffer() => PrefsHelper.SetDone(OfferKey("OFFER"), false);

    /// Decided once for an event; only who never bought anything may still come to buy something first.
    public static ShopItem EventOffer
    {
        get
        {
            string key = OfferKey("BUNDLE"), bundle = Preferences.GetText(key);
            if (bundle == "" && PurchaseManager.LastPurchaseDate is var last && last != default)
                bundle = last < Running?.StartIn(Running.YearAt(Now)!.Value) ? Bundle2ID : Bundle1ID;
            else if (bundle == ObsoleteBundle2ID) bundle = Bundle2ID;
            if (bundle != "" && bundle != Preferences.GetText(key)) PrefsHelper.SetText(key, bundle);
            return CoffreyInstance.GetShopItemByID(bundle == "" ? Bundle1ID : bundle)!;
        }
    }

    /// For the business log, a name of COFFREY_WHERE.
    public static string OfferPlace => $"iap_{EventOffer.id}";

    // ---- The popup that comes by itself ----

    public static bool CanShowEventOfferPopup() =>
        CanShowEventOffer() && (!Preferences.Has(OfferKey("OFFER_POPUP")) || Now > CommonFunc.GetTime(OfferKey("OFFER_POPUP"), default).AddHours(
            GetRemainDate().Days <= LastDays ? HoursAtTheEnd : HoursBefore));

    public static void ShowEventOfferPopup() => CommonFunc.SetTime(OfferKey("OFFER_POPUP"), Now);
}
