namespace Zephra;

/// The game's shop window to the world.
public static class Coffrey
{
    /// Opens the game's page in the store that it comes from, if this build comes from one, or the page on which players rate it.
    public static void OpenStore(bool isReview = false)
    {
        if (Configuration.Get(isReview ? "storeReviewPage" : "storePage", "") is { Length: > 0 } page) Platform.Browse("coffrey", page);
        else if (isReview) TextLinker.Open("Review");
    }
}
