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

    /// <summary>Shows one of the cards that are due.</summary>
    void ShowOffers()
    {
        if (PopupManager.IsChanging || PopupManager.CurrentPopup != null) return;
        if (FindOffer() is { } show) show().Forget();
    }

    Func<Task>? FindOffer() =>
        mode.IsContentMode && OfferPopup.IsTime && FindSale() is { } sale ? sale
        : Level.index == TrialLevel && !hadTrial.Value && !Root.Data.starQuest.HasAllRubyBall() ? OfferTrial
        : mode.IsMain && AdManager.IsPossibleToShowVideo() && PlayVideoRewardPopup.IsShowPopup() ? OfferItem
        : null;

    static Func<Task>? FindSale() =>
        MegaSaleManager.CanShowPopup() ? static () => MegaSalePopup.Open(How.EVENT_EXPOSURE)
        : RemoveAdsPopup.IsShowPopup() ? RemoveAdsPopup.Open
        : StarterKitManager.CanShowPopup() ? static () => StarterKitPopup.Open(How.EVENT_EXPOSURE)
        : null;

    /// <summary>A ball to try, once, for a player who hasn't got them all yet.</summary>
    async Task OfferTrial()
    {
        hadTrial.Value = true;
        await BallInfoPopup.OpenTrial();
        ShowChosenBall();
    }

    /// <summary>For a video, after many losses.</summary>
    async Task OfferItem()
    {
        if (await PlayVideoRewardPopup.Open() is { } item) game.GetVideoItem(item);
    }
}
