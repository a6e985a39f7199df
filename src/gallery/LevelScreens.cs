namespace Zephra;

/// The ways to play beside the road: the map, the modes, extreme levels.
static class LevelScreens
{
    public static readonly GalleryScreen[] All =
    [
        Map("map", cleared: 23),
        Map("map-far", cleared: 118),
        Map("map-away", cleared: 60, stage => stage.Drag(new(0, -2), new(0, 4))),
    ];

    static GalleryScreen Map(string name, int cleared, Action<Stage>? show = null) => new(name, stage =>
    {
        Root.Data.gameData.record.currentLevelIndex = cleared;
        for (int i = 0; i < cleared; i++) Root.Data.pack.levelRecords[i].record.starCount = i % 7 == 5 ? 1 : i % 4 == 2 ? 2 : 3;
        Wallet.LoadFromJson("""["coin", 1250]""");
        new SceneObject("scene") { new PageParent(), new LevelPage().Owner }.SetParent(null);
        PageManager.Change(nameof(LevelPage));
        stage.Seconds(0.5);
        show?.Invoke(stage);
        stage.Seconds(1);
    });
}
