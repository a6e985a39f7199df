using SkiaSharp;

namespace Zephra;

/// <summary>Offers the game without ads. Opens by itself at most once a day, and pauses after two days in a row.</summary>
public sealed class RemoveAdsPopup : OfferPopup
{
    /// <summary>The number of interstitial ads that the player must have seen in this run before the offer comes.</summary>
    const int AnnoyingAds = 2;

    const int PauseDays = 3;

    static readonly Kept<DateTime> shown = new("SHOW_REMOVE_ADS_POPUP_DAY");

    /// <summary>Whether the last two days on which the offer was shown were consecutive.</summary>
    static readonly Kept<bool> isShownTwice = new("CONTINUE_REMOVE_ADS_KEY");

    static readonly OfferLook look = new("removeads", Tone.Dusk, new(0xFF7430E0), new(0xFFD9C2FF), "") { HasRays = false };

    public RemoveAdsPopup() : base("NO MORE ADS", nameof(COFFREY_WHERE.iap_removeAds), "iap", look)
    {
        Scatter("img_moon", (110, 116, 101, 0));
        Scatter("fx_spark", [SKColors.White.WithAlpha(190)], (202, 70, 16, 0), (56, 222, 14, 0), (592, 190, 19, 0), (560, 282, 14, 0));
        Scatter("img_sleep", (522, 136, 81, 0));
        Point(424, "Play on without a break", "Nothing between levels");
        Point(532, "Videos for gifts stay", "Watch one only if you want to");

        void Point(float y, string text, string detail)
        {
            var row = Contents.Panel("ui_well", 96, y, 448, 96);
            row.Picture("ui_check_on", 15, 15, 62, 65);
            row.Text(text, 88, 12, 348, 44, 24, align: 0);
            row.Text(detail, 88, 50, 348, 30, 19, align: 0).Color = Tone.SecondText;
            row.Add(new ReadingOrder());
        }
    }

    public static bool IsShowPopup()
    {
        if (SpecialOfferPopup.IsOpened || PurchaseManager.GetBuyCount() > 0) return false;
        if (!Opening.FreedomFromAds.IsReached || Director.interstitialCount < AnnoyingAds) return false;
        return DaysSinceShown >= (isShownTwice.Value ? PauseDays : 1);
    }

    static int DaysSinceShown => (ServerTimeManager.Today - shown.Value).Days;

    public static Task<bool> Open() => Open<RemoveAdsPopup>();

    protected override void Fill(object? param)
    {
        isShownTwice.Value = DaysSinceShown == 1;
        shown.Value = ServerTimeManager.Today;
        Offer(PurchaseManager.AdsFree, How.START_EXPOSURE);
    }
}
