namespace Zephra;

/// The lobby. So far it has no more than the way to the next level.
public sealed class MainPage : PageHandler
{
    readonly Button btnPlay;

    public MainPage()
    {
        var screen = Canvas.Screen(nameof(MainPage), 0);
        screen.Add(new Picture("bg_lobby"));
        screen.Picture("img_island", 70, 330, 500, 400);
        btnPlay = screen.MainButton("btnPlay", "PLAY", 860, _ => Play().Forget());
        screen.Add(this);
    }

    /// The player has been in a level since the game was started.
    public static bool IsVisitedPlayPage { get; set; }

    static MainPage() => World.Emptied += static () => gameMode = GAME_MODE.NORMAL;

    /// The mode of the level that is played or offered.
    public static GAME_MODE gameMode { get; set; }

    public override void OnWillEnter(object? param) => gameMode = GAME_MODE.NORMAL;

    static async Task Play()
    {
        KzSoundHelper.Play("btn");
        var pack = Root.Data.pack;
        var level = pack[Math.Min(Root.Data.gameData.record.currentLevelIndex, pack.levelRecords.Count - 1)];
        if (await PopupManager.ShowAsync(nameof(ReadyPopup), new ReadyPopup.Param(level, gameMode)) is true)
            PageManager.Change(nameof(PlayPage), new PlayPage.PlayPageParam(level, gameMode));
    }
}
