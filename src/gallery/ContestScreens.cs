namespace Zephra;

/// What players compete in, alone and with others.
static class ContestScreens
{
    public static readonly GalleryScreen[] All =
    [
        MedalRush("medalrush", medals: 2),
        MedalRush("medalrush-none", medals: 0),
        MedalRush("medalrush-third", medals: 3, isWon: true),
    ];

    /// A streak that counts.
    public static void BeginRush(int medals)
    {
        MedalRushManager.CheatStart();
        MedalRushManager.MedalRushCount = medals;
    }

    static GalleryScreen MedalRush(string name, int medals, bool isWon = false) => new(name, stage =>
    {
        BeginRush(medals);
        Gallery.Popup(stage, () => MedalRushPopup.Open(isWon), isWon ? 1.4 : 1);
    });
}
