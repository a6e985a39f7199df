namespace Zephra;

/// <summary>What comes with a level's start: gifts for the player, and what is offered to him.</summary>
public sealed partial class PlayPage
{
    /// <summary>A streak earns more and more, many losses a rocket.</summary>
    StartGifts TakeGifts(int medals)
    {
        if (!mode.IsContentMode) return default;
        return new(medals >= 1, medals >= 2 || FailRush.CanUseFailItem(), medals >= 3);
    }

    /// <summary>All that are due, one after another. A helper for a video is offered only where nothing else is open.</summary>
    async Task ShowOffers()
    {
        bool isAlone = PopupManager.CurrentPopup == null;
        if (mode.IsContentMode)
        {
            await Show(MegaSaleManager.CanShowPopup, static () => MegaSalePopup.Open(How.EVENT_EXPOSURE));
            await Show(RemoveAdsPopup.IsShowPopup, RemoveAdsPopup.Open);
            await Show(StarterKitManager.CanShowPopup, static () => StarterKitPopup.Open(How.EVENT_EXPOSURE));
        }
        await Show(() => BallInfoPopup.IsTrialDue(Level), OfferTrial);
        await Show(() => isAlone && mode.IsMain && AdManager.IsPossibleToShowVideo() && PlayVideoRewardPopup.IsShowPopup(), OfferItem);

        async Task Show(Func<bool> isDue, Func<Task> card)
        {
            if (IsDestroyed || !isDue()) return;
            isAlone = false;
            await card();
        }
    }

    /// <summary>A ball to try.</summary>
    async Task OfferTrial()
    {
        await BallInfoPopup.OpenTrial();
        ShowChosenBall();
    }

    /// <summary>For a video, after many losses.</summary>
    async Task OfferItem()
    {
        if (await PlayVideoRewardPopup.Open() is { } item) game.GetVideoItem(item);
    }
}
