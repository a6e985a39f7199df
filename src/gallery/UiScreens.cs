namespace Zephra;

static class UiScreens
{
    public static readonly GalleryScreen[] All =
    [
        GalleryScreen.Popup<ErrorPopup>("error", ErrorType.Server),
        GalleryScreen.Popup<ErrorPopup>("error-ad", ErrorType.Ad),
        GalleryScreen.Popup<ConnectedFailPopup>("offline"),
    ];
}
