/*
 * Sells a one-time offer and records each showing: a flag for this run, a saved count and the day.
 * The flag also matters elsewhere, as RemoveAdsPopup doesn't come by itself once it is set.
 */
namespace Zephra;

/// <summary>An offer for special days. There hasn't been such a day yet.</summary>
public sealed class SpecialOfferPopup : OfferPopup
{
    static readonly Kept<int> timesShown = new("SHOW_COUNT_SPECIALOFFER_KEY");
    static readonly Kept<DateTime> shown = new("SHOW_SPECIALOFFER_KEY");
    internal static readonly Kept<bool> isBought = new("BUY_SPECIALOFFER_KEY");
    static readonly PerRun<bool> isOpened = new();

    /// <summary>
    /// The base puts the price in place of {0}, so the button can say BUY instead. The sentence's
    /// height of 86, not the usual 36, makes the card 50 units taller and moves the button down as
    /// much.
    /// </summary>
    static readonly OfferLook look = new("specialoffer", Tone.Pink, new(0xFFF2609F), new(0xFFFFD0E4),
        "<line-height=35><size=30>BUY SPECIAL OFFER</size>\n<size=35><color=#1d8900>FOR ONLY {0}!</color></size>")
    {
        TitleSize = 38, SealY = 136, SentenceHeight = 86, Button = "BUY",
    };

    public SpecialOfferPopup() : base("SPECIAL OFFER", nameof(COFFREY_WHERE.iap_special), "iap", look)
    {
        Scatter("particle_heart", (60, 250, 38, 14), (580, 128, 43, -12), (592, 262, 29, 8));
        Scatter("fx_spark", (486, 128, 22, 0));
    }

    public static bool IsSale => false;

    /// <summary>Whether the offer was shown in this run: once is enough.</summary>
    public static bool IsOpened => isOpened.Value;

    public static Task<bool> Open() => Open<SpecialOfferPopup>();

    protected override void Fill(object? param)
    {
        isOpened.Value = true;
        timesShown.Value++;
        shown.Value = ServerTimeManager.Today;
        Offer("specialoffer", How.ICON_TOUCH);
    }

    protected override Kept<bool> IsBought => isBought;

    /// <summary>
    /// Sets the same flag that the base passes to PurchaseManager.Buy, for a purchase made without
    /// this popup.
    /// </summary>
    public static void SetBuy() => isBought.Value = true;
}
