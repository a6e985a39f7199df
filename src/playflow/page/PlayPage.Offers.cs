namespace Zephra;

/// <summary>What comes with a level's start: gifts for the player, and what is offered to him.</summary>
public sealed partial class PlayPage
{
    /// <summary>The level, from 0, at whose first start a ball is lent.</summary>
    const int TrialLevel = 18;

    internal static readonly Kept<bool> hadTrial = new("Trial_19");

    /// <summary>A streak earns more and more, many losses a rocket.</summary>
    StartGifts TakeGifts()
    {
        if (!mode.IsContentMode) return default;
        int medals = MedalRushManager.MedalRushCount;
        return new(medals >= 1, medals >= 2 || FailRush.CanUseFailItem(), medals >= 3);
    }

    /// <summary>Shows the offers that are due.</summary>
    void ShowOffers()
    {
        if (mode.IsContentMode && OfferPopup.IsTime) ShowSale().Forget();
        Guard.Try(ShowBallInfoPopup);
        ShowPlayVideoRewardPopup().Forget();
    }

    /// <summary>Shows no more than one sale at a time.</summary>
    static async Task ShowSale()
    {
        if (MegaSaleManager.CanShowPopup()) await MegaSalePopup.Open(How.EVENT_EXPOSURE);
        else if (RemoveAdsPopup.IsShowPopup()) await RemoveAdsPopup.Open();
        else if (StarterKitManager.CanShowPopup()) await StarterKitPopup.Open(How.EVENT_EXPOSURE);
    }

    /// <summary>A ball to try, once, and as soon as there are balls to try.</summary>
    void ShowBallInfoPopup()
    {
        if (Level.index != TrialLevel || hadTrial.Value || Root.Data.starQuest.HasAllRubyBall()) return;
        if (PopupManager.IsChanging || PopupManager.CurrentPopup != null) return;
        hadTrial.Value = true;
        OfferTrial().Forget();
    }

    async Task OfferTrial()
    {
        await BallInfoPopup.OpenTrial();
        ShowChosenBall();
    }

    /// <summary>An item for a video, after many losses.</summary>
    async Task ShowPlayVideoRewardPopup()
    {
        if (!mode.IsMain || !AdManager.IsPossibleToShowVideo() || PopupManager.CurrentPopup != null) return;
        if (PlayVideoRewardPopup.IsShowPopup() && await PlayVideoRewardPopup.Open() is { } item) game.GetVideoItem(item);
    }
}
