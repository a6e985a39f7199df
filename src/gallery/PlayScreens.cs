namespace Zephra;

static class PlayScreens
{
    public static readonly GalleryScreen[] All =
    [
        new("play-start", stage => Level(stage, 22)),
        new("play-aim", stage =>
        {
            Level(stage, 22);
            stage.Drag(new(0, -1), new(1.5f, 1), release: false);
        }),
        new("play-volley", stage =>
        {
            Level(stage, 22);
            stage.Tap(new System.Numerics.Vector2(1, 1));
            stage.Seconds(1.2);
        }),
    ];

    /// A level as it stands when the player may shoot.
    static GameManager Level(Stage stage, int index) => Play(stage, Root.Data.pack[index]);

    public static GameManager Play(Stage stage, LevelData level)
    {
        PlayField.Build().SetParent(null);
        var game = GameManager.Instance;
        game.Random = new(1);
        game.Init(level);
        stage.Seconds(0.1);
        stage.Until(() => game.State == GameManager.STATE.CAN_INPUT);
        return game;
    }
}
