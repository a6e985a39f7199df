/*
 * Sells the weekend sale: the look sets the picture, texts and countdown, and Fill starts the
 * offer. WeekendSaleManager decides when the sale is on and keeps whether it was bought.
 */
using SkiaSharp;

namespace Zephra;

public sealed class WeekendSalePopup : OfferPopup
{
    static readonly OfferLook look = new("weekendsale", Tone.Gold, new(0xFF3D95FF), new(0xFFBFE6FF), "Weekends only!")
    {
        TitleSize = 37, SealX = 112, SealY = 138, Remaining = WeekendSaleManager.GetRemainTime,
    };

    public WeekendSalePopup() : base("WEEKEND SALE", nameof(COFFREY_WHERE.iap_weekend), "weekendsale", look)
    {
        Scatter("img_cloud", [SKColors.White.WithAlpha(115)], (64, 272, 173, 0), (590, 200, 205, 0));
        Scatter("img_kite", (238, 58, 35, 14));
    }

    public static Task<bool> Open(How how = How.ICON_TOUCH) => Open<WeekendSalePopup>(how);

    protected override void Fill(object? param)
    {
        Offer("newweekendsale", param);
        // Only an automatic opening uses up the day's exposure; a tap on the icon leaves it
        // available.
        if (param is How.EVENT_EXPOSURE) WeekendSaleManager.SetShownPopup();
    }

    protected override Kept<bool> IsBought => WeekendSaleManager.isBought;
}
