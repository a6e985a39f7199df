using SkiaSharp;

namespace Zephra;

/// <summary>A bundle for players who lack the coins to go on. After buying one, the player is offered a larger one next time.</summary>
public sealed class RescuebundlePopup : OfferPopup
{
    /// <summary>It comes from this level on, from 0.</summary>
    const int OpenLevel = 11;

    const int Largest = 3;
    const string IndexKey = "RESCUEBUNDLE_INDEX";

    static readonly TimeSpan waitAfterDecline = TimeSpan.FromMinutes(15), waitAfterBuy = TimeSpan.FromHours(6);
    static readonly DateTimePrefs nextTime = new("RESCUEBUNDLE_TIME", ahead: waitAfterBuy);

    static readonly OfferLook look = new("rescuebundle", Tone.Aqua, new(0xFF10A3BE), new(0xFFB8FBFF), "You were so close. Don’t give up!")
    {
        TitleSize = 36, SealX = 112, SealY = 128,
    };

    public RescuebundlePopup() : base("RESCUE BUNDLE", nameof(COFFREY_WHERE.iap_rescue), "rescue", look) =>
        Scatter("img_cloud", [SKColors.White.WithAlpha(102)], (70, 250, 151, 0), (580, 170, 173, 0));

    /// <summary>Which of the bundles is offered, from 1.</summary>
    static int Index
    {
        get => Math.Clamp(Preferences.GetInt(IndexKey, 1), 1, Largest);
        set => PrefsHelper.SetInt(IndexKey, value);
    }

    /// <summary>The weekend adventure can't be gone on with for coins, so there they don't matter.</summary>
    public static bool IsShowPopup() =>
        Root.Data.gameData.record.currentLevelIndex >= OpenLevel
        && (GameMode.Current is WeekendMode || !Wallet.Owns("coin", GameManager.Instance.GetRevivalCost()))
        && ServerTimeManager.Now >= nextTime.Get();

    public static Task<bool> Open() => Open<RescuebundlePopup>(popup => popup.Offer($"rescuebundle{Index}", How.EVENT_EXPOSURE));

    protected override void Settle()
    {
        nextTime.Set(ServerTimeManager.Now + waitAfterBuy);
        Index = Math.Min(Index + 1, Largest);
    }

    protected override void Decline()
    {
        nextTime.Set(ServerTimeManager.Now + waitAfterDecline);
        if (Index == Largest) Index--;
    }
}
