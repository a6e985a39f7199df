namespace Zephra;

/// What is sold, and what is watched instead.
static class ShopScreens
{
    public static readonly GalleryScreen[] All =
    [
        new("ad", stage => Watch(stage, new BalloonScene(), 2.2)),
        new("ad-break", stage => Watch(stage, new SleepScene(), 1.2)),
    ];

    static void Watch(Stage stage, AdScene scene, double seconds)
    {
        scene.Play();
        stage.Seconds(seconds);
    }
}
