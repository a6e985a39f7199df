using SkiaSharp;

namespace Zephra;

/// <summary>
/// A bundle for players who have too few rubies to go on after a loss. A player who has bought one is offered a larger one the next time.
/// </summary>
public sealed class RescuebundlePopup : OfferPopup
{
    const int Largest = 3;

    static readonly TimeSpan waitAfterDecline = TimeSpan.FromMinutes(15), waitAfterBuy = TimeSpan.FromHours(6);
    static readonly Kept<DateTime> nextTime = new("RESCUEBUNDLE_TIME") { MaxAhead = waitAfterBuy };

    /// <summary>The number of the next bundle, from 1.</summary>
    static readonly Kept<int> index = new("RESCUEBUNDLE_INDEX", 1);

    static readonly OfferLook look = new("rescuebundle", Tone.Aqua, new(0xFF10A3BE), new(0xFFB8FBFF), "You were so close. Don't give up!")
    {
        TitleSize = 36, SealX = 112, SealY = 128,
    };

    int offered;

    public RescuebundlePopup() : base("RESCUE BUNDLE", nameof(COFFREY_WHERE.iap_rescue), "rescue", look) =>
        Scatter("img_cloud", [SKColors.White.WithAlpha(102)], (70, 250, 151, 0), (580, 170, 173, 0));

    string Bundle => $"rescuebundle{offered}";

    public static bool IsShowPopup() =>
        Opening.RescueBundle.IsReached
        && (GameMode.Current is WeekendMode || !Wallet.Owns("coin", GameManager.Instance.GetRevivalCost()))
        && ServerTimeManager.Now >= nextTime.Value;

    /// <summary>
    /// Offers the next bundle, or a larger one if the next one has fewer rubies than the player lacks. Returns whether the player has
    /// bought the bundle, or something in the shop instead.
    /// </summary>
    public static async Task<bool> Open(int lack)
    {
        int before = PurchaseManager.GetBuyCount();
        return await Open<RescuebundlePopup>(lack) || PurchaseManager.GetBuyCount() > before;
    }

    protected override void Fill(object? param)
    {
        int lack = param is int coins ? coins : 0;
        offered = Math.Clamp(index.Value, 1, Largest);
        while (offered < Largest && CoffreyInstance.GetShopItemByID(Bundle)!.Coins < lack) offered++;
        Offer(Bundle, How.EVENT_EXPOSURE);
    }

    protected override void ApplyPurchase()
    {
        nextTime.Value = ServerTimeManager.Now + waitAfterBuy;
        index.Value = Math.Min(offered + 1, Largest);
    }

    protected override void Decline()
    {
        nextTime.Value = ServerTimeManager.Now + waitAfterDecline;
        if (index.Value == Largest) index.Value--;
    }
}
