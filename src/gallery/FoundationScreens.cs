/*
 * Shows the game while `ScreenLock` is on, after one second.
 */
namespace Zephra;

static class FoundationScreens
{
    public static readonly GalleryScreen[] All =
    [
        new("screen-lock", stage =>
        {
            ScreenLock.Lock(true);
            stage.Seconds(1);
        }),
    ];
}
