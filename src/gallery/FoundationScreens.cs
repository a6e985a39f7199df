namespace Zephra;

static class FoundationScreens
{
    public static readonly GalleryScreen[] All =
    [
        new("screen-lock", _ => ScreenLock.Lock(true)),
    ];
}
