using SkiaSharp;

namespace Zephra;

public sealed class VictoriousBundlePopup : OfferPopup
{
    static readonly OfferLook look = new("victoriousbundle", Tone.Azure, new(0xFFFF7A3C), new(0xFFFFC45A), "A boost for the star league!")
    {
        TitleSize = 30, SealX = 86, SealY = 142, Remaining = VictoriousBundleManager.GetRemainTime,
    };

    static readonly SKColor[] confetti = [Tone.Pink.Base, Tone.Lemon.Base, Tone.Aqua.Base, Tone.Emerald.Base, Tone.Azure.Base];

    /// <summary>The ranking for which the bundle is offered. The ranking may end while the popup is open.</summary>
    int ranking;

    public VictoriousBundlePopup() : base("VICTORIOUS BUNDLE", nameof(COFFREY_WHERE.iap_victorious), "victoriousbundle", look) =>
        Scatter("fx_confetti", confetti, (46, 196, 14, -20), (168, 96, 14, -70), (190, 46, 14, -120), (300, 30, 14, -30),
            (522, 196, 14, -75), (600, 320, 14, -60), (556, 132, 14, -140), (74, 262, 14, -10), (604, 238, 14, -40), (30, 300, 14, -100));

    public static Task<bool> Open(How how = How.ICON_TOUCH) => Open<VictoriousBundlePopup>(how);

    protected override void Fill(object? param)
    {
        ranking = StarLeagueManager.GetRankingIndexByNow();
        Offer("victoriousbundle", param);
    }

    protected override Kept<bool> IsBought => VictoriousBundleManager.isBought;

    /// <summary>Closes the popup, and marks the offer as seen, whether the player has bought it or not.</summary>
    protected override void ClosePopup(bool isBought = false)
    {
        base.ClosePopup(isBought);
        VictoriousBundleManager.SetShown(ranking);
    }
}
