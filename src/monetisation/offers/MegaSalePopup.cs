/*
 * Sells the mega sale through the base popup, which logs the How given to Open and hands the
 * sale's bought flag to the purchase.
 */
namespace Zephra;

public sealed class MegaSalePopup : OfferPopup
{
    /// <summary>
    /// Because Remaining is set, the base shows a countdown, moves the contents down by 50 units
    /// and greys the button at the end.
    /// </summary>
    static readonly OfferLook look = new("megasale", Tone.Violet, new(0xFFE078BE), new(0xFFFFD2A0), "A chest full of rubies and helpers!")
    {
        TitleSize = 41, Remaining = MegaSaleManager.GetRemainTime,
    };

    public MegaSalePopup() : base("MEGA SALE", nameof(COFFREY_WHERE.iap_megasale), "megasale", look) =>
        Scatter("fx_spark", (566, 168, 32, 0), (520, 96, 22, 0), (60, 262, 22, 0), (586, 290, 19, 0), (176, 62, 19, 0));

    public static Task<bool> Open(How how = How.ICON_TOUCH) => Open<MegaSalePopup>(how);

    protected override void Fill(object? param) => Offer("megasale", param);

    protected override Kept<bool> IsBought => MegaSaleManager.isBought;
}
