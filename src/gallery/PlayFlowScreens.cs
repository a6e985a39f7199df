namespace Zephra;

/// The popups around a level.
static class PlayFlowScreens
{
    public static readonly GalleryScreen[] All =
    [
        Ready("ready", 24),
        Ready("ready-hard", 30),
        Result("result", cleared: 33, new(3, true, 32, false)),
        Result("result-again", cleared: 34, new(2, true, 13, true)),
        Result("fail", cleared: 24, new(0, false, 24, false)),
        new("clear-reward", stage => Show<ClearRewardPopup>(stage, new ClearRewardPopup.Param(3, 19, 40))),
    ];

    static void Show<T>(Stage stage, object param, double seconds = 1) where T : PopupHandler
    {
        Gallery.Sky();
        PopupManager.Show(typeof(T).Name, param);
        stage.Seconds(seconds);
    }

    static GalleryScreen Ready(string name, int level) =>
        new(name, stage => Show<ReadyPopup>(stage, new ReadyPopup.Param(Root.Data.pack[level - 1], GAME_MODE.NORMAL)));

    static GalleryScreen Result(string name, int cleared, ResultPopup.Param level) => new(name, stage =>
    {
        Root.Data.gameData.record.currentLevelIndex = cleared;
        Show<ResultPopup>(stage, level, 3.5);
    });
}
