namespace Zephra;

/// Begins the main scene and opens its first page.
public sealed class Director : Component
{
    /// For that many seconds new players see no interstitials.
    const double PeaceForNewcomers = 600;

    /// The player's stars in all main levels.
    public static int totalStarCount { get; set; }

    /// Interstitials shown in this run.
    public static int interstitialCount { get; set; }

    public static SceneObject Build() => new("play")
    {
        new OverlayParent(), new PageParent(), new PopupParent(), new Director(), new PlayPage().Owner, new MainPage().Owner,
    };

    protected override void OnFirstFrame()
    {
        CalculateTotalStarCount();
        if (!PurchaseManager.IsAdsFreeUser) AdManager.Run();
        if (Root.Data.pack.levelRecords[0].record.isClear)
        {
            PageManager.Change(nameof(MainPage));
            return;
        }
        AdManager.SkipInterstitial(PeaceForNewcomers);
        PageManager.Change(nameof(PlayPage), new PlayPage.PlayPageParam(Root.Data.pack[0], GAME_MODE.NORMAL));
    }

    public static void CalculateTotalStarCount() => totalStarCount = Root.Data.pack.levelRecords.Sum(level => level.record.starCount);
}
