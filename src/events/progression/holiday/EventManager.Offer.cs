using System.Numerics;

namespace Zephra;

/// <summary>
/// Each event sells one of two bundles, and sells it once. Players who have bought something before, but nothing since the event began, are
/// offered the larger one.
/// </summary>
public static partial class EventManager
{
    public const string Bundle1ID = "holidayoffer", Bundle2ID = "newholidayoffer2";

    /// <summary>The id that the larger bundle had in earlier versions.</summary>
    const string ObsoleteBundle2ID = "holidayoffer2";

    /// <summary>The number of days before the event's end in which the offer's popup comes up more often.</summary>
    const int LastDays = 7;

    /// <summary>The hours until the popup may come up again, in the last days.</summary>
    const int HoursAtTheEnd = 6;

    /// <summary>The hours until the popup may come up again, before the last days.</summary>
    const int HoursBefore = 24;

    static readonly Kept<bool> isOfferBought = new("EVENT_OFFER_") { Of = GetLastEventYear };
    static readonly Kept<string> bundles = new("EVENT_BUNDLE_", "") { Of = GetLastEventYear };
    static readonly Kept<DateTime> offerShown = new("EVENT_OFFER_SHOWN_") { Of = GetLastEventYear };

    public static bool CanShowEventOffer() => Running != null && !IsYearOver && !IsOfferBought.Value;

    internal static Kept<bool> IsOfferBought => isOfferBought[GetEventType()];

    /// <summary>Marks the event's offer as bought. It's for callers that sell it by themselves.</summary>
    public static void BuyEventOffer()
    {
        if (Running != null) IsOfferBought.Value = true;
    }

    /// <summary>For developers: puts the event's offer on sale again.</summary>
    public static void ForgetEventOffer() => IsOfferBought.Value = false;

    /// <summary>Sells the event's offer to the player, lets its rubies fly to their counter and then calls `closeCallback`.</summary>
    public static async Task BuyEventOffer(CoinBar coinBar, Vector2 rubyStartPos, ChanceInfoLogger? chanceInfoLogger,
        Action? closeCallback = null)
    {
        if (!CanShowEventOffer()
            || !PurchaseManager.Buy(EventOffer.id, $"{GetCoffreyWhere()}", chance: chanceInfoLogger, ends: IsOfferBought)) return;
        await coinBar.DrawCoinWithEffect(rubyStartPos);
        closeCallback?.Invoke();
    }

    // ---- The current offer ----

    static EventInfo? OfferingEvent => Running ?? LastEvent;

    public static ShopItem EventOffer => CoffreyInstance.GetShopItemByID(GetEventOfferBundleId() ?? Bundle1ID)!;

    /// <summary>
    /// Returns the id of the bundle that the event offers to the player. If they have never bought anything in the game, it's the smaller
    /// one. Otherwise the choice is saved, so that it stays the same if they buy something during the event. Null if no event runs and the
    /// player has seen none, or has been told of its end.
    /// </summary>
    public static string? GetEventOfferBundleId()
    {
        if (OfferingEvent is not { } info) return null;
        var bundle = bundles[info.Type];
        if (bundle.Value == ObsoleteBundle2ID) bundle.Value = Bundle2ID;
        var last = PurchaseManager.GetLastPurchaseDate();
        if (bundle.Value == "" && last != default)
            bundle.Value = last < info.StartIn(info.GetLastEventYear()) ? Bundle2ID : Bundle1ID;
        return bundle.Value is "" ? Bundle1ID : bundle.Value;
    }

    public static COFFREY_WHERE GetCoffreyWhere() => GetEventOfferBundleId() switch
    {
        Bundle1ID => COFFREY_WHERE.iap_holidayoffer,
        Bundle2ID => COFFREY_WHERE.iap_newholidayoffer2,
        _ => COFFREY_WHERE.initlal,
    };

    /// <summary>
    /// What a panel shows of the bundle: its picture, the discount in percent, and how many rubies and how many pieces of its last item are
    /// in it.
    /// </summary>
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
