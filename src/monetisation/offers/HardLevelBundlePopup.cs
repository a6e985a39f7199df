/*
 * Sells a bundle before a hard level. The level's index travels from Open as the popup's parameter
 * to Fill, which passes it on to HardLevelBundleManager. Buying and leaving both end in
 * SetNextCanShowTime, which is told which of the two happened.
 */
using SkiaSharp;

namespace Zephra;

public sealed class HardLevelBundlePopup : OfferPopup
{
    static readonly OfferLook look = new("hardlevelbundle", Tone.Vermilion, new(0xFFFF3C1A), new(0xFFFFB07A),
        "The next level is a hard one!")
    {
        TitleSize = 30, SealX = 86, SealY = 136,
    };

    static readonly SKColor[] embers = [new(0xFFFF7A3C), new(0xFFFFB14A)];

    public HardLevelBundlePopup() : base("HARD LEVEL BUNDLE", nameof(COFFREY_WHERE.iap_hardlevel), "hardlevelbundle", look) =>
        Scatter("fx_shard", embers, (60, 250, 22, 20), (590, 120, 22, -30), (560, 270, 22, -60), (214, 44, 22, -10), (30, 60, 22, -80));

    /// <summary>Offers the bundle before the level with this index, counted from 0.</summary>
    public static Task<bool> Open(int levelIndex) => Open<HardLevelBundlePopup>(levelIndex);

    protected override void Fill(object? param)
    {
        // The parameter holds a level index here, so the How is given outright; passing the
        // parameter on would log an icon tap.
        Offer("hardlevelbundle", How.EVENT_EXPOSURE);
        if (param is int levelIndex) HardLevelBundleManager.SetShown(levelIndex);
    }

    protected override void ApplyPurchase() => HardLevelBundleManager.SetNextCanShowTime(isPurchase: true);
    protected override void Decline() => HardLevelBundleManager.SetNextCanShowTime(isPurchase: false);
}
