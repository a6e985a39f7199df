/*
 * Sells the starter kit, using StarterKitManager.Kit both as the shop item's ID and as the source
 * for analytics. Fill also keeps the manager's record of showings.
 */
namespace Zephra;

public sealed class StarterKitPopup : OfferPopup
{
    static readonly OfferLook look = new("starterkit", Tone.Emerald, new(0xFF12BE70), new(0xFFC8FFD8), "You can buy it only once!")
    {
        SealX = 104, SealY = 142,
    };

    public StarterKitPopup() : base("STARTER KIT", nameof(COFFREY_WHERE.iap_starterkit), StarterKitManager.Kit, look)
    {
        Scatter("fx_spark", (530, 110, 26, 0), (70, 268, 19, 0), (588, 262, 22, 0));
        Scatter("img_pinwheel", (566, 184, 80, -20));
    }

    public static Task<bool> Open(How how = How.ICON_TOUCH) => Open<StarterKitPopup>(how);

    protected override void Fill(object? param)
    {
        Offer(StarterKitManager.Kit, param);
        // Only an opening with EVENT_EXPOSURE counts here; a tap on the icon arrives as ICON_TOUCH
        // and skips this call.
        if (param is How.EVENT_EXPOSURE) StarterKitManager.SetShownPopup();
        // The flag lets the analytics step be sent only at the first showing.
        if (StarterKitManager.HasShownPopup) return;
        StarterKitManager.HasShownPopup = true;
        ConnectionStepLogHelper.SendStarterKit();
    }

    protected override Kept<bool> IsBought => StarterKitManager.isBought;

    protected override void ApplyPurchase() => AppsFlyerLogger.SendEvent("NewStarterBundle_Buy");
}
