namespace Zephra;

/// <summary>Gallery screens in windows of other sizes.</summary>
static class WindowScreens
{
    public static readonly GalleryScreen[] All =
    [
        In("wide-lobby", 1920, 1080, "lobby"),
        In("wide-ultra", 2580, 1080, "lobby"),
        In("wide-tall", 1000, 1900, "lobby"),
        In("wide-pages", 1920, 1080, "ranking"),
        In("wide-swipe", 1920, 1080, "lobby-swipe"),
        In("wide-play", 1920, 1080, "play-volley"),
        In("wide-popup", 1920, 1080, "ready"),
        In("wide-events", 1920, 1080, "event-christmas"),
        In("wide-notch", 1512, 982, "lobby", notch: 37),
        new("wide-holiday", stage =>
        {
            ServerTime.Instance.Set(EventScreens.Christmas);
            In("", 1920, 1080, "lobby").Build(stage);
        }),
    ];

    /// <summary>
    /// Shows a screen in a window of another size. With a notch, a part of the window's upper edge is hidden by a notebook's camera.
    /// </summary>
    static GalleryScreen In(string name, int width, int height, string screen, int notch = 0) => new(name, stage =>
    {
        View.Resize(width, height, new(0, notch, width, height));
        Gallery.Find(screen)!.Build(stage);
    });
}
