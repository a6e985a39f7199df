namespace Zephra;

/// <summary>The gifts and the offers at the start of a level.</summary>
public sealed partial class PlayPage
{
    /// <summary>Returns the gifts for this level: more of them for more medals, and a rocket also after many losses.</summary>
    StartGifts TakeGifts(int medals)
    {
        if (!mode.IsContentMode) return default;
        return new(medals >= 1, medals >= 2 || FailRush.CanUseFailItem(), medals >= 3);
    }

    /// <summary>
    /// Shows all offers that are due, one after another. A helper for a video is only offered if there was nothing else. While a helper is
    /// explained, the offers wait for the next level.
    /// </summary>
    async Task ShowOffers()
    {
        bool isAlone = PopupManager.CurrentPopup == null;
        if (mode.IsContentMode && PopupManager.CurrentPopup is not ItemTutorialPopup)
        {
            await Show(MegaSaleManager.CanShowPopup, () => MegaSalePopup.Open(How.EVENT_EXPOSURE));
            await Show(RemoveAdsPopup.IsShowPopup, RemoveAdsPopup.Open);
            await Show(StarterKitManager.CanShowPopup, () => StarterKitPopup.Open(How.EVENT_EXPOSURE));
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

    /// <summary>Lets the player try a ball.</summary>
    async Task OfferTrial()
    {
        await BallInfoPopup.OpenTrial();
        ShowChosenBall();
    }

    /// <summary>Offers a helper for a video after many losses.</summary>
    async Task OfferItem()
    {
        if (await PlayVideoRewardPopup.Open() is { } item) game.GetVideoItem(item);
    }
}
