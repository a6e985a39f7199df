using System.Numerics;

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

    public static bool CanShowEventOffer() => Running != null && !IsYearOver && !IsOfferBought.Value;

    internal static Kept<bool> IsOfferBought => isOfferBought[GetEventType()];

    /// <summary>For who has sold it by himself.</summary>
    public static void BuyEventOffer()
    {
        if (Running != null) IsOfferBought.Value = true;
    }

    /// <summary>For developers: it's on sale again.</summary>
    public static void ForgetEventOffer() => IsOfferBought.Value = false;

    /// <summary>Its coins fly to their counter; then the one who sells it hears of it.</summary>
    public static async Task BuyEventOffer(CoinBar coinBar, Vector2 rubyStartPos, ChanceInfoLogger? chanceInfoLogger,
        Action? closeCallback = null)
    {
        if (!CanShowEventOffer()
            || !PurchaseManager.Buy(EventOffer.id, $"{GetCoffreyWhere()}", chance: chanceInfoLogger, ends: IsOfferBought)) return;
        await coinBar.DrawCoinWithEffect(rubyStartPos);
        closeCallback?.Invoke();
    }

    // ---- What it is ----

    static EventInfo? OfferingEvent => Running ?? LastEvent;

    public static ShopItem EventOffer => CoffreyInstance.GetShopItemByID(GetEventOfferBundleId() ?? Bundle1ID)!;

    /// <summary>
    /// It's decided once for an event, whatever the player buys after that; not yet for who has never bought anything: he may still come to
    /// buy something first. Null where he has met no event.
    /// </summary>
    public static string? GetEventOfferBundleId()
    {
        if (OfferingEvent is not { } info) return null;
        var bundle = bundles[info.Type];
        if (bundle.Value == ObsoleteBundle2ID) bundle.Value = Bundle2ID;
        if (bundle.Value == "" && PurchaseManager.GetLastPurchaseDate() is var last && last != default)
            bundle.Value = last < info.StartIn(info.GetLastEventYear()) ? Bundle2ID : Bundle1ID;
        return bundle.Value is "" ? Bundle1ID : bundle.Value;
    }

    public static COFFREY_WHERE GetCoffreyWhere() => GetEventOfferBundleId() switch
    {
        Bundle1ID => COFFREY_WHERE.iap_holidayoffer,
        Bundle2ID => COFFREY_WHERE.iap_newholidayoffer2,
        _ => COFFREY_WHERE.initlal,
    };

    /// <summary>What a card shows of it: so many coins, and so many of each other thing.</summary>
    public readonly record struct EventBundleUIElement(string spriteName, int badgePercent, int rubyCount, int itemCount);

    public static EventBundleUIElement GetEventBundleUIElement() => new(
        EventOffer.id == Bundle2ID ? "img_coin_shop_575" : "img_coin_shop_275", EventOffer.discount, EventOffer.Coins,
        EventOffer.Things[^1].count);

    public static string? GetEventOfferName() => OfferingEvent?.OfferName;
    public static string? GetEventOfferIconName() => OfferingEvent?.Picture("icon_sale");

    // ---- The popup that comes by itself ----

    public static bool CanShowEventOfferPopup() => CanShowEventOffer()
        && Now > offerShown[GetEventType()].Value.AddHours(GetRemainDate().Days <= LastDays ? HoursAtTheEnd : HoursBefore);

    public static void ShowEventOfferPopup() => offerShown[GetEventType()].Value = Now;
}
