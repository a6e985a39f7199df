/*
 * Shows an AdPopup for a few seconds and translates the object it returns into a Result; no
 * loading comes first, so IsLoaded is constantly true.
 */
namespace Zephra;

/// Videos without a service for them.
sealed class LocalVideo : Video
{
    public override bool IsLoaded => true;

    public override async Task<Result> Show(string zone)
    {
        object? seen = await PopupManager.ShowAsync(nameof(AdPopup), new AdPopup.Param("Your reward is on its way!", Seconds: 6));
        // Refused is tested first; after that only true completes the show, and null or false
        // counts as canceled.
        return seen == PopupManager.Refused ? Result.SHOW_FAILED : seen is true ? Result.COMPLETE_SHOW : Result.USER_CANCELED;
    }
}

/// The same between two parts of the game, and shorter.
sealed class LocalInterstitial : Interstitial
{
    public override bool IsLoaded => true;

    public override async Task<Result> Show(string zone)
    {
        object? seen = await PopupManager.ShowAsync(nameof(AdPopup), new AdPopup.Param("The wind is taking a breath.", Seconds: 4));
        // Leaving early and watching to the end both give CLOSED.
        return seen == PopupManager.Refused ? Result.SHOW_FAILED : Result.CLOSED;
    }
}
